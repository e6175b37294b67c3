import { useEffect, useEffectEvent, useRef } from 'react';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import type { LocationObject } from '@/app/session/places';
import {
  selectCurrentLocation,
  selectCurrentLocationCoords,
  selectSearchedSource,
} from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { useRecentSearchesSnapshot } from '../memory/recent-searches';
import { linkStateOf, useLocationPredictions } from './use-location-predictions';

const autocompleteMinChars = 2;
const TYPING_PAUSE_MS = 250;
/** A longer pause, since a rider who deletes text is likely to go on. */
const DELETING_PAUSE_MS = 450;

/** Places near the pickup come first, without one those near the rider. */
function searchPoints(pickup: LocationObject | undefined) {
  const state = store.getState();
  const source = pickup ?? selectSearchedSource(state);
  const { latitude, longitude } = selectCurrentLocationCoords(state)?.coords ?? {};
  const place = selectCurrentLocation(state);
  return {
    lat: source?.lat || latitude || place?.lat,
    lng: source?.lng || longitude || place?.lng,
    currentCoords: { lat: latitude, lng: longitude },
  };
}

interface Around {
  /** In place of the ride search's pickup. */
  pickup?: LocationObject;
  /** Leaves out places that are far away. */
  strictBounds?: boolean;
}

/** The places that the text could mean which the rider is typing. */
export function useTypedPredictions(text: string, isPickup: boolean, { pickup, strictBounds }: Around = {}) {
  const [fetchPredictions, list] = useLocationPredictions();
  // Past trips may arrive only once the list is open.
  const hasRecents = !!useRecentSearchesSnapshot();
  const isRiderFound = useAppSelector(state => !!selectCurrentLocationCoords(state)?.coords);
  const lastText = useRef(text);
  const lastQuery = useRef<string>(undefined);

  const search = useEffectEvent(() => {
    lastQuery.current = text.trim();
    void fetchPredictions({ input: text, isPickup, strictBounds, ...searchPoints(pickup) });
  });

  /** How long to wait for more text; nothing when there is no need to ask. */
  const pauseFor = useEffectEvent(() => {
    const isDeleting = text.length < lastText.current.length;
    const query = text.trim();
    lastText.current = text;
    if (!query) return 0;
    if (query.length < autocompleteMinChars || query === lastQuery.current) return undefined;
    return isDeleting ? DELETING_PAUSE_MS : TYPING_PAUSE_MS;
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the text counts, and the first places to offer without one
  useEffect(() => {
    const pause = pauseFor();
    if (!pause) return pause === 0 ? search() : undefined;
    const timer = setTimeout(search, pause);
    return () => clearTimeout(timer);
  }, [text, hasRecents]);

  // What was found before may lie in the edition's first city, and the rider in another.
  const searchAgain = useEffectEvent(() => lastQuery.current && search());
  useEffect(() => {
    if (isRiderFound) searchAgain();
  }, [isRiderFound]);

  const retry = () => void fetchPredictions({ input: text, isPickup, strictBounds, ...searchPoints(pickup) });
  useRetryUnanswered(list.error, retry);
  return { places: list.data, status: list.locationSearchStatus, link: linkStateOf(list), retry };
}
