import { DetailsFetchTrigger } from '@/app/analytics/telemetry/booking/ride-screen-visits';
import { quietly } from '@/app/async/quietly';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import type { HostEvents } from '@/platform/host/host-events';
import { assignedRideIn, isSearchedRide } from '../booking/driver-search/open-pushed-ride';
import { selectMayBeFound } from '../booking/driver-search/waiting-stages';
import { selectIsSilentReallocationActive } from '../booking/reallocation/silent-reallocation';
import { fetchDetails } from '../trip/updates/fetch-details';
import { learnRides } from './learn-rides';
import { tellRideNews } from './ride-news';

/** Handles a push about the driver of a ride for later, or of one that was booked on another phone. */
export function hearOfRide(push: HostEvents['onFCMReceived']) {
  const { bookingId: id, isScheduledBooking: isScheduled } = assignedRideIn(push) ?? {};
  const state = store.getState();
  if (!id || (selectMayBeFound(state) && isSearchedRide({ id, isScheduled }))) return;
  const known = selectActiveBookingIds(state);
  const isKnown = known.includes(id);
  // The push may be about the next driver of a silent change. `useSilentReallocationSwap` handles that.
  if (!isKnown && !isScheduled && known.some(other => selectIsSilentReallocationActive(state, other))) return;
  void quietly<unknown>('A pushed ride could not be fetched:', async () => {
    if (isKnown) return fetchDetails(id, DetailsFetchTrigger.Notification);
    const booking = (await learnRides()).find(other => other.id === id);
    if (booking) tellRideNews('found', booking);
  });
}
