import { useEffect } from 'react';
import { markSearchEntry, type SearchEntrySource } from '@/app/analytics/telemetry/search/search-journey';
import { isSamePlace, type LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { isLocationOff } from '../location/location-permission';
import { openSlot } from '../search/inputs/use-search-inputs';
import { startSearch } from '../search/start/start-search';
import { usePlaceChoice } from '../search/steps/use-place-choice';
import { suggestionTexts } from './suggestion-texts';

/** Leaves the search's floating button free, also above a phone's navigation bar. */
const ABOVE_MAP_BUTTON = 124;

/** The position may also just take its time, which the search says itself. */
async function tellIfOff() {
  if (await isLocationOff().catch(() => true))
    showToast(suggestionTexts.PickupNeededWithoutLocation, {
      durationMs: 6000,
      bottomOffset: ABOVE_MAP_BUTTON,
    });
}

/**
 * Starts a ride to a place that is listed outside the search. `onStarted` is
 * called once it is the destination.
 */
export function useGoToPlace(onStarted?: () => void) {
  const { choose, drop, resolving, hasFailed } = usePlaceChoice(0, () => {
    const { searchedSource, currentLocationCoords } = store.getState().session;
    if (!searchedSource && !currentLocationCoords?.coords) void tellIfOff();
    onStarted?.();
  });
  useEffect(() => {
    if (hasFailed) tellFailure('PlaceNotLoaded');
  }, [hasFailed]);

  /**
   * The ride begins at the pickup, or at `start` where one is recorded. Of
   * several places the last one counts.
   */
  const goTo = (place: LocationObject, source: string, entry?: SearchEntrySource, start?: LocationObject) => {
    if (isSamePlace(place, resolving)) return;
    drop();
    startSearch({ stage: BottomSheetStage.Home, source });
    // Without a position a new search begins at the pickup, but this press is about the destination.
    openSlot(0);
    if (entry) markSearchEntry(entry, source);
    void choose(place, start);
  };
  return { goTo, resolving };
}
