/*
 * Decides which changes a booked ride accepts, and guards the way to the screens that edit pickup
 * and destination. selectCanChange holds the rules, and useCanChange keeps a component up to date
 * with them. The click handlers ask the same rules again with the store's state at the moment of
 * the press, then check for used-up attempts, and only then close the open sheet and navigate.
 */
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, store } from '@/app/store/store';
import {
  isBookingOver,
  isDriverAtPickupByArrival,
  isRental,
  isRideOtpForBooking,
} from '@/booking/booking-kind';
import { selectIsDriverSentAway, selectRideDetailsWithId } from '@/booking/ride-selectors';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { selectAppConfig, selectFeatureFlags } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import type { AnyTextKey } from '@/i18n/translate';
import { closeAnyRideSheet } from '../open-sheet';
import { changeTexts } from './change-texts';

type Change = 'pickup' | 'destination' | 'tier' | 'stop' | 'driver';

/** Whether the ride, as it stands, takes a change of that kind. */
export function selectCanChange(state: AppState, bookingId: string | undefined, change: Change): boolean {
  const {
    bookingDetails: booking,
    rideId,
    bookedStops,
    isSilentReallocation,
  } = selectBookingWithId(state, bookingId);
  const ride = selectRideDetailsWithId(state, rideId);
  // A silent reallocation or a driver who was sent away leaves nobody coming, which rules out each
  // kind of change.
  const isDriverComing = !isSilentReallocation && !selectIsDriverSentAway(state, bookingId);
  if (!booking || !ride || isBookingOver(booking.status) || !isDriverComing) return false;
  if (selectBookingWithId(state, bookingId).isFollowed) return false;
  const { flowConfig, uiConfig } = selectAppConfig(state);
  const isBeforeStart = ride.status === 'NEW';
  const isOnBoard = ride.status === 'INPROGRESS';
  // Narrower than isBeforeStart: it ends when the driver reaches the pickup. A ONE_WAY ride with
  // status NEW and the driver already there refuses a new pickup, but still takes a new tier.
  const isComing = isBeforeStart && !isDriverAtPickupByArrival(ride);
  const isPlainRide = ['ONE_WAY', 'DRIVER_OFFER'].includes(booking.bookingDetails.fareProductType);
  switch (change) {
    case 'pickup':
      return isComing;
    case 'destination': {
      const isFixed =
        isRideOtpForBooking(booking.tripCategory) && !flowConfig.enableEditDestinationForOtpRide;
      // A rental is never given a new destination here, even with stops booked; its places change
      // under 'stop'.
      const hasDrop = bookedStops.length > 0 && !isRental(booking);
      return selectFeatureFlags(state).editDestination && hasDrop && !isFixed && (isBeforeStart || isOnBoard);
    }
    case 'tier':
      return isPlainRide && isBeforeStart;
    case 'stop':
      return isRental(booking) && (isBeforeStart || (isOnBoard && uiConfig.enableAddStopAfterRide));
    case 'driver':
      return flowConfig.enableBetterDriverSearch && isPlainRide && isComing;
  }
}

export const useCanChange = (bookingId: string | undefined, change: Change) =>
  useAppSelector(state => selectCanChange(state, bookingId, change));

/**
 * Any other reason gives undefined, which leaves the edit link looking normal.
 */
export const getPickupEditBlockTextKey = (reason?: string) =>
  reason === 'ATTEMPTS_EXHAUSTED'
    ? changeTexts.Youhavereachedthemaximumnumberofattemptstochangethepickuplocation
    : undefined;

const refuse = (key: AnyTextKey) => showToast(key, { tone: 'danger', durationMs: 1500 });

export function onEditPickupClick(bookingId: string) {
  const state = store.getState();
  if (!selectCanChange(state, bookingId, 'pickup')) return refuse('UnabletoperformtheactionPleasetryagain');
  if (selectBookingWithId(state, bookingId).editPickupAttemptsExhausted) {
    return refuse(changeTexts.Youhavereachedthemaximumnumberofattemptstochangethepickuplocation);
  }
  // Comes after both checks, so a refused press leaves the sheet open beneath its toast.
  closeAnyRideSheet();
  navigate('editPickup', { bookingId });
}

export function onEditDestinationClick(bookingId: string) {
  const state = store.getState();
  if (!selectCanChange(state, bookingId, 'destination'))
    return refuse('UnabletoperformtheactionPleasetryagain');
  // Destination and pickup each have their own flag for used-up attempts, so running out of one
  // doesn't block the other.
  if (selectBookingWithId(state, bookingId).editLocationAttemptsExhausted) {
    return refuse(changeTexts.Youhavereachedthemaximumnumberofattemptstochangethedroplocation);
  }
  closeAnyRideSheet();
  navigate('editDestination', { bookingId });
}
