import { useEffect, useEffectEvent, useRef } from 'react';
import { useNetworkInfo } from '../http/connection/use-network-aware';
import { useIsVisible } from '../session/use-is-visible';
import { quietly } from './quietly';

/** Without a connection every call fails at once, so polls are at least this far apart. */
const OFFLINE_INTERVAL_MS = 10_000;

type Outcome<Answer> = { answer: Answer } | { error: unknown };

interface Polling<Params, Answer> {
  /** Sends the call; its promise fails when the call does. */
  callApiFn: (params: Params) => Promise<Answer>;
  params: Params;
  /** Milliseconds from one answer to the next call. */
  pollingInterval: number;
  /** The interval while the screen or the app is out of sight. Without it, polling pauses meanwhile. */
  unseenInterval?: number;
  /** Asked before each call: false leaves this one out. */
  conditionToCall?: () => boolean;
  postApiCall: (answer: Answer) => Promise<void> | void;
  postApiCallError?: (error: unknown) => Promise<void> | void;
  /** When one of them changes, a call is made at once. Their number stays the same. */
  forceRefetchDeps?: readonly unknown[];
  enable: boolean;
}

/**
 * Repeats a call while it is enabled, first at once. It rests behind another screen or app, and begins anew when the
 * rider is back. Calls never overlap, and an answer that comes after polling was switched off or started anew is dropped.
 */
export function usePolling<Params, Answer>({
  callApiFn,
  params,
  pollingInterval,
  unseenInterval,
  conditionToCall,
  postApiCall,
  postApiCallError,
  forceRefetchDeps = [],
  enable,
}: Polling<Params, Answer>) {
  const running = useRef<Promise<void>>(undefined);
  const isVisible = useIsVisible();
  const { isConnected } = useNetworkInfo();
  const wantedMs = isVisible ? pollingInterval : unseenInterval;
  const pauseMs = wantedMs && isConnected === false ? Math.max(wantedMs, OFFLINE_INTERVAL_MS) : wantedMs;

  const call = useEffectEvent(async (isWanted: () => boolean) => {
    if (conditionToCall?.() === false) return;
    let outcome: Outcome<Answer>;
    try {
      outcome = { answer: await callApiFn(params) };
    } catch (error) {
      outcome = { error };
    }
    if (isWanted()) await quietly('A poll could not use its answer:', () => takeOutcome(outcome));
  });
  const takeOutcome = useEffectEvent((outcome: Outcome<Answer>) =>
    'answer' in outcome ? postApiCall(outcome.answer) : postApiCallError?.(outcome.error),
  );

  useEffect(() => {
    if (!enable || pauseMs === undefined) return;
    let isOn = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const poll = async () => {
      await running.current;
      if (!isOn) return;
      running.current = call(() => isOn);
      await running.current;
      if (isOn) timer = setTimeout(poll, pauseMs);
    };
    void poll();
    return () => {
      isOn = false;
      clearTimeout(timer);
    };
  }, [enable, pauseMs, ...forceRefetchDeps]);
}
