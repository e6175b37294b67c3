import type { LatLong } from '@/app/session/places';
import { nearestPositionOnRoute } from '@/maps/geometry/route-position';
import { distanceMetres, toRadians } from '@/maps/geometry/spherical-geometry';
import {
  findLeg,
  isFinished,
  type Legs,
  type RiderLocation,
  type RouteStop,
  type TimedPoint,
} from '../../../journey/live-leg';
import type { LegOrder } from '../../../legs/leg-order';

export const STATION_DWELL_TIME = 15;
const METRES_PER_DEGREE = 111_111;
const LEAST_PADDING = 50;
const STOP_ON_ROUTE_METRES = 200;

type Path = readonly LatLong[];

export const hasPosition = ({ lat, lon }: Partial<LatLong>) => !!lat && !!lon;

export function isPointInPolygon({ lat, lon }: LatLong, polygon: Path = []) {
  let isInside = false;
  polygon.forEach((a, i) => {
    const b = polygon.at(i - 1) ?? a;
    if (!hasPosition(a) || !hasPosition(b) || a.lon > lon === b.lon > lon) return;
    if (lat < a.lat + ((b.lat - a.lat) * (lon - a.lon)) / (b.lon - a.lon)) isInside = !isInside;
  });
  return isInside;
}

export const getBoundingBox = (points: Path) =>
  points.reduce(
    (box, { lat, lon }) => ({
      minLat: Math.min(box.minLat, lat),
      maxLat: Math.max(box.maxLat, lat),
      minLon: Math.min(box.minLon, lon),
      maxLon: Math.max(box.maxLon, lon),
    }),
    { minLat: Infinity, maxLat: -Infinity, minLon: Infinity, maxLon: -Infinity },
  );

export function isPointInBoundingBox(
  { lat, lon, accuracy }: RiderLocation,
  box: ReturnType<typeof getBoundingBox>,
) {
  const pad = Math.max(accuracy, LEAST_PADDING) / METRES_PER_DEGREE;
  return (
    lat >= box.minLat - pad && lat <= box.maxLat + pad && lon >= box.minLon - pad && lon <= box.maxLon + pad
  );
}

/** @public A rider's way along a route is measured in metres today. */
export function isMovementAlignedWithPath(bearing: number, pathBearing: number, tolerance = 30) {
  const turn = Math.abs(bearing - pathBearing);
  return Math.min(turn, 360 - turn) <= tolerance;
}

export const distanceToPath = (point: LatLong, path: Path) =>
  nearestPositionOnRoute(path, point)?.distance ?? Infinity;

const distanceToLine = (point: LatLong, start: LatLong, end: LatLong) =>
  distanceMetres(start, end) < 1 ? distanceMetres(point, start) : distanceToPath(point, [start, end]);

/** The place of the smallest value, the first on a tie; -1 when none is finite. */
function indexOfLeast(values: readonly number[]) {
  const least = Math.min(...values);
  return least === Infinity ? -1 : values.indexOf(least);
}

/** Compares distances as on a flat map, which is quick: every fix is compared with a whole route. */
export function findClosestWaypointIndex(point: LatLong, path: Path, maxMetres = Infinity) {
  const lonScale = Math.cos(toRadians(point.lat));
  const at = indexOfLeast(
    path.map(({ lat, lon }) => (lat - point.lat) ** 2 + ((lon - point.lon) * lonScale) ** 2),
  );
  const closest = path[at];
  return closest && distanceMetres(closest, point) <= maxMetres ? at : -1;
}

/** The stop that the rider is at or has last passed. */
export function findNextStop(rider: LatLong, stops: readonly RouteStop[]) {
  if (stops.length < 2) return { currentStop: stops[0], remainingStops: 0 };
  const inZone = stops.findIndex(stop => isPointInPolygon(rider, stop.parsedGeoJson?.coordinates));
  const toHop = (stop: RouteStop, i: number) => {
    const next = stops[i + 1];
    return next && hasPosition(stop) && hasPosition(next) ? distanceToLine(rider, stop, next) : Infinity;
  };
  const at = inZone >= 0 ? inZone : indexOfLeast(stops.map(toHop));
  return { currentStop: stops[at], remainingStops: at < 0 ? 0 : stops.length - at - 1 };
}

function cutBetween(waypoints: Path, origin: LatLong, destination: LatLong): LatLong[] {
  const from = findClosestWaypointIndex(origin, waypoints, STOP_ON_ROUTE_METRES);
  const to = findClosestWaypointIndex(destination, waypoints, STOP_ON_ROUTE_METRES);
  if (from < 0 || to < 0) return [];
  return from <= to ? waypoints.slice(from, to + 1) : waypoints.slice(to, from + 1).reverse();
}

