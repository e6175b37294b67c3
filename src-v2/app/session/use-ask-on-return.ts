import { useEffect, useEffectEvent, useRef } from 'react';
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
 * Asks for what may have happened without this device: at the start, when the rider comes back to it, and when it has a
 * connection again.
 */
export function useAskOnReturn(ask: () => void, { enabled = true, isAskedAtStart = false }: Options = {}) {
  const isInUse = useAppSelector(selectAppState) === 'active';
  const isConnected = useNetworkInfo().isConnected !== false;
  const askedAt = useRef(isAskedAtStart ? Date.now() : 0);
  const askAgain = useEffectEvent(() => {
    if (!enabled || Math.abs(Date.now() - askedAt.current) < ASK_AGAIN_AFTER_MS) return;
    askedAt.current = Date.now();
    ask();
  });
  useEffect(() => {
    if (isInUse && isConnected) askAgain();
  }, [isInUse, isConnected]);
}
