import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { cancellationFeeOf, isFeeOnNextRide, rideThatCounts } from '@/booking/booking-kind';
import { getFinalOfferFare } from '@/offers/fares/offer-fares';
import { getPendingRefundTotal, getSettledRefundTotal } from '@/payments/refunds/refund-data';
import { getOfferAdjustedFare } from '@/ride/fares/invoice-lines';

/** As first charged, or after the refunds that have come. */
export type ReceiptMode = 'ORIGINAL' | 'ADJUSTED';

export const usesDocumentInvoiceFormat = (format: string) => format === 'ferrox';

export const isCancelledBooking = ({ status }: BookingAPIEntity) =>
  status === 'CANCELLED' || status === 'REALLOCATED';

export function toReceiptBooking(booking: BookingAPIEntity) {
  const ride = rideThatCounts(booking);
  return {
    id: booking.id,
    refunds: booking.refunds ?? [],
    computedPrice: ride?.computedPriceWithCurrency?.amount,
    estimatedFareWithCurrency: booking.estimatedFareWithCurrency,
    offerAmountSaved: ride?.selectedOffers?.totalAmountSaved,
    offerPostAmount: getFinalOfferFare(ride?.selectedOffers),
    isCancelled: isCancelledBooking(booking),
    cancellationCharge: cancellationFeeOf(booking),
  };
}
export type ReceiptBooking = ReturnType<typeof toReceiptBooking>;

export const fareAfterOffers = (booking: ReceiptBooking) =>
  getOfferAdjustedFare(
    booking.computedPrice,
    booking.estimatedFareWithCurrency.amount,
    booking.offerAmountSaved,
    booking.offerPostAmount,
  );

/** A cancelled ride costs its fee. */
export const chargedAmountOf = (booking: ReceiptBooking) =>
  booking.isCancelled ? booking.cancellationCharge : fareAfterOffers(booking);

export const isFeePaidLater = (booking: BookingAPIEntity) =>
  isCancelledBooking(booking) && isFeeOnNextRide(booking);

export const hasBillableReceipt = ({ isCancelled, cancellationCharge }: ReceiptBooking) =>
  !isCancelled || cancellationCharge > 0;

export function buildReceiptView(booking: ReceiptBooking | undefined, requested: ReceiptMode) {
  const settled = getSettledRefundTotal(booking?.refunds ?? []);
  const pending = getPendingRefundTotal(booking?.refunds ?? []);
  const hasRefunds = settled > 0;
  const charged = booking ? chargedAmountOf(booking) : 0;
  // More came back than the fee, so the ride was paid ahead and the fee is what was kept of it.
  const wasPrepaid = !!booking?.isCancelled && settled > charged;
  const newTotal = wasPrepaid ? charged : Math.round((charged - settled) * 100) / 100;
  const mode = hasRefunds ? requested : 'ORIGINAL';
  const availableModes: ReceiptMode[] = hasRefunds ? ['ORIGINAL', 'ADJUSTED'] : ['ORIGINAL'];
  return {
    hasRefunds,
    availableModes,
    mode,
    previousTotal: wasPrepaid ? charged + settled : charged,
    refundTotal: settled,
    newTotal,
    headlineAmount: mode === 'ADJUSTED' ? newTotal : charged,
    currency: booking?.estimatedFareWithCurrency.currency ?? 'INR',
    noticeKind: hasRefunds ? ('REFUNDED' as const) : pending > 0 ? ('INITIATED' as const) : undefined,
    noticeAmount: hasRefunds ? settled : pending,
  };
}
export type ReceiptView = ReturnType<typeof buildReceiptView>;
