import type {
  PublicTransportData,
  RouteStopMapping,
  TransportRoute,
  TransportStation,
} from '@/api/entities/transit/public-transport-data';
import type { LatLngV2 } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { findNearbyStations, isOfVehicleType } from './nearby-stations';

export const findRouteByCode = (code: string | undefined, routes: readonly TransportRoute[]) =>
  routes.find(route => route.code === code);

/** Codes from tickets and links come in any letter case; the exact one goes first. */
export function findStationByCode(code: string | undefined, stations: readonly TransportStation[]) {
  const lowerCode = code?.toLowerCase();
  return (
    stations.find(stop => stop.code === code) ?? stations.find(stop => stop.code.toLowerCase() === lowerCode)
  );
}

export const getStopsForRoute = (routeCode: string, mappings: readonly RouteStopMapping[]) =>
  mappings.filter(stop => stop.routeCode === routeCode).sort((a, b) => a.sequenceNum - b.sequenceNum);

const getRoutesForStop = (stopCode: string, mappings: readonly RouteStopMapping[]) => [
  ...new Set(mappings.filter(stop => stop.stopCode === stopCode).map(stop => stop.routeCode)),
];

/** The sides of a wide road, or of a terminus. */
const ACROSS_ROAD_METRES = 500;

type Point = LatLngV2 | null | undefined;

/** The questions that screens ask of a snapshot. Without one, nothing is found. */
export function lookupsIn(data: PublicTransportData | undefined) {
  const { stations = [], routes = [], routeStopMappings = [] } = data ?? {};
  const nearest = (point: Point, vehicleType: string | undefined, count: number) =>
    point ? findNearbyStations(point.latitude, point.longitude, stations, undefined, vehicleType, count) : [];

  /** The station with this code and its namesakes, like the stop across the road. */
  const getStationsByName = (code: string) => {
    const named = stations.find(station => station.code === code);
    return named && stations.filter(station => station.name === named.name);
  };

  return {
    getNearestStation: (point: Point, vehicleType?: string) => nearest(point, vehicleType, 1).at(0),
    getTwoNearestStations(point: Point, vehicleType?: string) {
      const two = nearest(point, vehicleType, 2);
      return two.length > 0 ? two : undefined;
    },
    getRouteByCode: (code: string | undefined) => findRouteByCode(code, routes),
    getStationByCode: (code: string | undefined) => findStationByCode(code, stations),
    getStationsByName,
    /** A bus stop on both sides of the road. Stops in other parts of the city may share its name. */
    getBusStopSides(code: string) {
      const named = getStationsByName(code) ?? [];
      const stop = named.find(station => station.code === code);
      return named.filter(
        station =>
          station.vehicleType === 'BUS' && !!stop && distanceMetres(stop, station) <= ACROSS_ROAD_METRES,
      );
    },
    getAllStations: (vehicleType?: string) =>
      vehicleType ? stations.filter(station => isOfVehicleType(station, vehicleType)) : stations,
    getRouteStops: (routeCode: string) => getStopsForRoute(routeCode, routeStopMappings),
    getStopRoutes: (stopCode: string) => getRoutesForStop(stopCode, routeStopMappings),
  };
}
