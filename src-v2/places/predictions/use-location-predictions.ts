import { useEffect, useEffectEvent, useState } from 'react';
import { latestOnly } from '@/app/async/latest-only';
import type { LatLngV2, LocationObject } from '@/app/session/places';
import { selectCurrentLocation, selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { useFilterAutocomplete } from '@/config/use-city-settings';
import { useRecentSearches } from '../memory/use-recent-searches';
import { type PredictionRequest, placeApi } from '../place-endpoints';
import {
  AutocompleteField,
  getAutocompleteSessionToken,
  resetAutocompleteSessionToken,
} from '../resolve/autocomplete-session';
import { useSavedLocations } from '../saved/use-saved-locations';
import { modifyLocationArrayDistance } from './distance-text';
import { getLocationsFromPredictions, prioritise } from './predicted-places';

export type LocationSearchStatus =
  'LOADING' | 'RECENTS' | 'LOCATIONS_FOUND' | 'LOCATIONS_NOT_FOUND' | 'FAILED';

const autocompleteMinChars = 2;
const TYPING_PAUSE_MS = 250;
/** Whoever deletes is likely to go on. */
const DELETING_PAUSE_MS = 450;

const fetchPredictions = () =>
  latestOnly(async (request: PredictionRequest) => ({
    text: request.input,
    places: getLocationsFromPredictions(
      await dispatch(placeApi.endpoints.autoComplete.initiate(request, { track: false })).unwrap(),
    ),
  }));

/** What the typed text could mean. Without a text it is the places used last. */
export function useLocationPredictions(text: string, isPickup: boolean) {
  const [fetch] = useState(fetchPredictions);
  const [found, setFound] = useState<{ text: string; places: LocationObject[] }>();
  const [failedText, setFailedText] = useState<string>();
  const [lastText, setLastText] = useState(text);
  const recents = useRecentSearches();
  const savedPlaceIds = new Set(useSavedLocations().map(({ placeId }) => placeId ?? ''));
  const isFiltered = useFilterAutocomplete();
  const rider = useAppSelector(selectCurrentLocationCoords)?.coords;
  const place = useAppSelector(selectCurrentLocation);
  const { flowConfig, merchantData } = useAppSelector(selectAppConfig);
  const input = text.trim();

  const near: LatLngV2 =
    rider ??
    (place?.lat && place.lng
      ? { latitude: place.lat, longitude: place.lng }
      : merchantData.initialCoordinate);

  const search = useEffectEvent(async () => {
    const field = isPickup ? AutocompleteField.Pickup : AutocompleteField.Drop;
    const sessionToken = flowConfig.enableAutocompleteSessionToken
      ? getAutocompleteSessionToken(field)
      : undefined;
    setFailedText(undefined);
    try {
      const answer = await fetch({
        input,
        isPickup,
        lat: near.latitude,
        lng: near.longitude,
        sessionToken,
      });
      if (answer) setFound(answer);
    } catch {
      setFailedText(input);
    }
  });

  const start = useEffectEvent(() => {
    setLastText(input);
    if (input) return input.length < lastText.length ? DELETING_PAUSE_MS : TYPING_PAUSE_MS;
    if (flowConfig.enableAutocompleteSessionToken) {
      resetAutocompleteSessionToken(isPickup ? AutocompleteField.Pickup : AutocompleteField.Drop);
    }
    return undefined;
  });

  useEffect(() => {
    const pause = start();
    if (pause === undefined || input.length < autocompleteMinChars) return undefined;
    const timer = setTimeout(search, pause);
    return () => clearTimeout(timer);
  }, [input]);

  if (!input) {
    return { places: modifyLocationArrayDistance(recents, rider), status: 'RECENTS' as const, retry: search };
  }
  const shown = found?.places ?? [];
  const places = isFiltered ? prioritise(shown, input, { savedPlaceIds, recents }) : shown;
  let status: LocationSearchStatus = places.length > 0 ? 'LOCATIONS_FOUND' : 'LOCATIONS_NOT_FOUND';
  if (failedText === input) status = 'FAILED';
  else if (found?.text !== input && places.length === 0) status = 'LOADING';
  return { places, status, retry: search };
}
