import { useEffect, useEffectEvent, useRef } from 'react';
import { wasCallLostSince, whenLineIsBack } from '../http/connection/line';
import { useNetworkInfo } from '../http/connection/use-network-aware';
import { useAppSelector } from '../store/hooks';
import { selectAppState } from './session-selectors';

/** The app may be opened and left again every few seconds. */
const ASK_AGAIN_AFTER_MS = 15_000;

interface Options {
  /** Whether there is anything to ask now. */
  enabled?: boolean;
  /** The app asks at its start already. */
  isAskedAtStart?: boolean;
}

/**
 * Asks for what may have happened without this device: at the start, when the rider comes back to
 * it, and when the phone has a connection again. `ask` gives a promise, so that it is asked
 * again, too, if its call got lost.
 */
export function useAskOnReturn(ask: () => unknown, { enabled = true, isAskedAtStart = false }: Options = {}) {
  const isInUse = useAppSelector(selectAppState) === 'active';
  const isConnected = useNetworkInfo().isConnected !== false;
  const askedAt = useRef(isAskedAtStart ? Date.now() : 0);
  const wasLost = useRef(false);
  const askNow = useEffectEvent(async () => {
    // Also where there is nothing to ask any more: it would go on trying the line in another one's place.
    wasLost.current = false;
    if (!enabled) return;
    askedAt.current = Date.now();
    const start = performance.now();
    await ask();
    wasLost.current = wasCallLostSince(start);
  });
  useEffect(() => {
    if (isInUse && isConnected && Math.abs(Date.now() - askedAt.current) >= ASK_AGAIN_AFTER_MS) void askNow();
  }, [isInUse, isConnected]);
  useEffect(() => whenLineIsBack({ ask: () => askNow(), isOwed: () => wasLost.current }), []);
}
