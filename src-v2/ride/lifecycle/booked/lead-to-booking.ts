import { showToast } from '@/design/toast/show-toast';
import type { FareLine } from '../../fares/fare-line';
import { openDeposit } from '../deposit/pay-deposit';
import { laterBookingTexts } from './booking-texts';
import { leadToRide } from './lead-to-ticket';

export interface NewBooking {
  bookingId: string;
  /** The booking counts only once its deposit is paid. */
  bookingFeePending?: boolean;
  bookingDepositAmount?: number;
  /** The booking was found after its answer got lost. Its fare may be an earlier one than that on screen. */
  isRecovered?: boolean;
  /** It goes where the rider wanted to go before they changed the trip. */
  isForEarlierTrip?: boolean;
}

/** Where every new booking leads: to its deposit, to its ticket or to the search for a driver. */
export async function leadToBooking(
  { bookingId, bookingFeePending, bookingDepositAmount, isForEarlierTrip }: NewBooking,
  fareBreakups?: readonly FareLine[],
) {
  if (isForEarlierTrip)
    showToast(laterBookingTexts.ActiveBookingAlreadyPresent, { tone: 'info', durationMs: 8000 });
  if (!bookingFeePending) return leadToRide(bookingId, fareBreakups);
  openDeposit({ bookingId, requiredAmount: bookingDepositAmount ?? null, fareBreakups });
}
