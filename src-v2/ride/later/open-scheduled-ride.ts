import { popTo } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { leadToBooking } from './booking/lead-to-booking';
import { depositStep } from './deposit/deposit-step';

/** Opens the ticket of a ride that is booked for later, or the page where its deposit is paid. */
export function openScheduledRide(bookingId: string) {
  const { depositInfo } = selectBookingDetailsWithId(store.getState(), bookingId) ?? {};
  if (depositStep(depositInfo?.status).next === 'pay')
    return void leadToBooking({
      bookingId,
      bookingFeePending: true,
      bookingDepositAmount: depositInfo?.amount,
    });
  popTo('scheduleRideSummary', { bookingId });
}
