import { logEvent } from '@/app/analytics/log-event';
import { bookingJourney, DriverAssignedSource } from '@/app/analytics/telemetry/booking/booking-journey';
import { quietly } from '@/app/async/quietly';
import { wishTakenBack } from '@/app/http/once/open-calls-slice';
import { selectToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds, selectRider } from '@/app/rider/user-selectors';
import { clearFront } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';
import { endDriverSearch } from '@/app/session/booking-flow-actions';
import { latLongOf } from '@/app/session/places';
import { rideOpened } from '@/app/session/ride-opened';
import { tripWishesOf } from '@/app/session/trip-wishes';
import { type AppState, dispatch, store } from '@/app/store/store';
import { isBookingOver } from '@/booking/booking-kind';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectIsAwaited } from '@/booking/rides';
import { selectBookingDetailsWithId, selectBookingWithId } from '@/booking/store/booking-selectors';
import { assignPendingSpecialAssistance, bookingActions } from '@/booking/store/booking-slice';
import { getCityFromCode } from '@/config/cities';
import { showToast } from '@/design/toast/show-toast';
import { defineTexts } from '@/i18n/define-texts';
import { fetchServiceability } from '@/places/resolve/serviceability';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { leadRider } from '../lead-rider';
import { laterBookingTexts } from './booked/booking-texts';
import { forgetSearchStart } from './driver-search/search-start';
import { keepFollowers } from './sharing/followers';

export const rideTexts = defineTexts({ SeeRide: 'See ride' });

/**
 * Who learned that the driver who was looked for here has been found: the search itself, a push, or a look at
 * what the rider is in the middle of.
 */
type Finder = 'booking_status' | 'fcm' | 'flow_status';

const { BookingStatus, Notification } = DriverAssignedSource;

/** Opens the ride that has found its driver. Where the screen in front stays, a message leads there. */
function showFoundRide(bookingId: string) {
  const to = () => {
    // Sheets and a call with another driver would cover the ride. The call goes on.
    clearFront();
    navigate('taxiRideTracking', { bookingId });
  };
  // Until the screen in front allows it, the driver may have cancelled again.
  const isWanted = (state: AppState) =>
    selectActiveBookingIds(state).includes(bookingId) &&
    !isBookingOver(selectBookingDetailsWithId(state, bookingId)?.status);
  if (leadRider('driverFound', { bookingId, to, isWanted })) return;
  const action = { textKey: rideTexts.SeeRide, onPress: to };
  const isTrue = (state: AppState) => selectIsAwaited(state, bookingId);
  showToast('YourDriverIsOnTheWay', { tone: 'success', durationMs: 10_000, action, isTrue });
}

/**
 * Whether the ride that came of a search is open: a push may tell of it before
 * the request for it is answered.
 */
export const isRideOpenOf = (searchId: string | null) =>
  !!searchId &&
  Object.values(selectRider(store.getState()).rideSearches).some(ride => ride.searchId === searchId);

/** The support line is that of the city where the ride began. The rider may be far from there by now. */
async function noteCityOfPickup(bookingId: string) {
  const { city, bookedSource } = selectBookingWithId(store.getState(), bookingId);
  const pickup = latLongOf(bookedSource);
  if (city || !pickup) return;
  const served = await fetchServiceability(pickup.lat, pickup.lon, 'Origin');
  if (served.city)
    dispatch(bookingActions.noteCity({ id: bookingId, payload: getCityFromCode(served.city) }));
}

/** Makes it the rider's present ride. */
function takeUp(bookingId: string, found: Omit<Parameters<typeof rideOpened>[1], 'userToken'> = {}) {
  const state = store.getState();
  // The booking may have been stored before it had a driver, and then lacks the ride.
  const isWhole = !!selectBookingDetailsWithId(state, bookingId)?.rideList.length;
  dispatch(rideOpened(bookingId, { userToken: selectToken(state), ...found }));
  if (!isWhole) void dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId));
}

/** Brings the rider from anywhere to the ride of a booking. Any search goes on. */
export function openRide(bookingId: string) {
  void quietly('The ride’s city is not known:', () => noteCityOfPickup(bookingId));
  takeUp(bookingId);
  navigate('taxiRideTracking', { bookingId });
}

/**
 * Ends the search whose driver has been found, and shows the ride as soon as the screen in front allows it. For
 * a ride that `isWithCode` no driver comes: its rider boards any car of the zone.
 */
export function openFoundRide(bookingId: string, foundBy: Finder, isWithCode = false) {
  const { session } = store.getState();
  if (foundBy !== 'flow_status') logEvent('VR_USER_RIDE_ASSIGNED', { source: foundBy });
  bookingJourney.markDriverAssigned(foundBy === 'fcm' ? Notification : BookingStatus, bookingId);
  dispatch(assignPendingSpecialAssistance({ id: bookingId }));
  // The request was carried out, even if its answer got lost. The same request after this ride is another.
  dispatch(wishTakenBack('postSelect2'));
  dispatch(bookingActions.noteCity({ id: bookingId, payload: session.operatingCity }));
  const stops = session.searchedStops.flatMap(stop => stop ?? []);
  const trip = { source: session.searchedSource ?? undefined, stops };
  dispatch(bookingActions.noteTrip({ id: bookingId, payload: trip }));
  takeUp(bookingId, { searchedWith: tripWishesOf(session), isWithCode });
  if (session.confirmedPickup) changeRider.bookedFrom({ bookingId, pickup: session.confirmedPickup });
  forgetSearchStart();
  keepFollowers(session.followersToKeep, bookingId);
  showFoundRide(bookingId);
}

/**
 * Brings a rider who wants another ride back to the one under way. If that ride was known on this phone
 * already, the search on screen ends, and they read that no other ride was booked.
 */
export function returnToRide(bookingId: string) {
  const isSearched = !selectActiveBookingIds(store.getState()).includes(bookingId);
  if (!isSearched) {
    endDriverSearch();
    leaveSearch('back_to_ride');
    showToast(laterBookingTexts.ActiveBookingAlreadyPresent, { tone: 'info' });
  }
  if (isSearched) openFoundRide(bookingId, 'flow_status');
  else leadRider('bookedForNow', { bookingId, to: () => openRide(bookingId) });
}
