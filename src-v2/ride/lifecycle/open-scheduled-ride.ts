import { popTo } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { firstLiveRide, isUpcomingBooking } from '@/booking/booking-kind';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { depositStep } from './deposit/deposit-step';
import { goToDeposit } from './deposit/pay-deposit';
import { openRide } from './open-ride';

/**
 * Opens the ticket of a ride that is booked for later, the page where its deposit is paid, or,
 * shortly before it begins, the ride.
 */
export function openScheduledRide(bookingId: string) {
  const booking = selectBookingDetailsWithId(store.getState(), bookingId);
  if (depositStep(booking?.depositInfo?.status).next === 'pay')
    return goToDeposit({
      bookingId,
      requiredAmount: booking?.depositInfo?.amount ?? null,
      isBookedBefore: true,
    });
  if (booking && firstLiveRide(booking) && !isUpcomingBooking(booking)) return openRide(bookingId);
  popTo('scheduleRideSummary', { bookingId });
}
