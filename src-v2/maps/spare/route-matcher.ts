/*
 * Finds where a point stands on a route, which waypoint is nearest and which way a vehicle faces.
 * A match comes from the small cache shared by the whole module or from `searchRoute`, which
 * measures segments one by one. Both searches look into the grid cells around the point first when
 * the input is long, then go through the rest, and they stop once something lies within 50 m. The
 * segment index and progress of a match are what `calculateVehicleRotation` needs.
 */
import type { LatLngV2 } from '@/app/session/places';
import { computeHeading } from '../geometry/path-proximity';
import { centralAngle, EARTH_RADIUS_METRES, fromLatLng, toRadians } from '../geometry/spherical-geometry';

/** Where a point stands on a route. All distances of this file are in kilometres. */
export interface RouteMatch {
  point: LatLngV2;
  distance: number;
  segmentIndex: number;
  /** 0 at the segment's start, 1 at its end. */
  segmentProgress: number;
}

/**
 * Lists may have gaps. The searches skip them without closing up the list, so indices keep
 * referring to the list as it was given.
 */
type Point = LatLngV2 | null | undefined;
type Points = readonly Point[];

const EARTH_RADIUS_KM = EARTH_RADIUS_METRES / 1000;
const CLOSE_ENOUGH_KM = 0.05;
/**
 * From south to north a cell measures about 1.1 km, so the nine cells reach far beyond the 50 m
 * that end a search.
 */
const CELL_DEGREES = 0.01;
const FLAT_DEGREES = 0.01;
/** From this many points on, the cells around the wanted point are searched first. */
const LARGE_INPUT = 100;
const SCAN_CHUNK = 50;
const CACHED_MATCHES = 20;

const matches = new Map<string, RouteMatch>();

/**
 * Short distances are reckoned on a flat plane, with longitude shrunk by the cosine of the middle
 * latitude; longer ones follow the sphere. A step of 0.001 degrees north gives about 0.11 km.
 */
function distanceKm(a: LatLngV2, b: LatLngV2): number {
  const lat = b.latitude - a.latitude;
  const lon = b.longitude - a.longitude;
  if (Math.abs(lat) < FLAT_DEGREES && Math.abs(lon) < FLAT_DEGREES) {
    const x = lon * Math.cos(toRadians((a.latitude + b.latitude) / 2));
    return toRadians(Math.hypot(x, lat)) * EARTH_RADIUS_KM;
  }
  return EARTH_RADIUS_KM * centralAngle(fromLatLng(a), fromLatLng(b));
}

function matchSegment(p: LatLngV2, a: LatLngV2, b: LatLngV2, segmentIndex: number): RouteMatch {
  const [ux, uy] = [b.longitude - a.longitude, b.latitude - a.latitude];
  const [vx, vy] = [p.longitude - a.longitude, p.latitude - a.latitude];
  const square = ux * ux + uy * uy;
  // The share of the segment at which the foot of the perpendicular from `p` falls, held between 0
  // and 1 so that the point never leaves the segment. From longitude 0 to 0.004 along the equator,
  // a point at longitude 0.001 gives 0.000004 / 0.000016 = 0.25. A segment without length would
  // divide by zero, so it counts as its start.
  const progress = square === 0 ? 0 : Math.min(1, Math.max(0, (vx * ux + vy * uy) / square));
  const point = { latitude: a.latitude + uy * progress, longitude: a.longitude + ux * progress };
  return { point, distance: distanceKm(p, point), segmentIndex, segmentProgress: progress };
}

const cellOf = (degrees: number) => Math.floor(degrees / CELL_DEGREES);

/** The points in the nine cells around `p`. */
function pointsAround(p: LatLngV2, points: Points): number[] {
  // The grid is built anew for each call, at the cost of one pass over the points.
  const cells = new Map<string, number[]>();
  points.forEach((point, i) => {
    if (!point) return;
    // Rounding down keeps the cells equally wide across zero: 0.005 falls into cell 0 and -0.005
    // into cell -1.
    const key = `${cellOf(point.longitude)}:${cellOf(point.latitude)}`;
    const cell = cells.get(key);
    if (cell) cell.push(i);
    else cells.set(key, [i]);
  });
  const offsets = [-1, 0, 1];
  return offsets.flatMap(column =>
    offsets.flatMap(row => cells.get(`${cellOf(p.longitude) + column}:${cellOf(p.latitude) + row}`) ?? []),
  );
}

const matchKey = (p: LatLngV2, route: Points) => {
  // Five decimals are about one metre, so a point that has barely moved gets the stored match.
  const written = (degrees: number | undefined) => degrees?.toFixed(5) ?? '0';
  const ends = [p, route[0], route.at(-1)].flatMap(end => [written(end?.latitude), written(end?.longitude)]);
  return [...ends, route.length].join(':');
};

