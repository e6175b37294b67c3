/*
 * Reads the trips of the suggestions cache into the form that the memory imports. The cache is
 * taken as unknown data: whatever lacks the expected shape is skipped rather than thrown on.
 */
import type { CachedDestinationCell } from '@/app/rider/suggestions-cache';
import { decodeGeoHash } from '@/maps/geometry/geohash';
import { locationToPlaceInput, type PlaceInput } from '../place-record';
import { type CompletedTrip, endOfTrip } from '../trip-routes';

function centreOf(cell: string): PlaceInput {
  const { latitude, longitude } = decodeGeoHash(cell);
  return { lat: latitude, lng: longitude, title: '' };
}

/**
 * Whole and at least 1: 2.7 gives 2, while -1, NaN or a missing number gives 1.
 */
const timesTaken = (freq: unknown) =>
  typeof freq === 'number' && Number.isFinite(freq) ? Math.max(1, Math.floor(freq)) : 1;

/** The trips that the phone kept by starting cell, each as often as it was taken. */
export function toLegacyTrips(cells: unknown, now: string): CompletedTrip[] {
  if (!Array.isArray(cells)) return [];
  return (cells as (Partial<CachedDestinationCell> | null)[]).flatMap(cell => {
    const kept = Array.isArray(cell?.recentTrips) ? cell.recentTrips : [];
    return kept.flatMap(entry => {
      const destination = locationToPlaceInput(entry?.destination);
      // An entry without a usable source starts at the centre of its cell, if the cell has a name.
      const source =
        locationToPlaceInput(entry?.source) ?? (cell?.srcGeoHash ? centreOf(cell.srcGeoHash) : undefined);
      if (!entry || !destination || !source) return [];
      const isDated = !Number.isNaN(Date.parse(entry.recencyDate ?? ''));
      // An undated trip ends now but has no day types, so `foldTrip` adds it to the total and to
      // no hour.
      const trip: CompletedTrip = {
        source,
        destination,
        vehicleVariant: entry.vehicleVariant?.vehicleVariant,
        ...(isDated && entry.recencyDate
          ? endOfTrip(entry.recencyDate)
          : { ...endOfTrip(now), dayTypes: [] }),
      };
      return Array<CompletedTrip>(timesTaken(entry.freq)).fill(trip);
    });
  });
}
