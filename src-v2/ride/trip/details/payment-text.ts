import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { detailsTexts } from './details-texts';

/** The key of what a rider reads about how a ride is paid. UPI exists only where rupees do. */
export function paymentTextOf({ paymentInstrument, estimatedFareWithCurrency }: BookingAPIEntity) {
  if ((paymentInstrument?.instrumentType ?? 'Cash') !== 'Cash') return 'PaidInApp';
  return estimatedFareWithCurrency.currency === 'INR' ? detailsTexts.PayviacashorUPI : 'PayInCash';
}

export function bookedFareText(booking: BookingAPIEntity) {
  const { amount, currency } = booking.estimatedTotalFareWithCurrency ?? booking.estimatedFareWithCurrency;
  return formatCurrencyWithSymbol(amount, currency);
}
