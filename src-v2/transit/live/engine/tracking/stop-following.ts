import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectNextLiveJourneyId } from './live-journey-slice';
import { saveLocationHistory } from './location-history';

/** Follows a journey no more. Another one that is under way takes its place. */
export function stopFollowing(journeyId: string) {
  const state = store.getState();
  if (state.session.liveJourneyId !== journeyId) return;
  dispatch(sessionActions.setLiveJourneyId(selectNextLiveJourneyId(state, journeyId)));
  saveLocationHistory([]);
}
