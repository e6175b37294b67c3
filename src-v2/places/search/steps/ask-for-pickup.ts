import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import type { SessionState } from '@/app/session/session-state';
import { store } from '@/app/store/store';
import { openSlot, openSlotOf } from '../inputs/use-search-inputs';
import { isPickupOfRider } from './pickup-of-rider';

let lastAsked: object | undefined;

/** The rider does something in the search, so from now on they lead it themselves. */
export function takeOverSearch() {
  lastAsked = undefined;
}

/** Calls `goOn` once the rider is found, unless they have done something at the pickup meanwhile. */
function whenFound(isFound: (session: SessionState) => boolean, goOn: (isWanted: () => boolean) => unknown) {
  const { searchedStops } = store.getState().session;
  const asked = {};
  lastAsked = asked;
  const isWanted = () => {
    const state = store.getState();
    const { session } = state;
    const isUntouched = session.searchedStops === searchedStops && openSlotOf(state) === 'source';
    return lastAsked === asked && isUntouched && session.bottomSheetStage === BottomSheetStage.Search;
  };
  const stopListening = store.subscribe(() => {
    const { session } = store.getState();
    if (isWanted() && !session.searchedSource && !isFound(session)) return;
    stopListening();
    // All that is known of the rider's place is stored before the search goes on.
    if (isWanted() && isFound(session)) queueMicrotask(() => goOn(isWanted));
  });
}

/**
 * Opens the search at its pickup. When the phone finds the rider after all, `goOn` is called, unless the
 * rider has done something meanwhile. The search has to stop going on as soon as `isWanted` says no.
 */
export function askForPickup(goOn: (isWanted: () => boolean) => unknown) {
  openSlot('source');
  const { searchedSource, bottomSheetStage } = store.getState().session;
  if (bottomSheetStage !== BottomSheetStage.Search) {
    gotoStage(BottomSheetStage.Search, 'place_missing');
  }
  if (!searchedSource) whenFound(isPickupOfRider, goOn);
}

/**
 * A search that has begun at its pickup, since nobody knew where the rider was, goes on to its
 * destination once they are found.
 */
export const leavePickupOnceFound = () =>
  whenFound(
    ({ currentLocationCoords }) => !!currentLocationCoords?.coords,
    isWanted => isWanted() && openSlot(0),
  );
