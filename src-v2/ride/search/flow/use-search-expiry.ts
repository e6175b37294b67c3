import { useEffect, useEffectEvent } from 'react';
import { selectRetrySearch } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useCheckForInterCity } from '../intercity/use-check-for-intercity';
import type { Trip } from '../request/ride-search-payload';
import { selectTrip } from './select-trip';

/** Searches again with the same places when the fares on screen can no longer be booked. */
export function useSearchExpiry(search: (trip: Trip) => void) {
  const isWanted = useAppSelector(selectRetrySearch);
  const trip = useAppSelector(selectTrip);
  const leavesCity = useCheckForInterCity(trip.source, trip.stops);

  const searchAgain = useEffectEvent(() => search({ ...trip, isInterCity: trip.isInterCity || leavesCity }));
  useEffect(() => {
    if (isWanted) searchAgain();
  }, [isWanted]);
}
