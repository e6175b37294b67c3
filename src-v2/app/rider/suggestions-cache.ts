import type { LocationObject } from '../session/places';
import { getFreqScore, getRecencyScore, habitScore } from './habit-score';

export interface TripVehicle {
  vehicleVariant?: string;
  vehicleVariantName?: string;
  /** The address of its picture. */
  vehicleImage?: string;
}

/** A place that was searched for, or ridden to, from one map cell. */
export interface CachedLocation {
  destination: LocationObject;
  /** Where a trip began. */
  source?: LocationObject;
  vehicleVariant?: TripVehicle;
  freq: number;
  /** ISO time of the latest use. */
  recencyDate: string;
  destGeohash?: string;
}

export type CacheList = 'suggestedDestination' | 'recentTrips';
export type CachedDestinationCell = { srcGeoHash: string } & Record<CacheList, CachedLocation[]>;

export interface CacheVisits {
  list: CacheList;
  visits: { srcGeoHash: string; entry: Omit<CachedLocation, 'freq'> }[];
  now: number;
}

const MOST_ENTRIES = 5;
const MOST_CELLS = 151;

export function scoresOf({ freq, recencyDate }: CachedLocation, now: number) {
  const seconds = Math.abs(now - Date.parse(recencyDate)) / 1000;
  return {
    freqScore: getFreqScore(freq),
    recencyScore: getRecencyScore(seconds),
    locationScore: habitScore(freq, seconds),
  };
}

export const bestFirst = (entries: readonly CachedLocation[], now: number) =>
  [...entries].sort((a, b) => scoresOf(b, now).locationScore - scoresOf(a, now).locationScore);

export const nameOfEntry = ({ destination }: Pick<CachedLocation, 'destination'>) =>
  `${destination.title ?? ''}|${destination.subtitle ?? ''}`;

/** The cells of a stored cache, which may be absent or damaged. */
export const cellsOf = (stored: unknown): CachedDestinationCell[] =>
  Array.isArray(stored) ? stored.filter(cell => cell?.srcGeoHash) : [];

export const entriesOf = (cell: CachedDestinationCell, list: CacheList): CachedLocation[] =>
  Array.isArray(cell[list]) ? cell[list].filter(entry => entry?.destination) : [];

function withVisit(
  entries: CachedLocation[],
  visit: Omit<CachedLocation, 'freq'>,
  now: number,
): CachedLocation[] {
  const known = entries.find(entry => nameOfEntry(entry) === nameOfEntry(visit));
  if (!known) {
    const kept = entries.length < MOST_ENTRIES ? entries : bestFirst(entries, now).slice(0, MOST_ENTRIES - 1);
    return [...kept, { ...visit, freq: 1 }];
  }
  const { recencyDate } = Date.parse(known.recencyDate) >= Date.parse(visit.recencyDate) ? known : visit;
  const counted = { ...known, freq: known.freq + 1, recencyDate, destGeohash: visit.destGeohash };
  return [...entries.filter(entry => entry !== known), counted];
}

/**
 * Counts searches or trips. A changed cell moves to the end, so the first is the one
 * to drop when the cache is full.
 */
export const mergeVisits = (stored: unknown, { list, visits, now }: CacheVisits): CachedDestinationCell[] =>
  visits.reduce((cells, { srcGeoHash, entry }) => {
    const cell = cells.find(other => other.srcGeoHash === srcGeoHash) ?? {
      srcGeoHash,
      suggestedDestination: [],
      recentTrips: [],
    };
    const changed = { ...cell, [list]: withVisit(entriesOf(cell, list), entry, now) };
    return [...cells.filter(other => other !== cell), changed].slice(-MOST_CELLS);
  }, cellsOf(stored));
