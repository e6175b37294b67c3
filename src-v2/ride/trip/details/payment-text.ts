import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { hasUpi } from '@/payments/has-upi';
import { detailsTexts } from './details-texts';

/** The rider pays the driver. That is so where the booking names no other way. */
const isCashRide = ({ paymentInstrument }: BookingAPIEntity) =>
  (paymentInstrument?.instrumentType ?? 'Cash') === 'Cash';

/** The key of what a rider reads about how a ride is paid. */
export function paymentTextOf(booking: BookingAPIEntity) {
  const { status, estimatedFareWithCurrency } = booking;
  if (!isCashRide(booking)) return status === 'COMPLETED' ? 'PaymentInApp' : detailsTexts.ChargedAfterTheRide;
  return hasUpi(estimatedFareWithCurrency.currency) ? detailsTexts.PayviacashorUPI : 'PayInCash';
}

export function bookedFareText(booking: BookingAPIEntity) {
  const { amount, currency } = booking.estimatedTotalFareWithCurrency ?? booking.estimatedFareWithCurrency;
  return formatCurrencyWithSymbol(amount, currency);
}
