import { useEffect, useEffectEvent, useRef } from 'react';
import { useNetworkInfo } from '../http/connection/use-network-aware';
import { useAppSelector } from '../store/hooks';
import { selectAppState } from './session-selectors';

/** The app may be opened and left again every few seconds. */
const ASK_AGAIN_AFTER_MS = 15_000;

/** Asks for what the rider may have done on another device: at the start, and when they come back to this one. */
export function useAskOnReturn(ask: () => void) {
  const isInUse = useAppSelector(selectAppState) === 'active';
  const isConnected = useNetworkInfo().isConnected !== false;
  const askedAt = useRef(0);
  const askAgain = useEffectEvent(() => {
    if (Date.now() - askedAt.current < ASK_AGAIN_AFTER_MS) return;
    askedAt.current = Date.now();
    ask();
  });
  useEffect(() => {
    if (isInUse && isConnected) askAgain();
  }, [isInUse, isConnected]);
}
