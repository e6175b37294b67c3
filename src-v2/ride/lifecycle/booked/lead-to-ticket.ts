import dayjs from 'dayjs';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { logEvent } from '@/app/analytics/log-event';
import { bookingJourney } from '@/app/analytics/telemetry/booking/booking-journey';
import { logger } from '@/app/log/logger';
import { selectToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds, selectAwaitedBookingId, selectSearchId } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { navigate, replace } from '@/app/routes/navigate';
import { gotoLookingForRides } from '@/app/session/booking-flow-actions';
import { driverSearch } from '@/app/session/driver-search';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { showToast } from '@/design/toast/show-toast';
import { watchNewestSearch } from '@/places/search/start/newest-search';
import { leaveSearch } from '@/places/search/steps/leave-search';
import type { FareLine } from '../../fares/fare-line';
import { leadRider } from '../../lead-rider';
import { bookingDepositCleared } from '../deposit/deposit-slice';
import { laterBookingTexts } from './booking-texts';

/**
 * The request for the new booking has its answer. The search for another ride's
 * driver, if one is on, goes on.
 */
const noteAnswered = () =>
  void dispatch(driverSearch.answered({ searchId: selectSearchId(store.getState()) }));

export const tellBooked = () =>
  showToast(laterBookingTexts.RideIsBooked, { tone: 'success', durationMs: 5000 });

/**
 * Whether the trip on home is still that of the booking. By the time that a deposit
 * is paid, it may be the next one.
 */
type IsOwnTrip = () => boolean;

/**
 * Whether the trip on home is for that very time. It can't be booked any more, and after a restart in the
 * middle of paying it is the booking's own.
 */
export function isAtSameTime({ rideScheduledTime = '' }: BookingAPIEntity) {
  const { pickupTime } = store.getState().session;
  return Math.abs(Date.parse(pickupTime ?? '') - Date.parse(rideScheduledTime)) < 60_000;
}

function openTicket(
  booking: BookingAPIEntity,
  fareBreakups: readonly FareLine[] | undefined,
  isOwnTrip: IsOwnTrip,
) {
  const { id, tripCategory } = booking;
  bookingJourney.markBookedForLater(id);
  if (tripCategory?.tag !== 'OneWay') {
    const time = dayjs(serverNow()).format('hh:mm A');
    logEvent('USER_INTERCITY_SCHEDULED_RIDE_CONFIRMED', { 'Booking Scheduled Time': time });
  }
  const to = () => replace('scheduleRideSummary', { bookingId: id, fareBreakups });
  // A ticket that has to wait would come over the next search.
  const isNewest = watchNewestSearch();
  const isWanted = (state: AppState) => isNewest() && selectActiveBookingIds(state).includes(id);
  if (!leadRider('bookedForLater', { bookingId: id, to, isWanted })) tellBooked();
  // Clears the trip and its time, so that the next search starts empty and for now.
  noteAnswered();
  if (isOwnTrip() || isAtSameTime(booking)) leaveSearch('booked_for_later');
}

/** A ride for now has yet to find its driver. */
function lookForDriver(bookingId: string) {
  changeRider.setAwaitedBookingId(bookingId);
  gotoLookingForRides('booked_now');
  const isWanted = (state: AppState) => selectAwaitedBookingId(state) === bookingId;
  leadRider('bookedForNow', {
    bookingId,
    to: () => navigate('homeTab_homeScreen'),
    isWanted,
  });
}

function goHomeBooked(bookingId: string) {
  noteAnswered();
  gotoStage(BottomSheetStage.Home, 'pb_bookingDetailsError');
  tellBooked();
  // A driver may be looked for. Once the line is back, home shows that search.
  dispatch(sessionActions.setHasMissedNews(true));
  leadRider('bookedForLater', { bookingId, to: () => navigate('homeTab_homeScreen') });
}

/** Leads to the ticket of a ride for later. False when the booking is for now. */
export async function leadToTicket(
  bookingId: string,
  fareBreakups?: readonly FareLine[],
  isOwnTrip: IsOwnTrip = () => true,
): Promise<boolean> {
  const id = selectToken(store.getState());
  const { getBookingDetails } = bookingApi.endpoints;
  const { data: booking, error } = await dispatch(getBookingDetails.initiate(bookingId, { track: false }));
  dispatch(userActions.addActiveBookingIds({ id, payload: bookingId }));
  const { confirmedPickup: pickup } = store.getState().session;
  if (pickup && isOwnTrip()) dispatch(userActions.bookedFrom({ id, payload: { bookingId, pickup } }));
  if (booking && !booking.isScheduled) return false;
  if (booking) {
    openTicket(booking, fareBreakups, isOwnTrip);
  } else {
    logger.error('Failed to fetch booking details: ', error);
    goHomeBooked(bookingId);
  }
  return true;
}

/** Where a booking leads that counts: to its ticket, or to the search for a driver. */
export async function leadToRide(
  bookingId: string,
  fareBreakups?: readonly FareLine[],
  isOwnTrip?: IsOwnTrip,
) {
  if (!(await leadToTicket(bookingId, fareBreakups, isOwnTrip))) lookForDriver(bookingId);
  dispatch(bookingDepositCleared());
}
