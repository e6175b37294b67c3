import { isSamePlace, type LocationObject } from '@/app/session/places';
import { twoDigits } from '@/app/time/date-texts';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { favouriteOf, type PlaceRecord, placeRecordToLocation } from '../memory/place-record';
import type { Routes } from '../memory/trip-routes';
import { mostVisited, rankDestinations, type SuggestionContext } from './rank-destinations';

export interface SuggestionRow {
  key: string;
  destination: LocationObject;
  favouriteTag?: string;
}

/** Nobody takes a ride to a place as near as this. */
const HERE_METRES = 100;
/** Who has travelled to another part of the country wants no ride back to where they used to go. */
const TOO_FAR_METRES = 300_000;
/** Makes up for ranked places that are left out. */
const SPARE = 10;

const metresTo = ({ lat = 0, lng = 0 }: LocationObject, rider: { lat: number; lng: number }) =>
  distanceMetres({ lat, lon: lng }, { lat: rider.lat, lon: rider.lng });

export const isWhereRiderStands = (place: LocationObject, rider: { lat: number; lng: number }) =>
  metresTo(place, rider) < HERE_METRES;

/**
 * Fills the slots with the habits from here, then with the most visited places, then with recent
 * searches, as far as a ride leads there.
 */
export function buildSuggestions(
  records: Record<string, PlaceRecord>,
  routes: Routes,
  recentKeys: readonly string[],
  context: SuggestionContext,
  slots: number,
  shownElsewhere: readonly LocationObject[] = [],
): SuggestionRow[] {
  const rows: SuggestionRow[] = [];
  const add = (key: string) => {
    const record = records[key];
    if (!record || rows.length >= slots || isWhereRiderStands(record, context)) return;
    if (shownElsewhere.some(place => isSamePlace(place, record))) return;
    if (rows.some(row => row.key === key || isSamePlace(row.destination, record))) return;
    rows.push({
      key,
      destination: placeRecordToLocation(record, 'RECENTS'),
      favouriteTag: favouriteOf(record)?.tag,
    });
  };
  for (const { key } of rankDestinations(routes, context, slots + SPARE)) add(key);
  const visited = rows.length < slots ? mostVisited(routes, context.now, Number.POSITIVE_INFINITY) : [];
  for (const key of [...visited.map(({ key }) => key), ...recentKeys]) {
    const record = records[key];
    if (record && metresTo(record, context) < TOO_FAR_METRES) add(key);
  }
  return rows;
}

export const suggestionToTripLocation = ({ destination, favouriteTag }: SuggestionRow): LocationObject =>
  favouriteTag === undefined
    ? destination
    : { ...destination, tag: { tag: 'FAVOURITES', name: favouriteTag } };

/** The time on the rider's clock, with its offset: 2026-12-20T11:38:05+05:30. */
function localIsoTime(ms: number): string {
  const east = -new Date(ms).getTimezoneOffset();
  const local = new Date(ms + east * 60_000).toISOString().slice(0, 19);
  return `${local}${east < 0 ? '-' : '+'}${twoDigits(Math.floor(Math.abs(east) / 60))}:${twoDigits(Math.abs(east) % 60)}`;
}

export const toSuggestionsShownPayload = (
  rows: readonly SuggestionRow[],
  { cell, lat, lng, now }: SuggestionContext,
) => ({
  places: JSON.stringify(rows.map(({ key, destination }) => ({ key, title: destination.title ?? '' }))),
  cell,
  lat,
  lng,
  time: localIsoTime(now),
});
