import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useState } from 'react';
import { navigate } from '@/app/routes/navigate';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import type { BusTrackingParams } from '../../buses/tracking-params';
import { watchCompletion } from '../../live/engine/handlers/complete-journey';
import { endTrip } from './booked-trip-actions';

const goHome = () => navigate('homeTab_homeScreen');

/**
 * Ends a booked trip and leads home. A rider who is busy on another screen gets
 * there only once they come back.
 */
export function useEndTrip(params: BusTrackingParams) {
  const navigation = use(NavigationContext);
  const isInFront = useIsInFront();
  const [hasEndedBehind, setHasEndedBehind] = useState(false);
  useEffect(() => {
    if (hasEndedBehind && isInFront) goHome();
  }, [hasEndedBehind, isInFront]);

  return async () => {
    const tellFailed = watchCompletion();
    // On the trips tab, this map has given way to the whole journey by then. The rider is still there.
    const isHere = () => navigation?.isFocused() ?? true;
    const hasEnded = await endTrip(params, error => isHere() && tellFailed(error));
    if (hasEnded && isHere()) goHome();
    else if (hasEnded) setHasEndedBehind(true);
  };
}
