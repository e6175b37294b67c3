import { useEffect } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { useTranslate } from '@/i18n/translate';
import { useDriverPhotoUri } from '../../driver/use-driver-photo-uri';
import { selectCallOptions } from '../use-driver-call';
import { IncomingCallModal } from './IncomingCallModal';
import { registerForCalls } from './ride-calls';

/** Lets the driver of a ride ring this device, and shows the call that rings or runs, whatever the rider looks at. */
export function RideCalls({ bookingId }: { bookingId: string }) {
  const t = useTranslate();
  const { ride } = useRide(bookingId);
  const photoUri = useDriverPhotoUri(ride?.driverImage);
  const driverName = ride?.driverName;
  const autoRegister = useAppSelector(state => selectCallOptions(state).includes('IN_APP'));
  const runningRideId = ride?.status === 'NEW' || ride?.status === 'INPROGRESS' ? ride.id : undefined;
  useEffect(
    () => (autoRegister && runningRideId ? registerForCalls(runningRideId, driverName) : undefined),
    [autoRegister, runningRideId, driverName],
  );
  return <IncomingCallModal caller={{ name: driverName ?? t('Driver'), photoUri }} />;
}
