/*
 * Gathers from the dues and the past bookings in the store which other rides paid this one's fee,
 * and whose fees were paid with this one.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { useAppSelector } from '@/app/store/hooks';
import { rideThatCounts } from '@/booking/booking-kind';
import { useDueOfRide } from '@/payments/dues/use-clear-dues';
import { ridesPaidWith, rideThatPaid } from '../fares/bill/fee-on-next-ride';
import { feeAsCharged, isFeePaidLater, type PaidElsewhere } from '../fares/bill/ride-bill';
import { selectPastBookings } from './history-slice';

/** What the dues and the rider's other rides tell of this one's money. */
export function usePaidElsewhere(booking: BookingAPIEntity): PaidElsewhere {
  const due = useDueOfRide(rideThatCounts(booking)?.id);
  const known = Object.values(useAppSelector(selectPastBookings)).filter(other => !!other);
  // This booking must not count as its own payer's candidate twice, so it is taken out here and
  // put back once, at the end, for `rideThatPaid`. `ridesPaidWith` gets the others alone.
  const others = known.filter(({ id }) => id !== booking.id);
  return {
    due,
    feePaidWith:
      isFeePaidLater(booking) && feeAsCharged(booking) > 0
        ? rideThatPaid(booking, [...others, booking])
        : undefined,
    feesPaidHere: ridesPaidWith(booking, others),
  };
}
