import { useEffect, useEffectEvent } from 'react';

const PAUSE_MS = 8000;

/** Tries again now and then for something that a screen can do without, and for which it offers no button. */
export function useRetryWhile(hasFailed: boolean, retry: () => void) {
  const tryAgain = useEffectEvent(retry);
  useEffect(() => {
    if (!hasFailed) return;
    const timer = setInterval(() => tryAgain(), PAUSE_MS);
    return () => clearInterval(timer);
  }, [hasFailed]);
}
