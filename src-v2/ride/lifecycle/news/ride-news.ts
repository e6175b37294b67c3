import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { popTo } from '@/app/routes/navigate';
import { type AppState, store } from '@/app/store/store';
import {
  firstLiveRide,
  isBookingOver,
  isCancelledAtCost,
  isDriverAtPickupByArrival,
} from '@/booking/booking-kind';
import { selectIsAwaited, stageOf } from '@/booking/rides';
import type { BookingRecord } from '@/booking/store/booking-record';
import {
  selectAllBooking,
  selectBookingDetailsWithId,
  selectBookingWithId,
} from '@/booking/store/booking-selectors';
import { showToast } from '@/design/toast/show-toast';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import { defineTexts } from '@/i18n/define-texts';
import { formatDayAndClock } from '@/i18n/formats/dates';
import { leadRider } from '../../lead-rider';
import { isRideOnScreen } from '../../shown-trip';
import { canLookUpAgain, lookUpAgain } from '../booked/look-up-again';
import { depositThatComesBack } from '../deposit/deposit-step';
import { openRide, rideTexts } from '../open-ride';
import { BY_LINK, keepFollowers } from '../sharing/followers';

export const newsTexts = defineTexts({
  YourRideHasADriver: 'A driver has accepted your ride on {0}',
  YourRideLostItsDriver: 'We’re finding another driver for your ride on {0}',
  CheckingWhetherDriverAccepted: 'A driver may have accepted. We’re checking…',
  NoDriverInTime: 'No driver has taken your ride yet',
  YourRideHasAnotherDriver: 'You have a new driver: {0}',
  YourDriverIsThere: 'Your driver has arrived: {0}',
  YourRideWasCancelled: 'Your ride on {0} was cancelled',
  DriverCancelledYourRide: 'The driver cancelled {0} on {1}',
  FindAnotherRide: 'Find another',
  YourRideWasCancelledForFee:
    'Your ride on {0} was cancelled. A cancellation fee applies. You’ll find it in My rides.',
  YourRideWithDepositWasCancelled: 'Your ride on {0} was cancelled. Your deposit of {1} comes back.',
});

type RideNews = 'found' | 'lost' | 'changed' | 'arrived';

/** What has changed about a ride's driver. */
function rideNewsOf(before: BookingAPIEntity, now: BookingAPIEntity): RideNews | undefined {
  const [earlier, driver] = [firstLiveRide(before), firstLiveRide(now)];
  // A ride for now without a driver needs no message: the rider sees the search for the next one.
  if (!driver) return earlier && now.isScheduled ? 'lost' : undefined;
  if (!earlier && now.isScheduled) return 'found';
  // One who has given the ride back is in the list still.
  if (!earlier) return before.rideList.length > 0 ? 'changed' : undefined;
  if (earlier.id !== driver.id) return 'changed';
  return isDriverAtPickupByArrival(driver) && !isDriverAtPickupByArrival(earlier) ? 'arrived' : undefined;
}

const timeOf = ({ rideScheduledTime, createdAt }: BookingAPIEntity) =>
  formatDayAndClock(rideScheduledTime ?? createdAt ?? Date.now());

/** "Jayanagar → Majestic" */
export const wayOf = ({ bookedSource, bookedStops }: BookingRecord) =>
  [bookedSource, bookedStops.at(-1)].flatMap(place => place?.title || []).join(' → ');

/** The text that tells of a cancelled ride, with what stands in its gaps. */
function cancellationNews(
  booking: BookingAPIEntity,
  record: BookingRecord,
): [(typeof newsTexts)[keyof typeof newsTexts], ...string[]] {
  const time = timeOf(booking);
  if (isCancelledAtCost(booking)) return [newsTexts.YourRideWasCancelledForFee, time];
  const deposit = depositThatComesBack(booking);
  if (deposit) return [newsTexts.YourRideWithDepositWasCancelled, time, deposit];
  const way = wayOf(record);
  const isByDriver = booking.cancellationReason?.source === 'ByDriver';
  return isByDriver && way
    ? [newsTexts.DriverCancelledYourRide, way, time]
    : [newsTexts.YourRideWasCancelled, time];
}

