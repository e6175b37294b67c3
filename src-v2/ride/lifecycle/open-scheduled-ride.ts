import { popTo } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { depositStep } from './deposit/deposit-step';
import { openDeposit } from './deposit/pay-deposit';

/** Opens the ticket of a ride that is booked for later, or the page where its deposit is paid. */
export function openScheduledRide(bookingId: string) {
  const { depositInfo } = selectBookingDetailsWithId(store.getState(), bookingId) ?? {};
  if (depositStep(depositInfo?.status).next === 'pay')
    return openDeposit({ bookingId, requiredAmount: depositInfo?.amount ?? null, isBookedBefore: true });
  popTo('scheduleRideSummary', { bookingId });
}
