import { DetailsFetchTrigger } from '@/app/analytics/telemetry/booking/ride-screen-visits';
import { quietly } from '@/app/async/quietly';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { isFarAhead } from '@/booking/rides';
import { selectBookingDetailsWithId, selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import type { HostEvents } from '@/platform/host/host-events';
import { openRide } from '../booking/open-ride';
import { fetchDetails } from '../trip/updates/fetch-details';
import { notificationConcernsCurrentRide } from '../trip/updates/ride-pushes';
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

/** Handles a push about the driver of any ride: it leads to the one that was looked for here, and tells of the others. */
export function hearOfRide(push: HostEvents['onFCMReceived']) {
  if (push.notification_type === 'CANCELLED_PRODUCT') {
    const state = store.getState();
    const cancelled = selectActiveBookingIds(state).find(id =>
      notificationConcernsCurrentRide(push, selectRideIdWithBookingId(state, id), id),
    );
    if (cancelled) fetchUnfollowed(cancelled);
    return;
  }
  const { bookingId, is } = rideMeant(push) ?? {};
  if (!bookingId) return;
  if (is === 'searched') openRide(bookingId, 'fcm');
  else if (is === 'known') fetchUnfollowed(bookingId);
  else void quietly('A pushed ride could not be fetched:', () => tellOfNewRide(bookingId));
}
