import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { networkInfo } from '@/platform/network/network-info';
import { useIsVisible } from '../../session/use-is-visible';
import { wasCallLostSince } from './lost-calls';
import { useNetworkInfo } from './use-network-aware';

const PAUSE_MS = 5000;
/** How long after a call was lost its failure may come on screen. */
const SHOWN_WITHIN_MS = 30_000;

/**
 * Tries again by itself what has failed for want of an answer, until one comes. The phone also calls a line connected that
 * carries nothing, so its word alone won't do. What the backend has refused waits for a press. Tells whether an answer was
 * lacking, so that nobody reads of a fault of the backend.
 */
export function useRetryUnanswered(hasFailed: boolean, retry: () => unknown): boolean {
  const [isUnanswered, setIsUnanswered] = useState(false);
  const isVisible = useIsVisible();
  const isOffline = useNetworkInfo().isConnected === false;
  const triedAt = useRef(0);
  const tryNow = useEffectEvent(() => {
    triedAt.current = Date.now();
    retry();
  });
  useEffect(() => {
    if (!hasFailed) return;
    triedAt.current = Date.now() - SHOWN_WITHIN_MS;
    setIsUnanswered(wasCallLostSince(triedAt.current));
  }, [hasFailed]);
  useEffect(() => {
    if (!hasFailed) return;
    if (isOffline) {
      return networkInfo.subscribe(() => {
        if (networkInfo.get().isConnected) tryNow();
      });
    }
    if (!isVisible) return;
    const timer = setInterval(() => {
      if (wasCallLostSince(triedAt.current)) tryNow();
    }, PAUSE_MS);
    return () => clearInterval(timer);
  }, [hasFailed, isOffline, isVisible]);
  return isUnanswered;
}
