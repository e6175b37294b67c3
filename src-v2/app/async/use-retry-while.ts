import { useEffect, useEffectEvent } from 'react';

const PAUSE_MS = 8000;

/** Retries from time to time what a screen can do without, and for which it shows no retry button. */
export function useRetryWhile(hasFailed: boolean, retry: () => void) {
  const tryAgain = useEffectEvent(retry);
  useEffect(() => {
    if (!hasFailed) return;
    const timer = setInterval(() => tryAgain(), PAUSE_MS);
    return () => clearInterval(timer);
  }, [hasFailed]);
}
