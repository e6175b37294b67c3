import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { endOf, wayToPay } from '@/booking/booking-kind';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { hasUpi } from '@/payments/has-upi';
import { detailsTexts } from '../shared/details/details-texts';
import type { FareProps } from '../shared/details/FareHeader';
import { paidFareText } from './bill/compute-fare-breakdown';

/** By then a driver who takes cash has long gone with it. */
const CASH_IS_PAID_MS = 3_600_000;

/**
 * The key of what a rider reads about how a ride is paid; nothing where that
 * isn't known, or lies behind them.
 */
export function paymentTextOf(booking: BookingAPIEntity) {
  const { status, estimatedFareWithCurrency } = booking;
  const way = wayToPay(booking);
  if (way === 'notKnown') return undefined;
  if (way === 'inApp') return status === 'COMPLETED' ? 'PaymentInApp' : detailsTexts.ChargedAfterTheRide;
  if (serverNow() - (endOf(booking) ?? Infinity) > CASH_IS_PAID_MS) return undefined;
  return hasUpi(estimatedFareWithCurrency.currency) ? detailsTexts.PayviacashorUPI : 'PayInCash';
}

/** The same for as long as it is on the screen. */
export const usePaymentText = (booking?: BookingAPIEntity) =>
  useEachSecond(() => booking && paymentTextOf(booking));

export function bookedFareText(booking: BookingAPIEntity) {
  const { amount, currency } = booking.estimatedTotalFareWithCurrency ?? booking.estimatedFareWithCurrency;
  return formatCurrencyWithSymbol(amount, currency);
}

/** The review waits while an SOS goes on, so the ride itself tells what its driver may ask for. */
export function fareOf(booking: BookingAPIEntity, ride: RideAPIEntity | undefined): FareProps {
  const isFinal = booking.status === 'COMPLETED' && !!ride;
  const fare = isFinal ? paidFareText(booking) : bookedFareText(booking);
  return { fare, isFinal };
}
