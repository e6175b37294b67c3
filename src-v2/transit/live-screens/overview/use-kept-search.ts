import { useEffect, useRef } from 'react';
import { changeRider } from '@/app/rider/change-rider';
import { selectSearchId } from '@/app/rider/user-selectors';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';

function keepSearch(shownSearchId: string) {
  const state = store.getState();
  const { searchedSource, pickupFollowsRider, searchedStops } = state.session;
  const searchId = selectSearchId(state);
  return () => {
    // The rider has begun another search since, or a driver was being looked for, whose search has stayed.
    if (selectSearchId(store.getState()) !== shownSearchId) return;
    changeRider.setSearchId(searchId);
    dispatch(sessionActions.setSearchedSource(searchedSource, pickupFollowsRider));
    dispatch(sessionActions.reorderAllSearchedStops(searchedStops));
  };
}

/**
 * Keeps the rider's search while they look at another journey,
 * and restores it if they come back without having begun a search of their own.
 */
export function useKeptSearch(journeyId: string) {
  const isInFront = useIsInFront();
  const kept = useRef<{ journeyId: string; restore(): void }>(undefined);
  useEffect(() => {
    if (!isInFront) return;
    if (kept.current?.journeyId === journeyId) kept.current.restore();
    kept.current = undefined;
  }, [isInFront, journeyId]);
  return (shownSearchId: string) => {
    kept.current = { journeyId, restore: keepSearch(shownSearchId) };
  };
}
