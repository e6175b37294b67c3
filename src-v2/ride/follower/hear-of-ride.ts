import { DetailsFetchTrigger } from '@/app/analytics/telemetry/booking/ride-screen-visits';
import { quietly } from '@/app/async/quietly';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { selectBookingDetailsWithId, selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import type { HostEvents } from '@/platform/host/host-events';
import { assignedRideIn, isSearchedRide } from '../booking/driver-search/open-pushed-ride';
import { selectMayBeFound } from '../booking/driver-search/waiting-stages';
import { selectIsSilentReallocationActive } from '../booking/reallocation/silent-reallocation';
import { fetchDetails } from '../trip/updates/fetch-details';
import { notificationConcernsCurrentRide } from '../trip/updates/ride-pushes';
import { isSoon } from './is-soon';
import { learnRides } from './learn-rides';
import { tellRideNews } from './ride-news';

const fetchAnew = (bookingId: string) => fetchDetails(bookingId, DetailsFetchTrigger.Notification);

/**
 * Handles a push about the driver of a ride for later, or of one that was booked on another phone. Nothing follows a
 * ride for tomorrow, so the rider would not learn that it was cancelled.
 */
export function hearOfRide(push: HostEvents['onFCMReceived']) {
  if (push.notification_type === 'CANCELLED_PRODUCT') {
    const state = store.getState();
    const cancelled = selectActiveBookingIds(state).find(id =>
      notificationConcernsCurrentRide(push, selectRideIdWithBookingId(state, id), id),
    );
    const booking = selectBookingDetailsWithId(state, cancelled);
    if (cancelled && !isSoon(booking))
      void quietly('A cancelled ride could not be fetched:', () => fetchAnew(cancelled));
    return;
  }
  const { bookingId: id, isScheduledBooking: isScheduled } = assignedRideIn(push) ?? {};
  const state = store.getState();
  if (!id || (selectMayBeFound(state) && isSearchedRide({ id, isScheduled }))) return;
  const known = selectActiveBookingIds(state);
  const isKnown = known.includes(id);
  // The push may be about the next driver of a silent change. `useSilentReallocationSwap` handles that.
  if (!isKnown && !isScheduled && known.some(other => selectIsSilentReallocationActive(state, other))) return;
  void quietly<unknown>('A pushed ride could not be fetched:', async () => {
    if (isKnown) return fetchAnew(id);
    const booking = (await learnRides()).find(other => other.id === id);
    if (booking) tellRideNews('found', booking);
  });
}
