import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { latestRun } from '../async/latest-only';
import { quietly } from '../async/quietly';
import { spread, untilThrough } from '../http/connection/line';
import { useNetworkInfo } from '../http/connection/use-network-aware';
import { useAppSelector } from '../store/hooks';
import { selectAppState } from './session-selectors';

/** The app may be opened and left again every few seconds. */
const ASK_AGAIN_AFTER_MS = 15_000;
/** A phone that is woken, or an app that opens, may be told only after this time that it is connected. */
const WAKES_WITHIN_MS = 3000;

interface Options {
  /** Whether there is anything to ask now. */
  enabled?: boolean;
  /** The app asks at its start already. */
  isAskedAtStart?: boolean;
}

/**
 * Asks for what may have happened without this device: at the start, when the rider comes back to
 * it, and when the phone has a connection again. `ask` fails as its call does, so that it is
 * asked again if that got lost.
 */
export function useAskOnReturn(
  ask: () => Promise<unknown>,
  { enabled = true, isAskedAtStart = false }: Options = {},
) {
  const isInUse = useAppSelector(selectAppState) === 'active';
  const isConnected = useNetworkInfo().isConnected !== false;
  /** Since when the app has been in use without a connection. */
  const cutAt = useRef<number>(undefined);
  const askedAt = useRef(isAskedAtStart ? Date.now() : 0);
  const [begin] = useState(latestRun);
  const isEnabled = useEffectEvent(() => enabled);
  const askOnce = useEffectEvent(() => {
    askedAt.current = Date.now();
    return ask();
  });
  useEffect(() => {
    const now = performance.now();
    const wasCut = now - (cutAt.current ?? now) > WAKES_WITHIN_MS;
    cutAt.current = isInUse && !isConnected ? now : undefined;
    if (!isInUse || !isConnected || !isEnabled()) return;
    if (Math.abs(Date.now() - askedAt.current) < ASK_AGAIN_AFTER_MS) return;
    const isLatest = begin();
    const isWanted = () => isLatest() && isEnabled();
    void quietly('What may have happened elsewhere is unknown:', async () => {
      if (wasCut) await spread();
      if (isWanted()) await untilThrough(() => askOnce(), isWanted);
    });
  }, [isInUse, isConnected, begin]);
  useEffect(() => () => void begin(), [begin]);
}
