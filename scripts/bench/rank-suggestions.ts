/*
 * Prints how long ranking a rider's remembered routes takes, as a multiple of the time to parse
 * the same routes from JSON. A loop fills the routes with made-up trips, and the timed function
 * ranks them from one cell and also lists the most visited. Dividing by the parse makes the figure
 * depend less on the machine.
 */
import { encodeGeoHash } from '../../src-v2/maps/geometry/geohash';
import { PLACE_GEOHASH_PRECISION } from '../../src-v2/places/memory/place-record';
import type { Routes } from '../../src-v2/places/memory/trip-routes';
import { mostVisited, rankDestinations } from '../../src-v2/places/suggestions/rank-destinations';
import { fastest } from './fastest';

const now = Date.now();
const here = { lat: 12.97, lng: 77.62 };
const cellAt = (index: number) =>
  encodeGeoHash(
    here.lat + (index % 15) * 0.012,
    here.lng + Math.floor(index / 15) * 0.012,
    PLACE_GEOHASH_PRECISION,
  );
const hours = (seed: number) => Array.from({ length: 24 }, (_, hour) => Number((seed + hour) % 7 === 0));

// 200 cells with ten of 300 destinations each.
const routes: Routes = {};
for (let route = 0; route < 2000; route++) {
  const lastAt = new Date(now - (route % 90) * 86_400_000).toISOString();
  const cell = cellAt(Math.floor(route / 10));
  // Ten routes in a row share a cell, and steps of 7 keep their places apart: routes 0 to 9 give
  // place-0 to place-63.
  routes[cell] = {
    ...routes[cell],
    [`place-${(route * 7) % 300}`]: {
      trips: 7,
      activity: [hours(route), hours(route + 3)],
      vehicleVariants: { SEDAN: 7 },
      firstAt: lastAt,
      lastAt,
    },
  };
}

const text = JSON.stringify(routes);
const rank = () => [
  rankDestinations(routes, { ...here, cell: cellAt(0), now }, 15),
  mostVisited(routes, now, 15),
];
if (rank().some(found => found.length === 0)) throw new Error('Nothing was ranked');
console.log(fastest(rank) / fastest(() => JSON.parse(text)));
