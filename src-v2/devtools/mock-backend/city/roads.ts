import type { LatLong } from '@/app/session/places';
import { cityPlace, DRAWN_MIDDLE, movedAlong } from '@/maps/city/city-place';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { MOCK_CITIES } from '@/places/location/mock-position';
import { routeAlongRoads } from './road-route';

/** Farther than this from any road, a place lies outside of the drawn city. */
const OFF_THE_MAP_METRES = 3000;

const latLong = ({ lat, lon }: LatLong): LatLong => ({ lat, lon });

const drives = new Map<string, Promise<LatLong[]>>();
const KEPT_DRIVES = 200;

async function drive(from: LatLong, to: LatLong): Promise<LatLong[]> {
  const path = await routeAlongRoads(latLong(from), latLong(to));
  const start = path[0];
  const isDrawn = start && distanceMetres(start, from) < OFF_THE_MAP_METRES;
  if (!isDrawn || path.length < 2) return [latLong(from), latLong(to)];
  const end = path.at(-1);
  // Beyond the drawn city the road is a straight line.
  return end && distanceMetres(end, to) > OFF_THE_MAP_METRES ? [...path, latLong(to)] : path;
}

function knownDrive(from: LatLong, to: LatLong): Promise<LatLong[]> {
  const key = [from.lat, from.lon, to.lat, to.lon].join();
  const known = drives.get(key) ?? drive(from, to);
  drives.set(key, known);
  // Offline the city may not load. The next call tries again.
  known.catch(() => drives.delete(key));
  const [oldest] = drives.keys();
  if (drives.size > KEPT_DRIVES && oldest) drives.delete(oldest);
  return known;
}

const CITY_METRES = 60_000;

/** Where the drawing's middle lies while the phone is in the city around a point. */
function middleAround(point: LatLong): LatLong | undefined {
  const city = MOCK_CITIES.find(({ coordinates }) => distanceMetres(coordinates, point) < CITY_METRES);
  return city?.name === 'bangalore' ? DRAWN_MIDDLE : city?.coordinates;
}

/**
 * The drive through all points in their order. In a city that the phone has left it is as long as
 * before, and so costs the same.
 */
export async function roadThrough(points: readonly LatLong[]): Promise<LatLong[]> {
  const here = cityPlace.get();
  const there = (points[0] && middleAround(points[0])) ?? here;
  const isHere = distanceMetres(here, there) < CITY_METRES;
  const places = isHere ? points : points.map(point => movedAlong(point, there, here));
  const legs = await Promise.all(places.slice(1).map((to, i) => knownDrive(places[i] ?? to, to)));
  const road = legs.flatMap((leg, i) => (i === 0 ? leg : leg.slice(1)));
  return isHere ? road : road.map(point => movedAlong(point, here, there));
}

/** The place on the nearest road. */
export const onRoad = async (point: LatLong): Promise<LatLong> =>
  (await roadThrough([point, point]))[0] ?? point;
