import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { defineTexts } from '@/i18n/define-texts';
import { getTranslationString } from '@/i18n/translate';
import { type FareLine, moneyText } from '@/ride/fares/fare-lines';
import { getInvoiceFare } from '@/ride/fares/invoice-lines';
import { fareAfterOffers, toReceiptBooking } from './receipt-view';

export const fareRowTexts = defineTexts({
  CancellationFee: 'Cancellation fee',
  FeeIsPaidLater: 'With your next ride',
  OfferSaving: 'Offer',
});

export type FareRow = Pick<FareLine, 'title' | 'key' | 'amountText'>;

/** What a ride's total is made of. A tip is left out, since it is charged on its own. */
export function fareRowsOf(booking: BookingAPIEntity, appName: string): FareRow[] {
  const receipt = toReceiptBooking(booking);
  const { isCancelled, cancellationCharge, offerAmountSaved, estimatedFareWithCurrency: price } = receipt;
  const money = (amount: number) => moneyText({ ...price, amount });
  if (isCancelled) {
    const key = getTranslationString(fareRowTexts.CancellationFee);
    return cancellationCharge > 0
      ? [{ title: 'CANCELLATION_FEE', key, amountText: money(cancellationCharge) }]
      : [];
  }
  const items = booking.fareBreakup.filter(({ description }) => description !== 'RIDE_TIP');
  const rows: FareRow[] = getInvoiceFare(items, appName, booking.isPetRide).map(row => ({
    ...row,
    key: row.key.replace(/\bVat\b/, 'VAT'),
  }));
  // The items of some rides hold the offer already, and add up to the total as they are.
  const sum = items.reduce((total, { amountWithCurrency }) => total + amountWithCurrency.amount, 0);
  if (offerAmountSaved && Math.abs(sum - fareAfterOffers(receipt)) >= 1)
    rows.push({
      title: 'OFFER',
      key: getTranslationString(fareRowTexts.OfferSaving),
      amountText: `-${money(offerAmountSaved)}`,
    });
  return rows;
}
