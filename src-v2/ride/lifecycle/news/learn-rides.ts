import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { quietly } from '@/app/async/quietly';
import { bookingListApi } from '@/app/endpoints/booking-list';
import { answerOf } from '@/app/http/answer-of';
import { selectToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { rideOpened } from '@/app/session/ride-opened';
import { onAction } from '@/app/store/device-writes';
import { dispatch, store } from '@/app/store/store';
import { isYetToCome, stageOf } from '@/booking/rides';
import { setBookingAndRideDetails } from '@/booking/store/set-booking-and-ride-details';
import { hearOtherTabs, tellOtherTabs } from '@/platform/storage/other-tabs';
import { searchPhase } from '../driver-search/phase';
import { openFoundRide } from '../open-ride';
import { questionOf } from './question';
import { isSearchedRide } from './ride-meant';

function keepNew(rides: readonly BookingAPIEntity[]): readonly BookingAPIEntity[] {
  const state = store.getState();
  const known = selectActiveBookingIds(state);
  const phase = searchPhase(state);
  const isOfSearch = (booking: BookingAPIEntity) =>
    phase !== 'none' && isYetToCome(booking) && isSearchedRide(booking);
  // A ride for now is still being looked for, unless it has a driver or the rider boards any car with a code.
  const isNew = (booking: BookingAPIEntity) =>
    (booking.isScheduled || booking.status === 'TRIP_ASSIGNED' || stageOf(booking) === 'boarding') &&
    !known.includes(booking.id) &&
    // A search that goes on opens its own ride or ticket.
    (phase === 'over' || !isOfSearch(booking));
  const found = rides.filter(isNew);
  const foundLate = found.find(isOfSearch);
  for (const booking of found) {
    setBookingAndRideDetails(booking);
    changeRider.addActiveBookingIds(booking.id);
  }
  if (foundLate) openFoundRide(foundLate.id, 'flow_status');
  return found;
}

/**
 * Asks the backend for all rides that the rider has, and stores those that this phone doesn't know: booked
 * elsewhere, or in another one's place. Gives the new ones.
 */
export const learnRides = questionOf(
  () => {
    const { rideBookingListGet } = bookingListApi.endpoints;
    // The list begins with what was booked last. Of a commuter's ten or more, the ride that
    // comes first may be at its end.
    const wanted = { limit: 30, onlyActive: true };
    return answerOf(dispatch(rideBookingListGet.initiate(wanted, { forceRefetch: true })));
  },
  ({ list }) => keepNew(list),
);

// Another tab of the browser doesn't share what this one knows of the rider.
onAction(rideOpened, ({ payload }) => {
  if (payload.searchedWith) tellOtherTabs('rideFound');
});
hearOtherTabs('rideFound', () => {
  if (selectToken(store.getState())) void quietly('No look for another tab’s ride:', learnRides);
});
