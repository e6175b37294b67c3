import { useEffect, useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { selectRideDetailsWithId } from '@/booking/ride-selectors';
import { useRide } from '@/booking/use-ride';
import { keepAtHand } from '@/design/at-hand/AtHand';
import { useTranslate } from '@/i18n/translate';
import { useDriverPhotoUri } from '../../../driver/use-driver-photo-uri';
import { callTexts } from '../call-texts';
import { selectCallOptions } from '../use-driver-call';
import { changeCall, selectHasCall, selectVoiceCall } from './call-slice';
import { IncomingCallModal } from './IncomingCallModal';
import { registerForCalls } from './ride-calls';
import { twilioVoiceService } from './voice-service';

keepAtHand({
  id: 'call',
  icon: 'phone',
  textKey: ({ voiceCall }) => (voiceCall.hasIncomingCall ? callTexts.IncomingCall : callTexts.ReturnToCall),
  tone: 'success',
  isOutOfReach: ({ voiceCall }) => voiceCall.isMinimised && voiceCall.callState !== 'disconnected',
  open: () => changeCall({ isMinimised: false }),
});

/**
 * Lets the driver of the ride in front ring this device, and shows the call that rings or
 * runs, whatever the rider looks at.
 */
export function RideCalls({ front }: { front: string | null }) {
  const t = useTranslate();
  const hasCall = useAppSelector(selectHasCall);
  // A call goes on when another ride comes to the front.
  const [bookingId, setBookingId] = useState(front);
  if (bookingId !== front && !hasCall) setBookingId(front);

  const { ride } = useRide(bookingId);
  const driverName = ride?.driverName;
  const autoRegister = useAppSelector(state => selectCallOptions(state).includes('IN_APP'));
  const runningRideId = ride?.status === 'NEW' || ride?.status === 'INPROGRESS' ? ride.id : undefined;
  useEffect(
    () => (autoRegister && runningRideId ? registerForCalls(runningRideId, driverName) : undefined),
    [autoRegister, runningRideId, driverName],
  );

  // The call screen goes with this component, and the rider couldn't hang up without it.
  useEffect(() => () => void twilioVoiceService.hangup(), []);

  // The driver of a ride for later can be called while no ride, or another one, is in front.
  const called =
    useAppSelector(state => selectRideDetailsWithId(state, selectVoiceCall(state).rideId)) ?? ride;
  const photoUri = useDriverPhotoUri(called?.driverImage);
  return <IncomingCallModal caller={{ name: called?.driverName ?? t('Driver'), photoUri }} />;
}
