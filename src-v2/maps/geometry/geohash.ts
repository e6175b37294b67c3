import type { LatLngV2 } from '@/app/session/places';

const ALPHABET = '0123456789bcdefghjkmnpqrstuvwxyz';

export type Direction = 'n' | 's' | 'e' | 'w';

/**
 * For each direction, where a cell's last character stands in its neighbour:
 * cells of even length, then of odd.
 */
const NEIGHBOURS: Record<Direction, [string, string]> = {
  n: ['p0r21436x8zb9dcf5h7kjnmqesgutwvy', 'bc01fg45238967deuvhjyznpkmstqrwx'],
  s: ['14365h7k9dcfesgujnmqp0r2twvyx8zb', '238967debc01fg45kmstqrwxuvhjyznp'],
  e: ['bc01fg45238967deuvhjyznpkmstqrwx', 'p0r21436x8zb9dcf5h7kjnmqesgutwvy'],
  w: ['238967debc01fg45kmstqrwxuvhjyznp', '14365h7k9dcfesgujnmqp0r2twvyx8zb'],
};
const BORDERS: Record<Direction, [string, string]> = {
  n: ['prxz', 'bcfguvyz'],
  s: ['028b', '0145hjnp'],
  e: ['bcfguvyz', 'prxz'],
  w: ['0145hjnp', '028b'],
};

type Interval = [low: number, high: number];
const middle = ([low, high]: Interval) => (low + high) / 2;

/** The name of the map cell around a point. Each further character makes the cell 32 times smaller. */
export function encodeGeoHash(latitude: number, longitude: number, precision: number): string {
  const lat: Interval = [-90, 90];
  const lon: Interval = [-180, 180];
  let cell = '';
  for (let bit = 0, index = 0; cell.length < precision; bit++) {
    const [interval, value] = bit % 2 === 0 ? [lon, longitude] : [lat, latitude];
    const isUpper = value >= middle(interval);
    interval[isUpper ? 0 : 1] = middle(interval);
    index = index * 2 + (isUpper ? 1 : 0);
    if (bit % 5 === 4) {
      cell += ALPHABET[index];
      index = 0;
    }
  }
  return cell;
}

/** The centre of a cell. */
export function decodeGeoHash(cell: string): LatLngV2 {
  const lat: Interval = [-90, 90];
  const lon: Interval = [-180, 180];
  [...cell.toLowerCase()].forEach((character, i) => {
    const index = ALPHABET.indexOf(character);
    for (let bit = 0; bit < 5; bit++) {
      const interval = (i * 5 + bit) % 2 === 0 ? lon : lat;
      interval[index & (16 >> bit) ? 0 : 1] = middle(interval);
    }
  });
  return { latitude: middle(lat), longitude: middle(lon) };
}

export function adjacentGeohash(cell: string, direction: Direction): string {
  const last = cell?.at(-1);
  if (!last || !Object.hasOwn(NEIGHBOURS, direction)) throw new Error('Invalid geohash or direction');
  const parity = cell.length % 2;
  const parent = cell.slice(0, -1);
  const isOnBorder = BORDERS[direction][parity]?.includes(last);
  const row = NEIGHBOURS[direction][parity] ?? '';
  return (parent && isOnBorder ? adjacentGeohash(parent, direction) : parent) + ALPHABET[row.indexOf(last)];
}

/**
 * The eight cells around a cell: north, south, east, west, then north-east,
 * south-east, south-west, north-west.
 * @public No search needs it.
 */
export function geohashNeighbours(cell: string): string[] {
  const north = adjacentGeohash(cell, 'n');
  const south = adjacentGeohash(cell, 's');
  return [
    north,
    south,
    adjacentGeohash(cell, 'e'),
    adjacentGeohash(cell, 'w'),
    adjacentGeohash(north, 'e'),
    adjacentGeohash(south, 'e'),
    adjacentGeohash(south, 'w'),
    adjacentGeohash(north, 'w'),
  ];
}

/**
 * The five cells around a cell that are nearest to a point in it: north, south, and
 * the three on the point's side.
 */
export function getSmartNeighbours(longitude: number, cell: string): string[] {
  const side = longitude > decodeGeoHash(cell).longitude ? 'e' : 'w';
  const north = adjacentGeohash(cell, 'n');
  const south = adjacentGeohash(cell, 's');
  return [north, south, ...[cell, north, south].map(beside => adjacentGeohash(beside, side))];
}
