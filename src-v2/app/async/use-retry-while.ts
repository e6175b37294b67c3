import { useEffect, useEffectEvent } from 'react';
import { lineBackOrMs } from '../http/connection/line';

const PAUSE_MS = 8000;

/** Retries from time to time what a screen can do without, and for which it shows no retry button. */
export function useRetryWhile(hasFailed: boolean, retry: () => void) {
  const tryAgain = useEffectEvent(retry);
  useEffect(() => {
    if (!hasFailed) return;
    let isWanted = true;
    const goOn = async () => {
      await lineBackOrMs(PAUSE_MS);
      if (!isWanted) return;
      tryAgain();
      void goOn();
    };
    void goOn();
    return () => {
      isWanted = false;
    };
  }, [hasFailed]);
}
