import { useEffect, useSyncExternalStore } from 'react';
import { useOverTime } from '@/app/time/use-over-time';
import { isForLater, journeyLookedAt } from '../followed-journey';
import { useJourneyActions } from './journey-actions';
import { trackerOf } from './tracking/journey-tracker';

/** The legs of a journey as the engine sees them. From the first look on, the journey is tracked. */
function useJourneyTrackingData(journeyId: string) {
  const { subscribe, getLegs, positionOverride } = trackerOf(journeyId);
  const data = useSyncExternalStore(subscribe, getLegs);
  const isTracked = useOverTime(state => !isForLater(state, journeyId));
  useEffect(() => {
    if (isTracked) journeyLookedAt(journeyId);
  }, [journeyId, isTracked]);
  return { data, isLoading: data.length === 0, positionOverride };
}

export const useJourney = (journeyId: string) => ({
  ...useJourneyTrackingData(journeyId),
  actions: useJourneyActions(journeyId),
});

/** Changes with every fix, so only what draws the rider should ask. */
export function useRiderFix(journeyId: string) {
  const { subscribe, getRiderLocation } = trackerOf(journeyId);
  return useSyncExternalStore(subscribe, getRiderLocation);
}
