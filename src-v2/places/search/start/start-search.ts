import type { PlainScreenName } from '@/app/routes/screen-params';
import type { LocationObject } from '@/app/session/places';
import { BottomSheetStage, type SearchType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { openSlotOf } from '../inputs/use-search-inputs';
import { leavePickupOnceFound } from '../steps/ask-for-pickup';
import { openConfirmPickup } from '../steps/next-stage';
import { hasOnlyDropGates } from '../steps/stage-after-search';
import { markNewSearch } from './newest-search';
import { searchOrigin } from './search-origin';

interface SearchStart {
  stage?: BottomSheetStage;
  /** Who starts it: the stage change is known under this name. */
  source: string;
  /** The fare product that is searched for; none for an ordinary ride. */
  product?: string | null;
  searchType?: SearchType;
  /** The tab to come back to, other than the home tab. */
  originTab?: PlainScreenName;
}

/** Begins a new search with empty inputs, which nothing else resets. */
export function startSearch({ stage = BottomSheetStage.Search, source, originTab, ...wanted }: SearchStart) {
  markNewSearch();
  searchOrigin.tab = originTab;
  dispatch(sessionActions.searchStarted({ stage, src: source, ...wanted }));
  if (stage === BottomSheetStage.Search && openSlotOf(store.getState()) === 'source') leavePickupOnceFound();
}

/** Begins a search for a ride to a place that was chosen elsewhere, and goes on to the pickup. */
export function startRideTo(place: LocationObject, source: string) {
  startSearch({ stage: BottomSheetStage.Home, source });
  dispatch(sessionActions.updateSelectedSearchedStop(place));
  dispatch(sessionActions.setIsPickup(!hasOnlyDropGates(place)));
  openConfirmPickup(source);
}

const METRES_AN_HOUR = 10_000;

/** Prepares a rental from the pickup, which needs no destination. */
export function startRental(hours: number, source: string) {
  if (!store.getState().session.searchedSource) return;
  startSearch({ stage: BottomSheetStage.Home, source, product: 'RENTAL' });
  const seconds = hours * 3600;
  dispatch(sessionActions.setRentalPackage({ duration: seconds, distance: hours * METRES_AN_HOUR }));
  dispatch(sessionActions.setIsPickup(true));
  openConfirmPickup(source);
}
