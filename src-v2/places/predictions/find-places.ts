/*
 * Turns an input that has already been classified into the places to show for it. findPlaces picks
 * the path by the kind of input: no text gives remembered places, text goes to the backend's
 * autocomplete, and a point is looked up there. A link that describes its place in words takes the
 * text path too, with the link's own point as the bias. Config, saved places and recents are read
 * anew for each search, and a failed request rejects, so that the caller can tell it from an empty
 * result. placeInLink needs no request and serves as the caller's fallback once findPlaces has
 * failed.
 */
import { wait } from '@/app/async/wait';
import { mayGetThroughLater } from '@/app/http/api-error';
import { selectSavedLocations } from '@/app/rider/user-selectors';
import { isSamePlace, type LatLong, type LocationObject } from '@/app/session/places';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig, selectCityConfig } from '@/config/selectors';
import { getTranslationString } from '@/i18n/translate';
import { getLocationHeadings } from '../addresses/plus-codes';
import type { LocationInput } from '../maps-links/classify-location-input';
import { recentSearches } from '../memory/recent-searches';
import { placeApi } from '../place-endpoints';
import {
  AutocompleteField,
  getAutocompleteSessionToken,
  resetAutocompleteSessionToken,
} from '../resolve/autocomplete-session';
import { getLocationObjectAndServiceability } from '../resolve/resolve-place';
import { modifyLocationArrayDistance } from './distance-text';
import { getLocationsFromPredictions, matchRecents, prioritise } from './predicted-places';

export interface PlaceSearch {
  input: string;
  isPickup: boolean;
  /** Places near this point come first. */
  lat?: number;
  lng?: number;
  /** Where the rider is. */
  currentCoords?: { lat?: number; lng?: number };
  strictBounds?: boolean;
}

const SHOWN_RECENTS = 10;
const RECENTS_DELAY_MS = 350;

const fieldOf = ({ isPickup }: PlaceSearch) => (isPickup ? AutocompleteField.Pickup : AutocompleteField.Drop);
const hasTokens = () => selectAppConfig(store.getState()).flowConfig.enableAutocompleteSessionToken;

async function showRecents(search: PlaceSearch): Promise<LocationObject[]> {
  // Done before the wait, so that text typed during the delay already gets a new token.
  if (hasTokens()) resetAutocompleteSessionToken(fieldOf(search));
  await wait(RECENTS_DELAY_MS);
  const { lat = search.currentCoords?.lat, lng = search.currentCoords?.lng } = search;
  // Both numbers are needed. With one missing, the recents are listed without being measured
  // again.
  const from = lat && lng ? { latitude: lat, longitude: lng } : undefined;
  // A place can be remembered once by its id and once by its point.
  const recents = (recentSearches() ?? []).filter(
    (place, i, all) => all.findIndex(other => isSamePlace(other, place)) === i,
  );
  // Cut only after the duplicates are gone, so that they take none of the ten slots.
  return modifyLocationArrayDistance(recents.slice(0, SHOWN_RECENTS), from);
}

/** All that a link tells of its place by itself, while the backend can't be asked. */
export function placeInLink(input: LocationInput): LocationObject[] {
  // A link with only a text for its place gives nothing here, even if it has a bias: that point is
  // where to search, not the place.
  if (input.kind !== 'coords') return [];
  const { lat, lon } = input.point;
  const { heading, subHeading } = getLocationHeadings(input.name ?? '');
  // Becomes the subtitle when the name yields none: a point at 12.9 and 77.6 reads "12.9, 77.6".
  const coordinates = `${lat}, ${lon}`;
  const title = heading || getTranslationString('PinnedPlace');
  return [{ lat, lng: lon, title, subtitle: subHeading || coordinates, tag: 'AUTOCOMPLETE' }];
}

/** A link can call the place by a name of its own. */
function calledBy(name: string | undefined, place: LocationObject): LocationObject {
  if (!name) return place;
  const { heading, subHeading } = getLocationHeadings(name);
  // Only the two lines of text change. The point, the id and the address stay those of the place
  // that was looked up.
  return {
    ...place,
    title: heading || place.title,
    subtitle: subHeading ?? place.formattedAddress ?? place.subtitle,
  };
}

async function showLocationAt(
  point: LatLong,
  name: string | undefined,
  { input, isPickup }: PlaceSearch,
): Promise<LocationObject[]> {
  const found = await getLocationObjectAndServiceability(
    { tag: 'ByLatLong', contents: point },
    { input: isPickup ? 'source' : 'destination' },
  ).catch(error => {
    // Thrown on, this shows as a failed search that can be retried. Any other error leaves found
    // undefined and ends as an empty list, as if no place were there.
    if (mayGetThroughLater(error)) throw error;
  });
  const place = found?.location;
  if (!place?.title) return [];
  // The id of the place found counts as shown already, so a recent with the same id isn't listed
  // beside it.
  const matches = matchRecents(recentSearches() ?? [], input, new Set([place.placeId ?? '']));
  return [...matches, calledBy(name, place)];
}

async function searchByText(search: PlaceSearch): Promise<LocationObject[]> {
  const state = store.getState();
  const { latitude, longitude } = selectAppConfig(state).merchantData.initialCoordinate;
  const { input, isPickup, strictBounds, lat, lng } = search;
  // Each coordinate falls back on its own to the configured starting point.
  const request = {
    input,
    isPickup,
    strictBounds,
    lat: lat || latitude,
    lng: lng || longitude,
    sessionToken: hasTokens() ? getAutocompleteSessionToken(fieldOf(search)) : undefined,
  };
  // unwrap makes a failed request reject. Without it the error would come back as an ordinary
  // result.
  const predictions = await dispatch(
    placeApi.endpoints.autoComplete.initiate(request, { track: false }),
  ).unwrap();
  // Without a point of the rider's, the distances are those to the middle of the city.
  const isNearRider = !!lat && !!lng;
  const places = getLocationsFromPredictions(
    isNearRider ? predictions : predictions.map(place => ({ ...place, distance: undefined })),
  );
  // Without this flag for the city, the backend's order stands as it is.
  if (!selectCityConfig(state, 'filter_autocomplete')) return places;
  // Saved places without an id share the entry '', which matches nothing, since prioritise skips
  // places that have no id.
  const savedPlaceIds = new Set(selectSavedLocations(state)?.map(({ placeId }) => placeId ?? ''));
  return prioritise(places, input, { savedPlaceIds, recents: recentSearches() ?? [] });
}

/** The places that an input means: without a text those used last, for a point the place there. */
export async function findPlaces(search: PlaceSearch, input: LocationInput): Promise<LocationObject[]> {
  switch (input.kind) {
    case 'empty':
      return showRecents(search);
    case 'text':
      return searchByText(search);
    case 'coords':
      return showLocationAt(input.point, input.name, search);
    // search.input still holds the whole link here, so the query has to replace it. The link's
    // bias goes before the point of the search.
    case 'placeText': {
      const { lat = search.lat, lon = search.lng } = input.bias ?? {};
      return searchByText({ ...search, input: input.query, lat, lng: lon });
    }
    // An input that leads to no place is an empty result and not an error, so the list says that
    // nothing was found.
    default:
      return [];
  }
}
