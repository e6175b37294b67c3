import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { plannedStartOf } from '@/booking/booking-kind';
import { sumOfAmounts } from '@/payments/bill';
import { amountOf } from './compute-fare-breakdown';
import { feeAsCharged, isFeePaidLater } from './ride-bill';

export const FEE_OF_EARLIER_RIDE = 'CANCELLATION_CHARGES';

const sumOfFees = (cancelled: readonly BookingAPIEntity[]) =>
  sumOfAmounts(cancelled.map(each => ({ amount: feeAsCharged(each) })));

const feesIn = ({ fareBreakup }: BookingAPIEntity) => amountOf(fareBreakup, FEE_OF_EARLIER_RIDE) ?? 0;

/**
 * The cancelled rides whose fees were paid with this one, as far as they are among the others. The backend
 * names only the amount, so they are those since the last ride that held such fees.
 */
export function ridesPaidWith(
  booking: BookingAPIEntity,
  others: readonly BookingAPIEntity[],
): BookingAPIEntity[] {
  const amount = feesIn(booking);
  if (!amount) return [];
  const start = plannedStartOf(booking);
  const isEarlier = (other: BookingAPIEntity) => plannedStartOf(other) < start;
  const since = Math.max(0, ...others.filter(other => isEarlier(other) && feesIn(other)).map(plannedStartOf));
  const cancelled = others
    .filter(other => isFeePaidLater(other) && feeAsCharged(other) > 0 && plannedStartOf(other) > since)
    .sort((a, b) => plannedStartOf(b) - plannedStartOf(a));
  const sure = cancelled.filter(isEarlier);
  // Who calls off a ride for later often takes another one before its time.
  const ahead = cancelled.filter(other => !isEarlier(other) && Date.parse(other.createdAt ?? '') < start);
  const all = [...sure, ...ahead];
  return (
    [sure, all].find(rides => sumOfFees(rides) === amount) ??
    // Of several fees, one may have been waived before.
    all.filter(other => feeAsCharged(other) === amount).slice(0, 1)
  );
}

export const rideThatPaid = (cancelled: BookingAPIEntity, others: readonly BookingAPIEntity[]) =>
  others.find(other => ridesPaidWith(other, others).some(({ id }) => id === cancelled.id));
