/*
 * Works out how far a search has come and lets a bar run from there to 100 in three timed steps.
 * The starting point is computed from the server's clock and the kept start of the search, so a
 * remount doesn't begin at zero. The effect also stores the escalated time that comes out of the
 * same computation. A new search, seed or batch window replaces the running animation with a fresh
 * one.
 */
import { useEffect } from 'react';
import { type SharedValue, useSharedValue, withSequence, withTiming } from 'react-native-reanimated';
import { selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectLookingForRides } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { computeSearchProgress, SPLIT_PERCENT } from '../../lifecycle/driver-search/search-progress';
import { searchStartOf } from '../../lifecycle/driver-search/search-start';
import { searchActions } from '../../search/record/search-slice';

/**
 * Moves the bar in step with how drivers are asked. It goes on where the search stands, also after a restart.
 */
export function useSearchProgress(): SharedValue<number> {
  const bar = useSharedValue(0);
  const searchId = useAppSelector(state => selectSearchId(state));
  const { batchConfig, seed } = useAppSelector(selectLookingForRides);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a search that is asked for anew has a new seed
  useEffect(() => {
    const progress = computeSearchProgress({ batchConfig, now: serverNow(), start: searchStartOf(searchId) });
    const { completedProgress, firstPhaseDuration, secondPhaseDuration, thirdPhaseDuration } = progress;
    dispatch(searchActions.setEscalatedTime({ id: searchId, payload: progress.escalatedTimeSeconds }));
    // The bar jumps to where the search stands before it is animated, and a negative progress
    // counts as 0.
    bar.set(Math.max(0, completedProgress));
    // A phase that is over has a duration of 0 and aims at the present progress instead of its own
    // end. With 50 completed and no first phase left, the first step stays at 50, where
    // `SPLIT_PERCENT` could pull the bar to another place.
    const goTo = (points: number, duration: number) =>
      withTiming(duration === 0 ? completedProgress : points, { duration });
    bar.set(
      withSequence(
        goTo(SPLIT_PERCENT, firstPhaseDuration),
        goTo(2 * SPLIT_PERCENT, secondPhaseDuration),
        withTiming(100, { duration: thirdPhaseDuration }),
      ),
    );
  }, [bar, searchId, batchConfig?.batchingStartedAt, batchConfig?.batchingExpireAt, seed]);
  return bar;
}
