import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { store } from '@/app/store/store';
import { openSlot, openSlotOf } from '../inputs/use-search-inputs';
import { isPickupOfRider } from './pickup-of-rider';

let lastAsked: object | undefined;

/** The rider does something in the search, so from now on they lead it themselves. */
export function takeOverSearch() {
  lastAsked = undefined;
}

/**
 * Opens the search at its pickup. When the phone finds the rider after all, `goOn` is called, unless the rider has done
 * something meanwhile. The search has to stop going on as soon as `isWanted` says no.
 */
export function askForPickup(goOn: (isWanted: () => boolean) => unknown) {
  openSlot('source');
  const { searchedSource, searchedStops, bottomSheetStage } = store.getState().session;
  if (bottomSheetStage !== BottomSheetStage.Search) {
    gotoStage(BottomSheetStage.Search, 'place_missing');
  }
  if (searchedSource) return;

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
    if (isWanted() && !session.searchedSource) return;
    stopListening();
    // All that is known of the rider's place is stored before the search goes on.
    if (isWanted() && isPickupOfRider(session)) queueMicrotask(() => goOn(isWanted));
  });
}
