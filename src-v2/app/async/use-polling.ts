import { useEffect, useEffectEvent, useRef } from 'react';
import { isNetworkError } from '../http/api-error';
import { isLineCut, restAfterLoss } from '../http/connection/line';
import { useIsVisible } from '../session/use-is-visible';
import { quietly } from './quietly';

type Outcome<Answer> = { answer: Answer } | { error: unknown };

interface Polling<Params, Answer> {
  /** Sends the call; its promise fails when the call does. */
  callApiFn: (params: Params) => Promise<Answer>;
  params: Params;
  /** Milliseconds from one answer to the next call. */
  pollingInterval: number;
  /** The interval while the screen or the app is out of sight. Without it, polling pauses meanwhile. */
  unseenInterval?: number;
  /**
   * Keeps its interval while its calls get lost, and so finds out first that the line
   * is back. Others rest meanwhile.
   */
  triesLine?: boolean;
  /** Asked before each call: false leaves this one out. */
  conditionToCall?: () => boolean;
  postApiCall: (answer: Answer) => Promise<void> | void;
  postApiCallError?: (error: unknown) => Promise<void> | void;
  /** When one of them changes, a call is made at once. Their number stays the same. */
  forceRefetchDeps?: readonly unknown[];
  enable: boolean;
}

/**
 * Repeats a call while it is enabled, first at once. It rests behind another screen or app, and begins
 * anew when the rider is back. Calls never overlap, and an answer that comes after polling was switched
 * off or started anew is dropped.
 */
export function usePolling<Params, Answer>({
  callApiFn,
  params,
  pollingInterval,
  unseenInterval,
  triesLine = false,
  conditionToCall,
  postApiCall,
  postApiCallError,
  forceRefetchDeps = [],
  enable,
}: Polling<Params, Answer>) {
  const running = useRef<Promise<unknown>>(undefined);
  const isVisible = useIsVisible();
  const pauseMs = isVisible ? pollingInterval : unseenInterval;
  const waitsForLine = isVisible && !triesLine;

  /** Gives the error if the call got lost. */
  const call = useEffectEvent(async (isWanted: () => boolean) => {
    if (conditionToCall?.() === false) return undefined;
    let outcome: Outcome<Answer>;
    try {
      outcome = { answer: await callApiFn(params) };
    } catch (error) {
      outcome = { error };
    }
    if (isWanted()) await quietly('A poll could not use its answer:', () => takeOutcome(outcome));
    return 'error' in outcome && isNetworkError(outcome.error) ? outcome.error : undefined;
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
      const loss = await running.current;
      if (!isOn) return;
      // One that gets lost while others get through keeps its interval.
      if (loss && waitsForLine && isLineCut()) void restAfterLoss(loss, () => isOn).then(poll);
      else timer = setTimeout(poll, pauseMs);
    };
    void poll();
    return () => {
      isOn = false;
      clearTimeout(timer);
    };
  }, [enable, pauseMs, waitsForLine, ...forceRefetchDeps]);
}
