import { useEffect, useState } from 'react';
import { Easing, type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { selectSearchSeed } from '../driver-search/looking-for-rides-slice';
import { searchStartOf } from '../driver-search/search-start';

/** Whether drivers have been asked for so long, and the way there from 0 to 1. A new tip begins the search anew. */
export function useSearchAge(ms: number): { isReached: boolean; way: SharedValue<number> } {
  const searchId = useAppSelector(state => selectSearchId(state));
  const seed = useAppSelector(selectSearchSeed);
  const [olderSeed, setOlderSeed] = useState<typeof seed>();
  const way = useSharedValue(0);
  useEffect(() => {
    const waited = serverNow() - (searchStartOf(searchId) ?? serverNow());
    const left = Math.max(0, ms - waited);
    way.set(1 - left / ms);
    way.set(withTiming(1, { duration: left, easing: Easing.linear }));
    const timer = setTimeout(() => setOlderSeed(seed), left);
    return () => clearTimeout(timer);
  }, [searchId, seed, ms, way]);
  return { isReached: seed !== null && olderSeed === seed, way };
}
