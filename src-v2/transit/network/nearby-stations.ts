import { around } from 'geokdbush';
import KDBush from 'kdbush';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';

/** `distance` is in metres from the point that was asked about. */
export type NearbyStation = TransportStation & { distance: number };

type Stations = readonly TransportStation[];

/** The tree rounds differently from `distanceMetres`, so it is asked for a little more than is kept. */
const SPARE_STATIONS = 5;
const SPARE_KM = 0.01;

/** Without a type, everything matches. */
export const isOfVehicleType = (subject: { vehicleType?: string }, vehicleType: string | undefined) =>
  !vehicleType || subject.vehicleType?.toUpperCase() === vehicleType.toUpperCase();

/** Stops without a position come with 0, 0. */
const hasPosition = ({ lat, lon }: TransportStation) =>
  Number.isFinite(lat + lon) && (lat !== 0 || lon !== 0);

function buildTree(stations: Stations) {
  const placed = stations.filter(hasPosition);
  if (placed.length === 0) return undefined;
  const tree = new KDBush(placed.length);
  for (const { lat, lon } of placed) tree.add(lon, lat);
  return { tree: tree.finish(), placed };
}

const askedOnce = new WeakSet<Stations>();
const trees = new WeakMap<Stations, ReturnType<typeof buildTree>>();

/** Built when a list is searched for the second time. For a single search, a tree isn't worth its cost. */
function treeOf(stations: Stations) {
  if (askedOnce.has(stations) && !trees.has(stations)) trees.set(stations, buildTree(stations));
  askedOnce.add(stations);
  return trees.get(stations);
}

/** The first stop of each name. The stops on both sides of a road share their name. */
export function dedupeStopsByName<Stop extends { name: string }>(stops: readonly Stop[]): Stop[] {
  const seen = new Set<string>();
  return stops.filter(({ name }) => {
    const key = name.trim().toLowerCase();
    return !seen.has(key) && seen.add(key);
  });
}

/** The stations around a point, nearest first. */
export function findNearbyStations(
  lat: number,
  lon: number,
  stations: Stations,
  radiusMetres = Number.POSITIVE_INFINITY,
  vehicleType?: string,
  limit = Number.POSITIVE_INFINITY,
): NearbyStation[] {
  const isWanted = (station: TransportStation) =>
    hasPosition(station) && isOfVehicleType(station, vehicleType);
  const indexed = treeOf(stations);
  const stationAt = (at: number) => indexed?.placed[at] as TransportStation;
  const candidates = indexed
    ? around(indexed.tree, lon, lat, limit + SPARE_STATIONS, radiusMetres / 1000 + SPARE_KM, at =>
        isWanted(stationAt(at)),
      )
        // Back in the list's order, so that stations equally far away come out as from a scan.
        .sort((a, b) => a - b)
        .map(stationAt)
    : stations.filter(isWanted);
  return candidates
    .map(station => ({ ...station, distance: distanceMetres({ lat, lon }, station) }))
    .filter(station => station.distance <= radiusMetres)
    .sort((a, b) => a.distance - b.distance)
    .slice(0, limit);
}
