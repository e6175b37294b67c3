/*
 * Takes the backend's word on what the rider has under way and leads to the matching screen, or
 * back into a search. Bookings are stored before a screen opens for them, and stored ones can
 * stand in when there is no answer. Two ids in module memory keep repeated answers from opening
 * the same rating or journey again, until logout clears them.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { FlowStatus } from '@/api/entities/rides/flow-status';
import { isWaiting } from '@/app/http/connection/pending-requests';
import { logOut, selectToken } from '@/app/rider/auth-slice';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { alongWith } from '@/app/store/device-writes';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isRideOtpForBooking, isUpcomingBooking } from '@/booking/booking-kind';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { liveActivity } from '@/booking/live-activity';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { leadToBooking } from '../../later/booking/lead-to-booking';
import { offerLostBoost } from '../driver-search/pending-boost';
import { openRide, resumeSearch } from '../open-ride';

/**
 * Details are filed under the booking's id, but the list of active ids under the rider's token, so
 * both writes are needed to find the booking again.
 */
function keep(booking: BookingAPIEntity) {
  dispatch(bookingActions.setBookingData({ id: booking.id, payload: booking }));
  dispatch(userActions.addActiveBookingIds({ id: selectToken(store.getState()), payload: booking.id }));
}

/** Rides for later are kept for the home screen; the one that is on now is opened. */
function resumeBookings(bookings: readonly BookingAPIEntity[]) {
  // All are stored before one is opened. With an upcoming ride first and a current one second,
  // both are kept and the second opens; if all are upcoming, none does.
  for (const booking of bookings) keep(booking);
  const current = bookings.find(booking => !isUpcomingBooking(booking));
  if (current) openRide(current.id, 'flow_status');
}

/** The rides that this device knows of, for when the backend can't be asked. */
export function resumeStoredBookings() {
  const state = store.getState();
  // An id without stored details yields an empty list and so drops out.
  const bookings = selectActiveBookingIds(state).flatMap(id => selectBookingDetailsWithId(state, id) ?? []);
  resumeBookings(bookings.filter(({ status }) => status === 'TRIP_ASSIGNED'));
}

async function resumeWaitingBooking(bookingId: string) {
  // A failed request throws here, so nothing is opened and the caller gets the error.
  const booking = await dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId)).unwrap();
  liveActivity.leaveSearchToApp();
  if (isRideOtpForBooking(booking.tripCategory)) return openRide(bookingId, 'flow_status');
  return resumeSearch({ bookingId, source: 'waitDriverAssign' });
}

let ratedBookingId: string | undefined;
let resumedJourneyId: string | undefined;
// The next rider to log in must not inherit these marks.
alongWith(logOut, () => {
  resumedJourneyId = undefined;
  ratedBookingId = undefined;
});

const isBetweenSearches = () => store.getState().session.bottomSheetStage === BottomSheetStage.Home;

/** The rating of the last ride is asked for once, not long after the ride, and not of who looks for the next one. */
function askForRating(booking: BookingAPIEntity) {
  const { feedbackPendingExpiryTimeInMs } = selectNewFeatureFlags(store.getState());
  const end = booking.rideEndTime ?? booking.rideList[0]?.rideEndTime;
  // With a limit of 60000 ms, a ride that ended 60 seconds ago may still be rated, one of 61
  // seconds not. Without an end time it counts as recent.
  const isOld = !!end && serverNow() - Date.parse(end) > feedbackPendingExpiryTimeInMs;
  if (isOld || ratedBookingId === booking.id || isWaiting('rateRide') || !isBetweenSearches()) return;
  // Noted before the screen opens, so that the same status arriving again doesn't open it twice.
  ratedBookingId = booking.id;
  keep(booking);
  navigate('reviewAndFeedback', { bookingId: booking.id });
}

/** A journey is opened once after each start of the app; from then on the rider may be elsewhere. */
function resumeJourney(journeyId: string | undefined) {
  const { flowConfig, uiConfig } = selectAppConfig(store.getState());
  // While live tracking is off the id isn't noted, so the journey can still open once it is
  // switched on.
  if (!journeyId || journeyId === resumedJourneyId || !flowConfig.enableLiveTracking) return;
  // Noted even if the rider is elsewhere and isn't led there below; a later answer won't move them
  // either.
  resumedJourneyId = journeyId;
  dispatch(sessionActions.setLiveJourneyId(journeyId));
  const startScreens = [
    'homeTab_homeScreen',
    uiConfig.defaultToPassTabForPassHolders && 'passesTab_homeScreen',
  ];
  // Before navigation has a route, the rider counts as being on home.
  const route = navigationRef.getCurrentRoute()?.name ?? 'homeTab_homeScreen';
  if (isBetweenSearches() && startScreens.includes(route)) navigate('liveTab_homeScreen');
}

/** Brings the rider back to what the backend says is under way. */
export async function resumeFlowStatus(flow: FlowStatus): Promise<void> {
  switch (flow.status) {
    case 'IDLE':
      return offerLostBoost();
    case 'ACTIVE_BOOKINGS':
      return resumeBookings(flow.list ?? []);
    case 'ACTIVE_JOURNEYS':
      // The last journey in the list counts; an empty list gives undefined, which opens nothing.
      return resumeJourney(flow.journeys?.at(-1)?.id);
    case 'FEEDBACK_PENDING':
      return askForRating(flow.info);
    case 'WAITING_FOR_DRIVER_ASSIGNMENT':
      return resumeWaitingBooking(flow.bookingId);
    case 'WAITING_FOR_BOOKING_FEE_PAYMENT':
      return leadToBooking({ bookingId: flow.bookingId, bookingFeePending: true });
    case 'WAITING_FOR_DRIVER_OFFERS': {
      // Other estimates may be missing from the answer; the main one stays first in the list.
      const { searchRequestId, estimateId, otherSelectedEstimates = [] } = flow;
      return resumeSearch({
        searchId: searchRequestId,
        estimateIds: [estimateId, ...otherSelectedEstimates],
        source: 'waitDriverOffers',
      });
    }
  }
}
