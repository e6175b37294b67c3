import { useEffect, useEffectEvent, useState } from 'react';

/** For what a rider sees once for each booking. False after the time given, or as soon as it was told to be seen. */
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
