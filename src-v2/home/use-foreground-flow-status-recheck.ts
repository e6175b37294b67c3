import { useEffect, useRef } from 'react';
import type { FlowStatus } from '@/api/entities/rides/flow-status';
import { logger } from '@/app/log/logger';
import { sessionActions } from '@/app/session/session-slice';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { dispatch } from '@/app/store/store';
import { askFlowStatus } from '@/ride/booking/flow-status/check-flow-status';

const FOREGROUND_RECHECK_THROTTLE_MS = 15_000;

/** Whether a driver has been found, or is about to be. */
const isDriverAssignmentSignal = (flow: FlowStatus): boolean =>
  flow.status === 'WAITING_FOR_DRIVER_ASSIGNMENT' ||
  (flow.status === 'ACTIVE_BOOKINGS' && !!flow.list && flow.list.length > 0);

/** Looks, when the app comes to the front, whether a driver was found meanwhile: that message may have been lost. */
export function useForegroundFlowStatusRecheck({ enabled }: { enabled: boolean }) {
  const check = useRef({
    isInFront: true,
    isRunning: false,
    isWanted: enabled,
    at: Number.NEGATIVE_INFINITY,
  });
  useEffect(() => {
    check.current.isWanted = enabled;
  }, [enabled]);

  const recheck = async () => {
    const { current } = check;
    current.isInFront = true;
    const isTooSoon = Date.now() - current.at < FOREGROUND_RECHECK_THROTTLE_MS;
    if (!enabled || current.isRunning || isTooSoon) return;
    Object.assign(current, { isRunning: true, at: Date.now() });
    try {
      const flow = await askFlowStatus();
      if (!current.isInFront || !current.isWanted || !isDriverAssignmentSignal(flow)) return;
      logger.logInfo('Driver assignment found by foreground recheck', 'FlowStatusRecheck');
      dispatch(sessionActions.setRecallFlowStatus(true));
    } catch {
      // The next return to the app asks again.
    } finally {
      current.isRunning = false;
    }
  };
  useAppStateChange({
    onActive: () => void recheck(),
    onBackground: () => {
      check.current.isInFront = false;
    },
  });
}
