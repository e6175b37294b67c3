import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { cancellationFeeOf, isFeeOnNextRide, rideThatCounts } from '@/booking/booking-kind';
import { getFinalOfferFare } from '@/offers/fares/offer-fares';
import { type Bill, billFor, isComing, isSettled, type Sum, sumOfAmounts } from '@/payments/bill';
import { refundsOfRide } from '@/payments/refunds/extract-refund-data';
import { getOfferAdjustedFare } from '../invoice-lines';

export const isCancelledBooking = ({ status }: BookingAPIEntity) =>
  status === 'CANCELLED' || status === 'REALLOCATED';

export const isFeePaidLater = (booking: BookingAPIEntity) =>
  isCancelledBooking(booking) && isFeeOnNextRide(booking);

/** The parts of a booking that have to do with money. */
function extractOf(booking: BookingAPIEntity) {
  const ride = rideThatCounts(booking);
  return {
    id: booking.id,
    refunds: refundsOfRide(booking),
    computedPrice: ride?.computedPriceWithCurrency?.amount,
    estimatedFareWithCurrency: booking.estimatedFareWithCurrency,
    offerAmountSaved: ride?.selectedOffers?.totalAmountSaved,
    offerPostAmount: getFinalOfferFare(ride?.selectedOffers),
    isCancelled: isCancelledBooking(booking),
    cancellationCharge: cancellationFeeOf(booking),
  };
}
type Extract = ReturnType<typeof extractOf>;

export function fareAfterOffers(booking: BookingAPIEntity) {
  const { computedPrice, estimatedFareWithCurrency, offerAmountSaved, offerPostAmount } = extractOf(booking);
  return getOfferAdjustedFare(
    computedPrice,
    estimatedFareWithCurrency.amount,
    offerAmountSaved,
    offerPostAmount,
  );
}

/** What a ride's own record doesn't tell of its money. */
export interface PaidElsewhere {
  /** The card wasn't charged for this much. */
  due: number;
  /** The later ride with which the fee of this cancelled one was paid. */
  feePaidWith?: BookingAPIEntity;
  /** The cancelled rides whose fees this one holds. */
  feesPaidHere: readonly BookingAPIEntity[];
}
export const nothingElsewhere: PaidElsewhere = { due: 0, feesPaidHere: [] };

/** The fee of a cancelled ride, also if it was waived since. */
export const feeAsCharged = (booking: BookingAPIEntity) =>
  rideThatCounts(booking)?.cancellationChargesOnCancel ?? 0;

/** What was paid for a ride that was called off. Where more comes back than its fee, it was paid ahead. */
function paidForCancelled(booking: BookingAPIEntity, { refunds, cancellationCharge: fee }: Extract): Sum {
  const back = sumOfAmounts(refunds.filter(refund => isSettled(refund) || isComing(refund)));
  return {
    amount: back > fee ? fee + back : fee,
    at: booking.cardInfo?.paymentInitiatedAt ?? booking.createdAt,
  };
}

/** What a ride has cost the rider, and what became of the money. */
export function billOfRide(booking: BookingAPIEntity, elsewhere = nothingElsewhere): Bill {
  const { due, feePaidWith } = elsewhere;
  const extract = extractOf(booking);
  if (extract.isCancelled) {
    const fee = { amount: extract.cancellationCharge, at: booking.createdAt };
    const withNextRide = { amount: feePaidWith ? feeAsCharged(booking) : 0, at: feePaidWith?.rideEndTime };
    const paid = isFeeOnNextRide(booking) ? withNextRide : paidForCancelled(booking, extract);
    return billFor(fee, paid, extract.refunds);
  }
  const fare = { amount: fareAfterOffers(booking), at: booking.rideEndTime };
  const paid = {
    amount: Math.max(0, fare.amount - due),
    at: booking.cardInfo?.paymentInitiatedAt ?? booking.rideEndTime,
  };
  return billFor(fare, paid, extract.refunds);
}

/** What a receipt is made of. */
export const toReceiptBooking = (booking: BookingAPIEntity, elsewhere?: PaidElsewhere) => ({
  ...extractOf(booking),
  bill: billOfRide(booking, elsewhere),
});
export type ReceiptBooking = ReturnType<typeof toReceiptBooking>;
