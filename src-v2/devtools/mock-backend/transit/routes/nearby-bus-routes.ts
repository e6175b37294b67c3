/*
 * Finds the buses near the rider by placing every bus of the network at its current position and
 * keeping those within a fixed radius.
 */
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { apiTierOf } from '../network/service-tiers';
import { vehiclesAt } from '../service/vehicles';
import { worldRoute } from './world-route';

/**
 * Compared with the rounded distance, so a bus at 1500.4 metres still counts.
 */
const RADIUS_METRES = 1500;

/** The buses that pass near the rider. */
export const nearbyBusRoutes = [
  worldRoute('POST', '/nearbyBusBooking', ({ network, now, conditions }, { body }) => {
    const rider = { lat: Number(body.riderLat), lon: Number(body.riderLon) };
    // The route filter comes first, so positions are worked out for buses alone.
    const nearbyBuses = network.routes
      .filter(({ vehicleType }) => vehicleType === 'BUS')
      .flatMap(route =>
        vehiclesAt(route, now, conditions).map(({ number, position }) => ({
          currentLocation: position,
          distance: Math.round(distanceMetres(rider, position)),
          routeCode: route.code,
          serviceType: apiTierOf(route.tier),
          shortName: route.shortName,
          vehicleNumber: number,
        })),
      )
      .filter(({ distance }) => distance <= RADIUS_METRES);
    return { nearbyBuses, recentRides: [] };
  }),
];
