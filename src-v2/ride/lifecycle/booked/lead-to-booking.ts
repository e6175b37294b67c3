import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { store } from '@/app/store/store';
import type { FareLine } from '../../fares/fare-line';
import { selectTripKey } from '../../search/flow/select-trip';
import { depositStep } from '../deposit/deposit-step';
import { openDeposit } from '../deposit/pay-deposit';
import { leadToRide } from './lead-to-ticket';

export interface NewBooking {
  bookingId: string;
  /** The booking counts only once its deposit is paid. */
  bookingFeePending?: boolean;
  bookingDepositAmount?: number;
}

/** A booking that was found after its answer got lost. */
export const newBookingOf = ({ id, depositInfo }: BookingAPIEntity): NewBooking => ({
  bookingId: id,
  bookingFeePending: !!depositInfo && depositStep(depositInfo.status).next !== 'continue',
  bookingDepositAmount: depositInfo?.amount,
});

/** Where every new booking leads: to its deposit, to its ticket or to the search for a driver. */
export async function leadToBooking(
  { bookingId, bookingFeePending, bookingDepositAmount }: NewBooking,
  fareBreakups?: readonly FareLine[],
) {
  if (!bookingFeePending) return leadToRide(bookingId, fareBreakups);
  const tripKey = selectTripKey(store.getState());
  openDeposit({ bookingId, requiredAmount: bookingDepositAmount ?? null, fareBreakups, tripKey });
}