const tellOf: Record<RideNews | 'cancelled', (booking: BookingAPIEntity) => void> = {
  found(booking) {
    const isTrue = (state: AppState) => selectIsAwaited(state, booking.id);
    if (booking.isScheduled)
      showToast(newsTexts.YourRideHasADriver, { tone: 'success', args: [timeOf(booking)], isTrue });
    else showToast('YourDriverIsOnTheWay', { tone: 'success', isTrue });
  },
  lost(booking) {
    const { id: bookingId } = booking;
    showToast(newsTexts.YourRideLostItsDriver, {
      tone: 'info',
      args: [timeOf(booking)],
      isTrue(state) {
        const now = selectBookingDetailsWithId(state, bookingId);
        return !now || (now.status !== 'CANCELLED' && !firstLiveRide(now));
      },
    });
    // There is nobody to follow any more. The ticket tells how it goes on, and in time offers another ride.
    if (booking.isScheduled && isRideOnScreen(bookingId))
      leadRider('searchGoesOn', { bookingId, to: () => popTo('scheduleRideSummary', { bookingId }) });
  },
  // Who misses this gets into the wrong car.
  changed(booking) {
    const { driverName, vehicleNumber } = firstLiveRide(booking) ?? {};
    const driver = [driverName, vehicleNumber].filter(Boolean).join(', ');
    tellUntilSeen({
      about: booking.id,
      message: newsTexts.YourRideHasAnotherDriver,
      options: {
        tone: 'info',
        args: [driver],
        action: { textKey: 'GotIt', onPress() {} },
        isTrue: state =>
          selectActiveBookingIds(state).includes(booking.id) &&
          !isBookingOver(selectBookingDetailsWithId(state, booking.id)?.status),
      },
    });
  },
  // Another ride, with another plate, may be on the screen.
  arrived(booking) {
    const { vehicleNumber } = firstLiveRide(booking) ?? {};
    showToast(vehicleNumber ? newsTexts.YourDriverIsThere : 'DriverArrived', {
      tone: 'success',
      args: [vehicleNumber],
      // Long enough to read the plate. On home, the ride's pill with its code lies beneath.
      durationMs: 6000,
      action: { textKey: rideTexts.SeeRide, onPress: () => openRide(booking.id), opensScreen: true },
      isTrue(state) {
        const now = selectBookingDetailsWithId(state, booking.id);
        return !!now && stageOf(now) === 'waiting';
      },
    });
  },
  // Who misses this waits for nobody, perhaps tomorrow at dawn.
  cancelled(booking) {
    const record = selectBookingWithId(store.getState(), booking.id);
    const [message, ...args] = cancellationNews(booking, record);
    tellUntilSeen({
      about: booking.id,
      message,
      options: {
        tone: 'danger',
        args,
        action: canLookUpAgain(record)
          ? { textKey: newsTexts.FindAnotherRide, onPress: () => lookUpAgain(record) }
          : { textKey: 'GotIt', onPress() {} },
      },
    });
  },
};

/** Shows a toast about what has become of a ride. */
export function tellRideNews(news: RideNews | 'cancelled', booking: BookingAPIEntity) {
  // The ride screen shows by itself what changes, but nobody reads a plate twice, and it
  // is left once the driver is lost.
  if (news === 'changed' || news === 'lost' || !isRideOnScreen(booking.id)) tellOf[news](booking);
}

/** Tells who comes in the earlier driver's place, as soon as that is known. */
export function tellNextDriver(bookingId: string) {
  const findRide = () => {
    const booking = selectBookingDetailsWithId(store.getState(), bookingId);
    return booking && firstLiveRide(booking) && booking;
  };
  const booking = findRide();
  if (booking) return tellRideNews('changed', booking);
  const stop = store.subscribe(() => {
    const isWanted = selectActiveBookingIds(store.getState()).includes(bookingId);
    if (isWanted && !findRide()) return;
    stop();
    if (isWanted) tellNextDriver(bookingId);
  });
}

/** Tells what changes about the rider's rides from now on. Returns a function that ends that. */
export function followRideNews() {
  let known = selectAllBooking(store.getState());
  return store.subscribe(() => {
    const state = store.getState();
    const bookings = selectAllBooking(state);
    if (bookings === known) return;
    const before = known;
    known = bookings;
    for (const id of selectActiveBookingIds(state)) {
      const [earlier, now] = [before[id]?.bookingDetails, bookings[id]?.bookingDetails];
      const news =
        earlier && now && earlier !== now && !isBookingOver(now.status) && rideNewsOf(earlier, now);
      if (news) tellRideNews(news, now);
      // Contacts follow the booking, but a link shows one driver's ride.
      if (news === 'changed' && bookings[id]?.isLinkSent) keepFollowers([BY_LINK], id);
    }
  });
}
