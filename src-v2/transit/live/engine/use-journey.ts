import { useEffect, useSyncExternalStore } from 'react';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useOverTime } from '@/app/time/use-over-time';
import { isForLater, journeyLookedAt } from '../followed-journey';
import { useJourneyActions } from './journey-actions';
import { trackerOf } from './tracking/journey-tracker';

/**
 * Tracks a journey from the first look at it on, whichever screen shows its steps.
 * Behind another one nobody sees them.
 */
export function useLookAtJourney(journeyId: string) {
  const isSeen = useIsVisible();
  const isTracked = useOverTime(state => !isForLater(state, journeyId)) && isSeen;
  useEffect(() => {
    if (isTracked) journeyLookedAt(journeyId);
  }, [journeyId, isTracked]);
}

/** The legs of a journey as the engine sees them. */
function useJourneyTrackingData(journeyId: string) {
  const { subscribe, getLegs, positionOverride } = trackerOf(journeyId);
  const data = useSyncExternalStore(subscribe, getLegs);
  useLookAtJourney(journeyId);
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
