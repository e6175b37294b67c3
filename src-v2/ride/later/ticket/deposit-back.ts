import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { isCancellationFree } from '../deposit/free-cancellation';

export const depositText = ({ depositInfo, estimatedFareWithCurrency }: BookingAPIEntity) =>
  depositInfo && formatCurrencyWithSymbol(depositInfo.amount, estimatedFareWithCurrency.currency);

/** What becomes of a paid deposit if the ride is cancelled now, for a fee or for none. */
export function depositBackOf(booking: BookingAPIEntity | undefined, hasFee: boolean) {
  if (booking?.depositInfo?.status !== 'COVERED') return undefined;
  return {
    args: [depositText(booking) ?? ''],
    /** Otherwise a part or all of it may be kept. */
    isWhole: !hasFee && isCancellationFree(booking.rideScheduledTime),
  };
}
