import { useEffect, useEffectEvent, useState } from 'react';

/** For what a rider sees once for each booking. Turns false after `duration`, or when `wasShown` is true. */
export function useShownOnce(wasShown: boolean, duration: number, markShown: () => void): boolean {
  const [isDue] = useState(!wasShown);
  const finish = useEffectEvent(markShown);
  useEffect(() => {
    if (!isDue) return undefined;
    const timer = setTimeout(() => finish(), duration);
    return () => clearTimeout(timer);
  }, [isDue, duration]);
  return isDue && !wasShown;
}
