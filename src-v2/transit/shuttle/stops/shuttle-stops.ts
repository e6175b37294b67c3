import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LocationObject } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { TRANSIT_STOP_LOCATION_TYPE } from '../../search/stop-locations';

type Stations = readonly TransportStation[];

export interface DerivedShuttleStops {
  /** For lists: both sides of a road are one. */
  stops: TransportStation[];
  /** For the map. */
  mapStops: TransportStation[];
  byCode: ReadonlyMap<string, TransportStation>;
}

/** One station for each key: the last one that has it, in the position of the first. */
const oneFor = (stations: Stations, keyOf: (station: TransportStation) => string) => [
  ...new Map(stations.map(station => [keyOf(station), station])).values(),
];

/** The derived stops by their list of stations, so that another city gets its own. */
const derived = new WeakMap<Stations, DerivedShuttleStops>();

/** Every bus stop of the city can be asked for: the backend knows which ones its shuttles serve. */
export function deriveShuttleStops(stations: Stations): DerivedShuttleStops {
  const known = derived.get(stations);
  if (known) return known;
  const busStops = stations.filter(({ vehicleType }) => vehicleType === 'BUS');
  const result = {
    stops: oneFor(busStops, ({ name }) => name.trim().toLowerCase()),
    mapStops: oneFor(busStops, ({ code }) => code),
    byCode: new Map(stations.map(station => [station.code, station])),
  };
  derived.set(stations, result);
  return result;
}

/** Of stops that are equally far away, the first. A stop without a position is never near. */
export function nearestShuttleStop(
  stops: Stations,
  lat: number | undefined,
  lng: number | undefined,
  maxMetres = Number.POSITIVE_INFINITY,
): TransportStation | undefined {
  if (!Number.isFinite(lat) || !Number.isFinite(lng)) return undefined;
  const point = { lat: Number(lat), lon: Number(lng) };
  let nearest: TransportStation | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const stop of stops) {
    const metres = distanceMetres(point, stop);
    if (metres < least && metres <= maxMetres) [nearest, least] = [stop, metres];
  }
  return nearest;
}

/**
 * The stop that serves a place: the stop itself where the place stands for one, else the nearest in reach.
 */
export function resolveStopForLocation(
  { title, lat, lng, locationType }: LocationObject,
  mapStops: Stations,
  snapRadiusMeters?: number,
): TransportStation | undefined {
  const same = locationType?.includes(TRANSIT_STOP_LOCATION_TYPE)
    ? mapStops.find(stop => stop.name === title && stop.lat === lat && stop.lon === lng)
    : undefined;
  return same ?? nearestShuttleStop(mapStops, lat, lng, snapRadiusMeters);
}
