import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { quietly } from '@/app/async/quietly';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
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
  const [failures, setFailures] = useState(0);
  /** Without a connection, the first check that gets through comes long after the start. */
  const isFirstAnswer = useRef(true);

  const check = useEffectEvent(async (forceFetch: boolean) => {
    try {
      await checkFlowStatus(forceFetch);
      setFailures(0);
      if (isFirstAnswer.current) void quietly('No look for a paid deposit:', showPaidRide);
      isFirstAnswer.current = false;
    } catch (error) {
      logger.warn('No flow status:', error);
      // Where rides are booked, a failed booking has shown its own message. "We'll
      // try again" would promise a ride.
      const { bottomSheetStage: stage } = store.getState().session;
      const isBooking = forceFetch && (bookingStages.includes(stage) || isSearchOver(stage));
      if (failures === 0 && !isBooking) tellFailure('UnableToFetchLatestRideInfo', 2000);
      setFailures(count => count + 1);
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
  useRetryUnanswered(failures > 0, () => check(true));
  useEffect(() => {
    if (failures === 0) return undefined;
    const wait = Math.min((failures - 1) * RETRY_STEP_MS, LONGEST_RETRY_MS);
    const timer = setTimeout(() => void check(true), wait);
    return () => clearTimeout(timer);
  }, [failures]);
}
