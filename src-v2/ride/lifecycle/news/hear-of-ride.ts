import { DetailsFetchTrigger } from '@/app/analytics/telemetry/booking/ride-screen-visits';
import { quietly } from '@/app/async/quietly';
import type { PushMessage } from '@/app/push/push-message';
import { store } from '@/app/store/store';
import { selectRideNamed } from '@/booking/ride-named';
import { isFarAhead } from '@/booking/rides';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { openFoundRide } from '../open-ride';
import { fetchDetails } from '../updates/fetch-details';
import { learnRides } from './learn-rides';
import { rideMeant } from './ride-meant';
import { tellRideNews } from './ride-news';

/** Nothing follows a ride for tomorrow, so the rider would not learn what becomes of its driver. */
function fetchUnfollowed(bookingId: string) {
  const booking = selectBookingDetailsWithId(store.getState(), bookingId);
  if (!booking || !isFarAhead(booking)) return;
  void quietly('A pushed ride could not be fetched:', () =>
    fetchDetails(bookingId, DetailsFetchTrigger.Notification),
  );
}

async function tellOfNewRide(bookingId: string) {
  const booking = (await learnRides()).find(({ id }) => id === bookingId);
  if (booking) tellRideNews('found', booking);
}

/**
 * Handles a push about the driver of any ride: it leads to the one that was looked for
 * here, and tells of the others.
 */
export function hearOfRide(message: PushMessage) {
  if (message.type === 'CANCELLED_PRODUCT') {
    const cancelled = selectRideNamed(store.getState(), message);
    if (cancelled) fetchUnfollowed(cancelled);
    return;
  }
  const { bookingId, is } = rideMeant(message) ?? {};
  if (!bookingId) return;
  if (is === 'searched') openFoundRide(bookingId, 'fcm');
  else if (is === 'known') fetchUnfollowed(bookingId);
  else void quietly('A pushed ride could not be fetched:', () => tellOfNewRide(bookingId));
}
