import { useEffect, useEffectEvent, useState } from 'react';
import { useNetworkAware } from '@/app/http/connection/use-network-aware';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { tellFailure } from '../tell-failure';
import { checkFlowStatus } from './check-flow-status';
import { resumeStoredBookings } from './resume-flow-status';

/**
 * Brings the rider back to a search or a ride that is under way: when the app starts, and whenever the session asks
 * for it. A check that failed is made again once there is a connection.
 */
export function useFlowStatusHandler() {
  const isRecalled = useAppSelector(({ session }) => session.recallFlowStatus);
  const { shouldMakeApiCalls: isOnline } = useNetworkAware();
  const [hasFailed, setHasFailed] = useState(false);

  const check = useEffectEvent(async (forceFetch: boolean) => {
    try {
      await checkFlowStatus(forceFetch);
      setHasFailed(false);
    } catch (error) {
      console.warn('No flow status:', error);
      if (!hasFailed) tellFailure('UnableToFetchLatestRideInfo', 2000);
      setHasFailed(true);
    }
  });

  useEffect(() => {
    resumeStoredBookings();
    void check(false);
  }, []);
  useEffect(() => {
    if (!isRecalled) return;
    dispatch(sessionActions.setRecallFlowStatus(false));
    void check(true);
  }, [isRecalled]);
  useEffect(() => {
    if (hasFailed && isOnline) void check(true);
  }, [hasFailed, isOnline]);
}
