/*
 * Shapes the backend's predictions into places and orders them by what the rider already knows.
 * getLocationsFromPredictions keeps the order and number of the predictions, and prioritise then
 * regroups such a list and puts matching recents before it. Saved ids and recents are passed in,
 * and a place is copied when it gets another tag, so the remembered ones stay unchanged.
 */
import type { LocationObject, PlaceTag } from '@/app/session/places';
import { getAddressFromComponents } from '../addresses/parse-address';
import { getLocationHeadings } from '../addresses/plus-codes';
import type { Prediction } from '../place-endpoints';
import { distanceText } from './distance-text';

export const getLocationsFromPredictions = (predictions: readonly Prediction[]): LocationObject[] =>
  predictions.map(({ description, placeId = '', types, distance }) => {
    const { heading, subHeading } = getLocationHeadings(description);
    return {
      placeId,
      title: heading,
      subtitle: subHeading,
      formattedAddress: description,
      tag: 'AUTOCOMPLETE',
      addressComponents: getAddressFromComponents(description, placeId, undefined, heading),
      locationType: types,
      distanceFromCurrentLocation: distance ? distanceText(distance / 1000) : undefined,
    };
  });

const tagged = (place: LocationObject, tag: PlaceTag): LocationObject => ({ ...place, tag });

/** The recent places whose title holds the text. */
export function matchRecents(
  recents: readonly LocationObject[],
  text: string,
  shownIds: ReadonlySet<string>,
): LocationObject[] {
  const wanted = text.trim().toLowerCase();
  // Each title includes the empty string, so without this a blank text would match all recents
  // that have a title.
  if (!wanted) return [];
  return recents
    .filter(
      ({ title, placeId }) => title?.toLowerCase().includes(wanted) && !(placeId && shownIds.has(placeId)),
    )
    .map(place => tagged(place, 'PRIORITIZE_RECENT'));
}

interface KnownPlaces {
  savedPlaceIds: ReadonlySet<string>;
  recents: readonly LocationObject[];
}

/**
 * Puts what the rider knows in front: recent places that match the text, then
 * predictions saved or used before.
 */
export function prioritise(
  places: readonly LocationObject[],
  text: string,
  { savedPlaceIds, recents }: KnownPlaces,
): LocationObject[] {
  const recentIds = new Set(recents.map(({ placeId }) => placeId).filter(Boolean));
  const first: LocationObject[] = [];
  const rest: LocationObject[] = [];
  for (const place of places) {
    // Saved wins over recent. As unshift puts each known place at the very front, later ones come
    // first: from a, b, c, d with a and c saved and d recent comes d, c, a, b.
    if (place.placeId && savedPlaceIds.has(place.placeId))
      first.unshift(tagged(place, 'PRIORITIZE_FAVOURITE'));
    else if (place.placeId && recentIds.has(place.placeId)) first.unshift(tagged(place, 'PRIORITIZE_RECENT'));
    else rest.push(place);
  }
  const found = [...first, ...rest];
  // Recents that were also predicted are left out here by their id, so they appear only once.
  return [...matchRecents(recents, text, new Set(found.map(({ placeId }) => placeId ?? ''))), ...found];
}
