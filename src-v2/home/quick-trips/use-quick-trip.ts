/*
 * Keeps the suggested trips current while the screen is mounted and logs the first time there are
 * some. The hook watches the configuration, the rider's cell, the focus, the hour and the changes
 * to the history. When one of them changes, an effect reads position, time and history afresh and
 * stores the new list, and a second effect looks at that list for the event.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { logPrefixEvent } from '@/app/analytics/click-events';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, store } from '@/app/store/store';
import { hourInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import type { AppConfig } from '@/config/editions/app-config';
import { selectAppConfig } from '@/config/selectors';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { PLACE_GEOHASH_PRECISION } from '@/places/memory/place-record';
import { getQuickTripHistory, quickTripChanges } from '@/transit/booking/recents/quick-trips';
import { getQuickTripSuggestions, type QuickTripSuggestion } from './quick-trip-suggestions';

/**
 * One shared empty array: storing it again is no change to React, so a card that is switched off
 * causes no further renders.
 */
const NONE: QuickTripSuggestion[] = [];

/**
 * Returns the cell as a string, so movement within one cell gives an equal value and neither
 * renders nor chooses anew.
 */
function selectRiderCell(state: AppState) {
  const { latitude, longitude } = selectCurrentLocationCoords(state)?.coords ?? {};
  return latitude && longitude ? encodeGeoHash(latitude, longitude, PLACE_GEOHASH_PRECISION) : undefined;
}

/** What the rider is likely to take now, from here. */
function getPrimaryQuickTripSuggestions({ enableQuickTripCard, quickTripConfig }: AppConfig['uiConfig']) {
  if (!enableQuickTripCard) return NONE;
  // Taken from the store at the moment of choosing, so the exact position is used although the
  // hook follows only the cell.
  const { latitude, longitude } = selectCurrentLocationCoords(store.getState())?.coords ?? {};
  return getQuickTripSuggestions(
    { lat: latitude, lng: longitude },
    new Date(serverNow()),
    getQuickTripHistory(),
    quickTripConfig,
  );
}

/**
 * The rider's usual trips from here. They are chosen anew with the hour, when the rider has moved on, and
 * when they come back to the screen.
 */
export function useQuickTrip(): readonly QuickTripSuggestion[] {
  const { uiConfig } = useAppSelector(selectAppConfig);
  const cell = useAppSelector(selectRiderCell);
  const isFocused = useIsFocused();
  const hour = useEachSecond(() => hourInCity(serverNow()));
  // The count is the snapshot: a different number means that the history has to be read again.
  const changes = useSyncExternalStore(quickTripChanges.subscribe, quickTripChanges.count);
  // The first render has no suggestions yet; the effect fills them in after it.
  const [suggestions, setSuggestions] = useState(NONE);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the hour, the place and the history count as well
  useEffect(
    () => setSuggestions(getPrimaryQuickTripSuggestions(uiConfig)),
    [uiConfig, cell, isFocused, hour, changes],
  );

  // A ref, because setting it must not cause a render. It lasts as long as the component is
  // mounted, so later lists are not logged again.
  const hasLogged = useRef(false);
  useEffect(() => {
    const [first] = suggestions;
    // An empty list does not use up the one event, which waits for the first list with a trip.
    if (!first || hasLogged.current) return;
    hasLogged.current = true;
    logPrefixEvent('ZV_HOME', 'quick_trip_shown', {
      destination: first.destination.title ?? '',
      variant: first.variant,
      matchCategory: first.matchCategory,
      count: suggestions.length,
    });
  }, [suggestions]);
  return suggestions;
}
