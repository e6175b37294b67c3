import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { isNetworkError } from '@/app/http/api-error';
import { restAfterLoss } from '@/app/http/connection/line';
import { logger } from '@/app/log/logger';
import { isSearchOver } from '@/app/session/driver-search';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { showPaidRide } from '../deposit/take-up-deposit';
import { checkFlowStatus } from './check-flow-status';

/** Each further check of a backend in trouble waits this much longer, up to half a minute. */
const RETRY_STEP_MS = 5000;
const LONGEST_RETRY_MS = 30_000;

const bookingStages: readonly BottomSheetStage[] = [
  BottomSheetStage.ChooseRide,
  BottomSheetStage.ChooseTripMode,
];

/**
 * Brings the rider back to a search or a ride that is under way: when the app starts, and
 * whenever the session asks for it. A check that failed is made again: at once when calls get
 * through again, else after a while.
 */
export function useFlowStatusHandler() {
  const isRecalled = useAppSelector(({ session }) => session.recallFlowStatus);
  const [failure, setFailure] = useState<{ times: number; error: unknown }>();
  /** Without a connection, the first check that gets through comes long after the start. */
  const isFirstAnswer = useRef(true);

  const check = useEffectEvent(async (forceFetch: boolean) => {
    try {
      await checkFlowStatus(forceFetch);
      setFailure(undefined);
      if (isFirstAnswer.current) void quietly('No look for a paid deposit:', showPaidRide);
      isFirstAnswer.current = false;
    } catch (error) {
      logger.warn('No flow status:', error);
      // Where rides are booked, a failed booking has shown its own message. "We'll
      // try again" would promise a ride.
      const { bottomSheetStage: stage } = store.getState().session;
      const isBooking = forceFetch && (bookingStages.includes(stage) || isSearchOver(stage));
      if (!failure && !isBooking) tellFailure('UnableToFetchLatestRideInfo', 2000);
      setFailure(last => ({ times: (last?.times ?? 0) + 1, error }));
    }
  });

  useEffect(() => {
    void check(false);
  }, []);
  useEffect(() => {
    if (!isRecalled) return;
    dispatch(sessionActions.setRecallFlowStatus(false));
    void check(true);
  }, [isRecalled]);
  useEffect(() => {
    if (!failure) return undefined;
    let isWanted = true;
    const { times, error } = failure;
    const rested = isNetworkError(error)
      ? restAfterLoss(error, () => isWanted)
      : wait(Math.min((times - 1) * RETRY_STEP_MS, LONGEST_RETRY_MS));
    void rested.then(() => (isWanted ? check(true) : undefined));
    return () => {
      isWanted = false;
    };
  }, [failure]);
}
