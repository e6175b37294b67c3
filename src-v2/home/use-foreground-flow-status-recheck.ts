import { useEffect, useRef } from 'react';
import type { FlowStatus } from '@/api/entities/rides/flow-status';
import { logger } from '@/app/log/logger';
import { selectAppState } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAskOnReturn } from '@/app/session/use-ask-on-return';
import { dispatch, store } from '@/app/store/store';
import { askFlowStatus } from '@/ride/lifecycle/flow-status/check-flow-status';

/** Whether a driver has been found, or is about to be. */
const isDriverAssignmentSignal = (flow: FlowStatus): boolean =>
  flow.status === 'WAITING_FOR_DRIVER_ASSIGNMENT' ||
  (flow.status === 'ACTIVE_BOOKINGS' && !!flow.list && flow.list.length > 0);

/**
 * Looks, when the app comes to the front, whether a driver was found meanwhile:
 * that message may have been lost.
 */
export function useForegroundFlowStatusRecheck({ enabled }: { enabled: boolean }) {
  const check = useRef({ isRunning: false, isWanted: enabled });
  useEffect(() => {
    check.current.isWanted = enabled;
  }, [enabled]);

  const recheck = async () => {
    const { current } = check;
    if (current.isRunning) return;
    current.isRunning = true;
    try {
      const flow = await askFlowStatus();
      const isInFront = selectAppState(store.getState()) === 'active';
      if (!isInFront || !current.isWanted || !isDriverAssignmentSignal(flow)) return;
      logger.logInfo('Driver assignment found by foreground recheck', 'FlowStatusRecheck');
      dispatch(sessionActions.setRecallFlowStatus(true));
    } finally {
      current.isRunning = false;
    }
  };
  useAskOnReturn(recheck, { enabled });
}
