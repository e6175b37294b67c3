import { useEffect, useEffectEvent } from 'react';
import { selectRetrySearch } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { useCheckForInterCity } from '@/places/search/intercity/use-check-for-intercity';
import { confirmPickupAnew, isRiderElsewhere } from '@/places/search/steps/pickup-of-rider';
import type { Trip } from '../request/ride-search-payload';
import { revertWalk } from '../walk/revert-walk';
import { selectTrip } from './select-trip';

/** Searches again with the same places when the fares on screen can no longer be booked. */
export function useSearchExpiry(search: (trip: Trip) => void) {
  const isWanted = useAppSelector(selectRetrySearch);
  const trip = useAppSelector(selectTrip);
  const leavesCity = useCheckForInterCity(trip.source, trip.stops);

  const searchAgain = useEffectEvent(() => {
    // The search that starts with the screen may have cleared the flag meanwhile.
    if (!selectRetrySearch(store.getState())) return;
    // Undoes Walk & save: its pickup came with the old fares.
    revertWalk();
    if (isRiderElsewhere()) {
      dispatch(sessionActions.setRetrySearch(false));
      return confirmPickupAnew();
    }
    const own = selectTrip(store.getState());
    search({ ...own, isInterCity: own.isInterCity || leavesCity });
  });
  // A time, or public transport, that is chosen while the search is being repeated needs yet another one.
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what the rider can change meanwhile
  useEffect(() => {
    if (isWanted) searchAgain();
  }, [isWanted, trip.pickupTime, trip.doMultimodalSearch]);
}
