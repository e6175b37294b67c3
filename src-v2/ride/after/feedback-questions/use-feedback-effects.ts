import { useEffect, useEffectEvent, useRef } from 'react';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { dispatch } from '@/app/store/store';
import { nextDueAtMs, type VisibleQuestion } from './choose-question';
import { questionActions } from './questions-slice';
import { type FeedbackSource, REFETCH_MIN_GAP_SECONDS } from './use-feedback-source';

const ACKNOWLEDGEMENT_MS = 4000;
/** Timers don't run for longer: one that should ends at once. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

/** What a host runs once: it reads the questions again, keeps the clock, and ends the thanks in time. */
export function useFeedbackEffects({
  journeyKey,
  refetchKey,
  enabled,
  refetch,
  fetchedAtMs,
  data,
  ui,
  nowMs,
  offsetMs,
}: FeedbackSource) {
  const readAgain = () => {
    if (enabled) refetch();
  };

  const keptKey = useRef(refetchKey);
  const onRefetchKey = useEffectEvent((key?: string) => {
    if (keptKey.current && key && key !== keptKey.current) readAgain();
    keptKey.current = key;
  });
  useEffect(() => onRefetchKey(refetchKey), [refetchKey]);

  const wasReported = useRef(false);
  useAppStateChange({
    onBackground: () => {
      wasReported.current = true;
    },
    onActive: () => {
      if (wasReported.current && Date.now() - (fetchedAtMs ?? 0) > REFETCH_MIN_GAP_SECONDS * 1000)
        readAgain();
      wasReported.current = true;
    },
  });

  const nextDue = nextDueAtMs(data, ui, nowMs, offsetMs);
  useEffect(() => {
    if (nextDue === null || nextDue - Date.now() > LONGEST_TIMER_MS) return;
    const tick = () => dispatch(questionActions.feedbackClockTick(Math.max(nextDue, Date.now())));
    const timer = setTimeout(tick, Math.max(0, nextDue - Date.now()));
    return () => clearTimeout(timer);
  }, [nextDue]);

  const { acknowledgement } = ui;
  useEffect(() => {
    if (!acknowledgement) return;
    const timer = setTimeout(
      () => dispatch(questionActions.clearFeedbackAcknowledgement({ journeyKey })),
      ACKNOWLEDGEMENT_MS,
    );
    return () => clearTimeout(timer);
  }, [acknowledgement, journeyKey]);
}

/** What the slot does that draws a question: it reports it as shown, and lets it expire. */
export function useDrawnQuestionEffects(
  { journeyKey, ui, send }: FeedbackSource,
  drawn: VisibleQuestion | undefined,
) {
  const { questionId, autoDismissAfterSeconds } = drawn?.question ?? {};
  const markShown = useEffectEvent(() => {
    if (!drawn || ui.active?.question.questionId === questionId) return;
    dispatch(questionActions.markFeedbackShown({ journeyKey, active: drawn }));
    send(drawn, 'SHOWN');
  });
  useEffect(() => {
    if (questionId) markShown();
  }, [questionId]);

  const expire = useEffectEvent(() => drawn && send(drawn, 'EXPIRED'));
  // biome-ignore lint/correctness/useExhaustiveDependencies: every edit of the answer starts the countdown again
  useEffect(() => {
    if (!questionId || autoDismissAfterSeconds === undefined) return;
    const timer = setTimeout(() => expire(), autoDismissAfterSeconds * 1000);
    return () => clearTimeout(timer);
  }, [questionId, autoDismissAfterSeconds, ui.draft]);
}
