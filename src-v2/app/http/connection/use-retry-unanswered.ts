import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useIsVisible } from '../../session/use-is-visible';
import { wasCallLostSince, whenLineIsBack } from './line';

/** How long after a call was lost its failure may come on screen. */
const SHOWN_WITHIN_MS = 30_000;

/**
 * Tries again by itself what has failed for want of an answer, until one comes. What the backend has refused
 * waits for a press. Tells whether an answer was lacking, so that nobody reads of a fault of the backend.
 */
export function useRetryUnanswered(hasFailed: boolean, retry: () => unknown): boolean {
  const [isUnanswered, setIsUnanswered] = useState(false);
  const isVisible = useIsVisible();
  const triedAt = useRef(0);
  const tryNow = useEffectEvent(() => {
    triedAt.current = performance.now();
    return retry();
  });
  useEffect(() => {
    if (!hasFailed) return;
    triedAt.current = performance.now() - SHOWN_WITHIN_MS;
    setIsUnanswered(wasCallLostSince(triedAt.current));
  }, [hasFailed]);
  useEffect(() => {
    if (!hasFailed || !isVisible) return;
    return whenLineIsBack({ ask: () => tryNow(), isOwed: () => wasCallLostSince(triedAt.current) });
  }, [hasFailed, isVisible]);
  return isUnanswered;
}
