import { useEffect, useSyncExternalStore } from 'react';
import { dispatch } from '@/app/store/store';
import { useJourneyActions } from './journey-actions';
import { trackerOf } from './tracking/journey-tracker';
import { liveJourneyActions } from './tracking/live-journey-slice';

/** The legs of a journey as the engine sees them. From the first look on, the journey is followed. */
function useJourneyTrackingData(journeyId: string) {
  const { subscribe, getLegs, positionOverride } = trackerOf(journeyId);
  const data = useSyncExternalStore(subscribe, getLegs);
  useEffect(
    () => void dispatch(liveJourneyActions.setIsFollowed({ id: journeyId, payload: true })),
    [journeyId],
  );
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