/** Snaps a point onto a route. It is quick, not exact: the search ends at the first segment within 50 m. */
export function findNearestPointOnRoute(p: LatLngV2, route: Points | null | undefined): RouteMatch {
  // Without a route the point is returned as its own match. The distance of 0 then says nothing
  // about being on a route.
  if (!route?.length) return { point: p, distance: 0, segmentIndex: 0, segmentProgress: 0 };
  const key = matchKey(p, route);
  const known = matches.get(key);
  // Callers share this object with the cache, so they must not change it.
  if (known) return known;
  const match = searchRoute(p, route);
  matches.set(key, match);
  // A map lists its keys in the order they were put in, so the first one is the oldest. Being read
  // doesn't make an entry younger. The 21st match pushes out the first.
  const [oldest] = matches.keys();
  if (matches.size > CACHED_MATCHES && oldest !== undefined) matches.delete(oldest);
  return match;
}

function searchRoute(p: LatLngV2, route: Points): RouteMatch {
  const present = route.filter(point => !!point);
  const [only] = present;
  if (only && present.length === 1) {
    return { point: { ...only }, distance: distanceKm(p, only), segmentIndex: 0, segmentProgress: 0 };
  }
  // This is returned as it stands when no two neighbouring points are present, so callers can meet
  // an infinite distance.
  let best: RouteMatch = {
    point: route[0] ?? p,
    distance: Number.POSITIVE_INFINITY,
    segmentIndex: 0,
    segmentProgress: 0,
  };
  // The two ends of a segment can both lie in the nearby cells, which would have it measured
  // twice.
  const examined = new Set<number>();
  /** Whether the search can end here. */
  const examine = (i: number) => {
    const [a, b] = [route[i], route[i + 1]];
    if (!a || !b || examined.has(i)) return false;
    examined.add(i);
    const match = matchSegment(p, a, b, i);
    if (match.distance < best.distance) best = match;
    return best.distance < CLOSE_ENOUGH_KM;
  };
  if (route.length >= LARGE_INPUT) {
    // Each nearby point borders two segments, the one that it starts and the one that it ends. For
    // the first point `i - 1` is -1, which `examine` turns down.
    for (const i of pointsAround(p, route)) if (examine(i) || examine(i - 1)) return best;
  }
  // A long segment can pass close by with both ends outside the cells, so the remaining segments
  // are searched too. The best match so far is kept.
  for (let i = 0; i < route.length - 1; i++) if (examine(i)) return best;
  return best;
}

/** The nearest of a list of points. In a long list any point within 50 m will do. */
export function findNearestWaypoint(p: LatLngV2, points: Points | null | undefined) {
  if (!points?.length) return undefined;
  let best = { index: -1, distance: Number.POSITIVE_INFINITY };
  const examine = (index: number) => {
    const point = points[index];
    const distance = point ? distanceKm(p, point) : Number.POSITIVE_INFINITY;
    if (distance < best.distance) best = { index, distance };
    return best.distance < CLOSE_ENOUGH_KM;
  };
  const isLarge = points.length >= LARGE_INPUT;
  const near = isLarge ? pointsAround(p, points) : [];
  if (!near.some(examine)) {
    const seen = new Set(near);
    const rest = [...points.keys()].filter(i => !seen.has(i));
    const chunk = isLarge ? SCAN_CHUNK : 1;
    // The distance is checked between chunks. A long list finishes its chunk of 50 and takes the
    // nearest of it, while a short one stops right after the first point within 50 m. With 120
    // points left and none close, the chunks hold 50, 50 and 20.
    for (let i = 0; i < rest.length && best.distance >= CLOSE_ENOUGH_KM; i += chunk) {
      rest.slice(i, i + chunk).forEach(examine);
    }
  }
  // If the list holds nothing but gaps, the index is still -1 and the result is undefined.
  const found = points[best.index];
  return (
    found && { index: best.index, coordinates: { latitude: found.latitude, longitude: found.longitude } }
  );
}

/** Which way a vehicle faces on its route. Near the end of a segment it already faces along the next one. */
export function calculateVehicleRotation(
  { segmentIndex: i, segmentProgress: progress }: Pick<RouteMatch, 'segmentIndex' | 'segmentProgress'>,
  route: Points | null | undefined,
): number {
  if (!route || route.length < 2) return 0;
  // The candidates in order of preference. At progress 0.97 on segment 4 they are 5, 4 and 3, so
  // on the last segment, where no next one exists, the vehicle's own segment decides.
  const segments = [progress < 0.05 ? i - 1 : undefined, progress > 0.95 ? i + 1 : undefined, i, i - 1];
  for (const segment of segments) {
    const [a, b] = segment === undefined || segment < 0 ? [] : [route[segment], route[segment + 1]];
    // The first candidate with both ends present wins. Gaps in the route just lead on to the next
    // one.
    if (a && b) return computeHeading(a, b);
  }
  return 0;
}
