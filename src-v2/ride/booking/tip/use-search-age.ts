/*
 * Tracks how far a search has come towards a given age, as a flag for rendering and as a shared
 * value for animation. Both are derived from one end time on the server's clock, so a component
 * that mounts halfway picks up a known search where it stands.
 */
import { useEffect, useState } from 'react';
import { Easing, type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { selectSearchSeed } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { searchStartOf } from '../../lifecycle/driver-search/search-start';

interface SearchAge {
  isReached: boolean;
  /** From 0 to 1. */
  way: SharedValue<number>;
  /** By the server's clock. */
  reachedAt: number;
}

/** Whether drivers have been asked for `ms`, counted from `notBefore` or later. A boost restarts it. */
export function useSearchAge(ms: number, notBefore = 0): SearchAge {
  const searchId = useAppSelector(state => selectSearchId(state));
  const seed = useAppSelector(selectSearchSeed);
  const [age, setAge] = useState({ isReached: false, reachedAt: 0 });
  const way = useSharedValue(0);
  useEffect(() => {
    // Without a seed no end is computed and no timer runs.
    if (!seed) return undefined;
    const reachedAt = Math.max(searchStartOf(searchId) ?? serverNow(), notBefore) + ms;
    // With a start at 100,000, `ms` 60,000 and no later `notBefore`, the end is 160,000. At
    // 115,000 there are 45,000 left, so `way` begins at 0.25.
    const left = Math.max(0, reachedAt - serverNow());
    setAge({ isReached: left === 0, reachedAt });
    way.set(left > 0 ? 1 - left / ms : 1);
    // The animation runs from the value set just before, so that line has to come first.
    way.set(withTiming(1, { duration: left, easing: Easing.linear }));
    const timer = setTimeout(() => setAge({ isReached: true, reachedAt }), left);
    // Otherwise the timer of an earlier run could mark a restarted search as reached.
    return () => clearTimeout(timer);
  }, [searchId, seed, ms, notBefore, way]);
  return { ...age, way };
}
