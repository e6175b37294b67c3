import { selectToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { openSlot } from '@/places/search/use-search-inputs';

/** Takes the rider back to place search for one end of the trip. The fares found so far are for another trip then. */
export function changePlace(end: 'source' | 'destination') {
  const state = store.getState();
  const isSource = end === 'source';
  if (!isSource) dispatch(sessionActions.setSourceSetUsingPin(false));
  dispatch(userActions.setSearchId({ id: selectToken(state), payload: null }));
  openSlot(isSource ? 'source' : Math.max(0, state.session.searchedStops.length - 1));
  const src = isSource ? 'chseRdOnClickSource' : 'chseRdOnClickDestination';
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.Search, src }));
}
