import { useEffect, useEffectEvent, useState } from 'react';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import type { LocationObject } from '@/app/session/places';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { getLocationObjectAndServiceability } from '../resolve/resolve-place';
import { linkStateOf, useLocationPredictions } from './use-location-predictions';

const TYPING_PAUSE_MS = 500;

/** A found place with its point and all that the backend knows of it. */
export async function locationByPlaceId(found: LocationObject): Promise<LocationObject | undefined> {
  const { placeId = '', title: heading, subtitle: subHeading, locationType } = found;
  const { location } = await getLocationObjectAndServiceability(
    { tag: 'ByPlaceId', contents: placeId },
    { heading, subHeading, locationType, input: 'destination' },
  );
  return location;
}

/** A place search by itself, for screens that aren't about a ride. */
export function useAutocomplete(initialText = '') {
  const [searchText, setSearchText] = useState(initialText);
  const [fetchPredictions, list] = useLocationPredictions();

  const ask = () => {
    const { latitude: lat, longitude: lng } = selectCurrentLocationCoords(store.getState())?.coords ?? {};
    void fetchPredictions({ input: searchText, lat, lng, isPickup: false, currentCoords: { lat, lng } });
  };
  const search = useEffectEvent(ask);
  const isRiderFound = useAppSelector(state => !!selectCurrentLocationCoords(state)?.coords);
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was found before the rider's position came may lie in another city
  useEffect(() => {
    if (!searchText) return search();
    const timer = setTimeout(search, TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [searchText, isRiderFound]);

  useRetryUnanswered(list.error, ask);

  const { data: searchData, locationSearchStatus } = list;
  return {
    searchData,
    searchText,
    setSearchText,
    locationSearchStatus,
    link: linkStateOf(list),
    retry: ask,
  };
}
