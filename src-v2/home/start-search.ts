import { BottomSheetStage, SearchInput, SearchType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';

export interface SearchStart {
  stage?: BottomSheetStage;
  /** Who starts it: the stage change is known under this name. */
  source: string;
  /** The fare product that is searched for; none for an ordinary ride. */
  product?: string | null;
}

/** Begins a new search with empty inputs. Nothing else resets them. */
export function startSearch({ stage = BottomSheetStage.Search, source, product = null }: SearchStart) {
  const { latitude, longitude } = store.getState().session.currentLocationCoords?.coords ?? {};
  const isRiderKnown = !!latitude && !!longitude;
  for (const action of [
    sessionActions.setSkipConfirmPickup(false),
    sessionActions.setSourceSetUsingPin(false),
    sessionActions.removeAllSearchedStops(),
    sessionActions.setFareProductType(product),
    sessionActions.clearPickupTime(),
    sessionActions.setIsTransitEnabled(false),
    sessionActions.setSearchType(SearchType.TAXI),
    sessionActions.setGoBackToRental(false),
    sessionActions.setActiveInput(isRiderKnown ? SearchInput.Destination : SearchInput.Source),
    sessionActions.setBottomSheetStage({ stage, src: source }),
  ]) {
    dispatch(action);
  }
}
