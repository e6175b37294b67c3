/*
 * Lists the buses around a point by working out every bus on every bus route at the present
 * moment, keeping those that are live and near enough, and sorting these into one bucket per
 * service type.
 */
import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { apiTierOf, subTypesOf } from '../network/service-tiers';
import { vehiclesAt } from '../service/vehicles';
import type { World } from '../world';

/** The buses that report their position within a radius of a point, grouped by service type. */
export function nearbyBusBuckets({ network, now, conditions }: World, center: LatLong, radius: number) {
  // A bus exactly at the radius still counts. When none is left, the result is an empty list.
  const buses = network.routes
    .filter(route => route.vehicleType === 'BUS')
    .flatMap(route =>
      vehiclesAt(route, now, conditions).map(bus => ({
        route,
        bus,
        distance: distanceMetres(center, bus.position),
      })),
    )
    .filter(({ bus, distance }) => bus.source === 'LIVE' && distance <= radius);

  // The set keeps the order of first appearance, so buckets follow the order of the routes, and a
  // service type without a bus in range gets no bucket.
  return [...new Set(buses.map(({ route }) => apiTierOf(route.tier)))].map(serviceType => {
    const vehicles = buses
      .filter(({ route }) => apiTierOf(route.tier) === serviceType)
      .map(({ route, bus, distance }) => ({
        vehicleNumber: bus.number,
        currentLocation: bus.position,
        bearing: Math.round(bus.heading),
        distance: Math.round(distance),
        shortName: route.shortName,
        routeCode: route.code,
        serviceSubTypes: subTypesOf(route.tier),
      }));
    return { radius, vehicleInfo: { tag: 'PublicTransport', contents: { serviceType, vehicles } } };
  });
}
