/*
 * Resolves a point or a place id to a place record together with the backend's word on whether it
 * is served. A point may be named by the phone first; if that is switched off or yields nothing,
 * the kind of query and the configuration flags choose one of three backend lookups. Each lookup
 * brings its answer into the same intermediate shape and passes it to
 * buildLocationWithServiceability. Where the place name or destination lookup finds nothing, the
 * result is an empty object and serviceability is not asked for.
 */
import type { GetPlaceDetailsResp } from '@/api/entities/places/place-search';
import { logger } from '@/app/log/logger';
import type { LatLong } from '@/app/session/places';
import { dispatch } from '@/app/store/store';
import { APP_CONFIG } from '@/config/running-edition';
import { reverseGeocode } from '@/platform/location/native-geocoder';
import { type PlaceQuery, placeApi } from '../place-endpoints';
import {
  autocompleteFieldForActiveInput,
  getAutocompleteSessionToken,
  resetAutocompleteSessionToken,
} from './autocomplete-session';
import { componentsOf, hotSpotsOf } from './destination-answer';
import { synthesizeComponentsFromGeocoder } from './geocoder-components';
import {
  buildLocationWithServiceability,
  type LocationObjectAndServiceability,
  type PlaceHints,
} from './with-serviceability';

/**
 * Cuts the prefix only at the start: "places/ABC" becomes "ABC", and a bare "ABC" stays as it is.
 */
const withoutPrefix = (placeId: string) => placeId.replace(/^places\//, '');

async function byPlaceName(getBy: PlaceQuery, hints: PlaceHints): Promise<LocationObjectAndServiceability> {
  // With track set to false the store keeps no entry for the call, so its result lives only in
  // this promise. unwrap turns a failed call into a rejection, which passes on to the caller.
  const answers = await dispatch(
    placeApi.endpoints.mapsGetPlaceNamePost.initiate({ body: { getBy } }, { track: false }),
  ).unwrap();
  // Only the first answer becomes the place, while the whole list is kept as the payload.
  const [found] = answers;
  if (!found) return {};
  // A pinned point stays where it is, wherever the named place lies.
  const point = getBy.tag === 'ByLatLong' ? getBy.contents : found.location;
  return buildLocationWithServiceability(
    { ...found, point, placeResponse: { source: 'placeName', payload: answers } },
    hints,
  );
}

async function byPlaceDetails(placeId: string, hints: PlaceHints): Promise<LocationObjectAndServiceability> {
  const field = autocompleteFieldForActiveInput(hints.input);
  // The token must be read before the call, as it has to be the one under which the predictions of
  // this field were fetched. If the field has none, a new one is started.
  const body = { placeId, sessionToken: getAutocompleteSessionToken(field) };
  let found: GetPlaceDetailsResp;
  try {
    found = await dispatch(
      placeApi.endpoints.mapsGetPlaceDetailsPost.initiate({ body }, { track: false }),
    ).unwrap();
  } finally {
    // The token is used up whether the call succeeds or fails, so the next search for this field
    // begins a session of its own.
    resetAutocompleteSessionToken(field);
  }
  // The answer may lack an id or an address. The requested id then stands in for the one, and the
  // caller's subheading, or else the heading, for the other.
  const place = {
    ...found,
    point: found.location,
    placeId: found.placeId ?? placeId,
    formattedAddress: found.formattedAddress ?? hints.subHeading ?? hints.heading,
    placeResponse: { source: 'placeDetails', payload: found },
  };
  return buildLocationWithServiceability(place, hints);
}

async function byDestinations(point: LatLong, hints: PlaceHints): Promise<LocationObjectAndServiceability> {
  const found = await dispatch(
    placeApi.endpoints.mapsSearchDestinationsPost.initiate({ at: point }, { track: false }),
  ).unwrap();
  const destination = found.destinations?.[0];
  const primary = destination?.primary;
  if (!primary) return {};
  // The point that was asked for is kept, not one from the answer. An empty list of components
  // counts as none, so they are then derived from the postal address.
  const place = {
    point,
    placeId: primary.place && withoutPrefix(primary.place),
    formattedAddress: primary.formattedAddress,
    addressComponents: primary.addressComponents?.length ? primary.addressComponents : componentsOf(primary),
    hotSpotInfo: hotSpotsOf(destination),
    placeResponse: { source: 'searchDestinationsV4', payload: found },
  };
  return buildLocationWithServiceability(place, hints);
}

/**
 * Looks a place up at the backend. Fails when a call fails; an unknown place is an answer without location.
 */
async function fetchPlaceName(
  query: PlaceQuery,
  hints: PlaceHints = {},
): Promise<LocationObjectAndServiceability> {
  // Each flag concerns one kind of query: the first decides how points are looked up, the second
  // how ids are.
  const { callDestinationsV4API, resolvePlaceViaPlaceDetails } = APP_CONFIG.value.flowConfig;
  if (query.tag === 'ByLatLong') {
    return callDestinationsV4API ? byDestinations(query.contents, hints) : byPlaceName(query, hints);
  }
  const placeId = withoutPrefix(query.contents);
  return resolvePlaceViaPlaceDetails
    ? byPlaceDetails(placeId, hints)
    : byPlaceName({ ...query, contents: placeId }, hints);
}

/**
 * Lets the phone name a point, so that the backend is asked only whether it is served. Nothing when it can't.
 */
async function getLocationByGeoCoder(
  point: LatLong,
  hints: PlaceHints = {},
): Promise<LocationObjectAndServiceability | undefined> {
  const payload = await reverseGeocode(point.lat, point.lon);
  // Without an address line there is nothing to take a title from, so the point is left to the
  // backend lookup.
  if (!payload?.formattedAddress) return undefined;
  const place = {
    point,
    formattedAddress: payload.formattedAddress,
    addressComponents: synthesizeComponentsFromGeocoder(payload),
    placeResponse: { source: 'geocoder', payload },
  };
  try {
    // The await is needed: without it a rejection would get past the catch, and the caller could
    // not fall back to the backend. After such a failure the fallback builds the place anew, so
    // hints.onPoint is called a second time.
    return await buildLocationWithServiceability(place, hints);
  } catch (error) {
    logger.warn('error ->', error);
    return undefined;
  }
}

/** A point or a place id as a place, with all that the backend says of it. */
export async function getLocationObjectAndServiceability(
  query: PlaceQuery,
  hints: PlaceHints = {},
): Promise<LocationObjectAndServiceability> {
  // The geocoder takes coordinates, so a query by place id goes straight to the backend.
  const isNamedByPhone = query.tag === 'ByLatLong' && APP_CONFIG.value.flowConfig.useGeoCoder;
  const named = isNamedByPhone ? await getLocationByGeoCoder(query.contents, hints) : undefined;
  return named ?? fetchPlaceName(query, hints);
}
