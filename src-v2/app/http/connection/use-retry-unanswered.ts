import { useEffect, useEffectEvent, useRef } from 'react';
import { quietly } from '../../async/quietly';
import { useIsVisible } from '../../session/use-is-visible';
import { isNetworkError } from '../api-error';
import { restAfterLoss } from './line';

/**
 * Tries again by itself what has failed for want of an answer, until one comes: after a rest, and at once when
 * the rider comes back to the screen. What the backend has refused waits for a press. `error` is that of the
 * last call, and absent once it has succeeded. Tells whether an answer was lacking, so that nobody reads of a
 * fault of the backend.
 */
export function useRetryUnanswered(error: unknown, retry: () => unknown): boolean {
  const isUnanswered = isNetworkError(error);
  const isVisible = useIsVisible();
  const wasVisible = useRef(true);
  const tryNow = useEffectEvent(retry);
  useEffect(() => {
    const isBack = isVisible && !wasVisible.current;
    wasVisible.current = isVisible;
    if (!isNetworkError(error) || !isVisible) return;
    let isWanted = true;
    const tryAgain = async () => {
      if (!isBack) await restAfterLoss(error, () => isWanted);
      if (isWanted) await quietly('[Line] A call could not be made again:', tryNow);
    };
    void tryAgain();
    return () => {
      isWanted = false;
    };
  }, [error, isVisible]);
  return isUnanswered;
}
