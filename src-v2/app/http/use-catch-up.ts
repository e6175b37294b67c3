import { useEffect, useEffectEvent } from 'react';
import { useIsVisible } from '../session/use-is-visible';

interface PolledAnswer {
  isUninitialized: boolean;
  fulfilledTimeStamp?: number;
  refetch(): unknown;
}

/**
 * For a query that isn't polled while the rider can't see it: asks at once when
 * they come back to an old answer.
 */
export function useCatchUp(answer: PolledAnswer, pollingInterval: number) {
  const isVisible = useIsVisible();
  const catchUp = useEffectEvent(() => {
    const { isUninitialized, fulfilledTimeStamp = Date.now(), refetch } = answer;
    if (!isUninitialized && Math.abs(Date.now() - fulfilledTimeStamp) > pollingInterval) refetch();
  });
  useEffect(() => {
    if (isVisible) catchUp();
  }, [isVisible]);
}
