import { useRoute } from '@react-navigation/native';
import { useAppSelector } from '@/app/store/hooks';
import { EmptyTrips } from './EmptyTrips';
import { selectRunningBookingId } from './running-ride';
import { RideScreen } from './screen/RideScreen';

/** The first screen of the trips tab: the ride that the rider is in the middle of, if there is one. */
export function RideConfirmed() {
  const { bookingId: wantedId } = (useRoute().params ?? {}) as { bookingId?: string };
  const bookingId = useAppSelector(state => selectRunningBookingId(state, wantedId));
  return bookingId ? <RideScreen key={bookingId} bookingId={bookingId} /> : <EmptyTrips />;
}
