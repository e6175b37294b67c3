import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useState } from 'react';
import { navigate } from '@/app/routes/navigate';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { tellFailure } from '@/design/toast/tell-failure';
import { liveTexts } from '../../live/live-texts';
import type { BusTrackingParams } from '../tracking-params';
import { endTrip } from './booked-trip-actions';

const goHome = () => navigate('homeTab_homeScreen');

/** Ends a booked trip and leads home. A rider who is busy on another screen gets there only once they come back. */
export function useEndTrip(params: BusTrackingParams) {
  const navigation = use(NavigationContext);
  const isInFront = useIsInFront();
  const [hasEndedBehind, setHasEndedBehind] = useState(false);
  useEffect(() => {
    if (hasEndedBehind && isInFront) goHome();
  }, [hasEndedBehind, isInFront]);

  return async () => {
    const hasEnded = await endTrip(params);
    // Asked only now: the rider may have gone on while the backend was answering.
    const isHere = navigation?.isFocused() ?? true;
    if (hasEnded && isHere) goHome();
    else if (hasEnded) setHasEndedBehind(true);
    else if (isHere) tellFailure(liveTexts.JourneyNotCompleted, 5000);
  };
}
