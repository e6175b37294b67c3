import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useState } from 'react';
import { navigate } from '@/app/routes/navigate';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { tellFailure } from '@/design/toast/tell-failure';
import type { BusTrackingParams } from '../../buses/tracking-params';
import { liveTexts } from '../../live/live-texts';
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
    const hasEnded = await endTrip(params);
    // On the trips tab, this map has given way to the whole journey by now. The rider is still there.
    const isHere = navigation?.isFocused() ?? true;
    if (hasEnded && isHere) goHome();
    else if (hasEnded) setHasEndedBehind(true);
    else if (isHere) tellFailure(liveTexts.JourneyNotCompleted, 5000);
  };
}