/** The stretch of a route that a leg rides, each point with the seconds after which the vehicle passes it. */
export function filterExtraWaypoints(
  waypoints: Path,
  origin: LatLong,
  destination: LatLong,
  stops: readonly RouteStop[],
): TimedPoint[] {
  const stretch = cutBetween(waypoints, origin, destination);
  if (stretch.length === 0) return [origin, destination];
  const timed: TimedPoint[] = [];
  let [ahead, elapsed, hopSeconds] = [stretch, 0, 0];
  for (const stop of stops.filter(hasPosition)) {
    const at = findClosestWaypointIndex(stop, ahead, STOP_ON_ROUTE_METRES);
    const atStop = ahead[at];
    if (!atStop) continue;
    if (hopSeconds) {
      for (const [i, point] of ahead.slice(0, at + 1).entries()) {
        timed.push({ ...point, timeFromStart: elapsed + (hopSeconds * (i + 1)) / (at + 1) });
      }
      elapsed += hopSeconds + STATION_DWELL_TIME;
    }
    timed.push({ ...atStop, stopInfo: stop });
    ahead = ahead.slice(at + 1);
    hopSeconds = stop.timeFromPrev;
  }
  return timed.length > 0 ? timed : stretch;
}

const MOVEMENT_WINDOW_MS = 90_000;
const BRISK_WALK_METRES_PER_SECOND = 2;
/** How many metres two inaccurate fixes can add to the distance that a rider has walked. */
const SCATTER_METRES = 130;

/** Keeps the results of `metresBeforePoints`, since each fix asks for several places on the same route. */
const measuredPaths = new WeakMap<Path, readonly number[]>();

/** How many metres of a route lie before each of its points. */
function metresBeforePoints(path: Path): readonly number[] {
  const known = measuredPaths.get(path);
  if (known) return known;
  let metres = 0;
  const measured = path.map((point, i) => {
    metres += distanceMetres(path[i - 1] ?? point, point);
    return metres;
  });
  measuredPaths.set(path, measured);
  return measured;
}

const outruns = (rider: RiderLocation, fix: RiderLocation, metres: number) =>
  metres >
  Math.max(SCATTER_METRES, fix.accuracy + rider.accuracy) +
    (BRISK_WALK_METRES_PER_SECOND * (rider.timestamp - fix.timestamp)) / 1000;

/** The fixes of the last minute and a half from which the rider has come faster than anybody walks. */
export const outrunFixes = (rider: RiderLocation, history: readonly RiderLocation[]) =>
  history.filter(
    fix =>
      rider.timestamp - fix.timestamp <= MOVEMENT_WINDOW_MS &&
      outruns(rider, fix, distanceMetres(fix, rider)),
  );

/** Whether the rider is on a route; with `mustMove`, also going along it faster than anybody walks. */
export function isLocationOnPath(
  rider: RiderLocation,
  path: Path,
  tolerance: number,
  history: readonly RiderLocation[],
  mustMove: boolean,
) {
  const metresAlong = (fix: RiderLocation) => {
    const position = nearestPositionOnRoute(path, fix);
    if (!position || position.distance > tolerance || fix.accuracy > tolerance) return undefined;
    const { index, point } = position;
    return (metresBeforePoints(path)[index] ?? 0) + distanceMetres(path[index] ?? point, point);
  };
  const leftBehind = outrunFixes(rider, history);
  if (mustMove && leftBehind.length === 0) return false;
  const here = metresAlong(rider);
  if (here === undefined) return false;
  return !mustMove || leftBehind.some(fix => outruns(rider, fix, here - (metresAlong(fix) ?? here)));
}

const USELESS_ACCURACY = 1000;

/** The leg that a rider is most likely on, going by one coarse fix. */
export function predictCurrentLegByInaccurateLocation(
  fix: RiderLocation | undefined,
  legs: Legs,
  currentOrder?: LegOrder,
) {
  if (!fix) return undefined;
  const current = findLeg(legs, currentOrder);
  if (fix.accuracy > USELESS_ACCURACY) {
    return current?.transitMode === 'METRO' && current.userState === 'INVEHICLE' ? current : undefined;
  }
  const pointsNear = ({ staticInfo: { filteredRouteWaypoints: route, origin, destination } }: Legs[number]) =>
    (route.length > 0 ? route : [origin.latLong, destination.latLong]).filter(
      point => distanceMetres(point, fix) <= fix.accuracy + LEAST_PADDING,
    ).length;
  return legs
    .filter(leg => !isFinished(leg))
    .map(leg => ({ leg, count: pointsNear(leg) }))
    .filter(({ count }) => count > 0)
    .sort((a, b) => b.count - a.count || Number(b.leg === current) - Number(a.leg === current))[0]?.leg;
}
