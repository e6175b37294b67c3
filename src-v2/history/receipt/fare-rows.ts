import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { defineTexts } from '@/i18n/define-texts';
import { formatDay, formatDayAndClock } from '@/i18n/formats/dates';
import { getTranslationString as t } from '@/i18n/translate';
import { FEE_OF_EARLIER_RIDE } from '@/ride/fares/bill/fee-on-next-ride';
import { nothingElsewhere, type PaidElsewhere, toReceiptBooking } from '@/ride/fares/bill/ride-bill';
import { type FareLine, moneyText } from '@/ride/fares/fare-lines';
import { getInvoiceFare } from '@/ride/fares/invoice-lines';
import { buildReceiptView } from './receipt-view';

export const fareRowTexts = defineTexts({
  CancellationFee: 'Cancellation fee',
  FeeIsPaidLater: 'With your next ride',
  FeeWasPaidWith: 'With your ride of {0}',
  FeeOfCancelledRide: 'Cancellation fee for your ride of {0}',
  FeeOfEarlierRide: 'Cancellation fee for an earlier ride',
  OfferSaving: 'Offer',
  RefundedSum: 'Refunded',
  RefundedOn: 'Refunded on {0}',
});

export type FareRow = Pick<FareLine, 'title' | 'key' | 'amountText'>;

const timeOf = ({ rideScheduledTime, createdAt = '' }: BookingAPIEntity) =>
  formatDayAndClock(rideScheduledTime ?? createdAt);

/** With which ride the fee of a cancelled one is paid. */
export const feePaidWithText = ({ feePaidWith }: PaidElsewhere) =>
  feePaidWith ? t(fareRowTexts.FeeWasPaidWith, [timeOf(feePaidWith)]) : t(fareRowTexts.FeeIsPaidLater);

function labelOf({ title, key }: FareLine, { feesPaidHere }: PaidElsewhere) {
  if (title !== FEE_OF_EARLIER_RIDE) return key.replace(/\bVat\b/, 'VAT');
  return feesPaidHere.length > 0
    ? t(fareRowTexts.FeeOfCancelledRide, [feesPaidHere.map(timeOf).join(', ')])
    : t(fareRowTexts.FeeOfEarlierRide);
}

/** What a ride's total is made of, without refunds. A tip is left out, since it is charged on its own. */
function chargedRowsOf(booking: BookingAPIEntity, appName: string, elsewhere: PaidElsewhere): FareRow[] {
  const receipt = toReceiptBooking(booking);
  const { isCancelled, cancellationCharge, offerAmountSaved, estimatedFareWithCurrency: price } = receipt;
  const money = (amount: number) => moneyText({ ...price, amount });
  if (isCancelled)
    return cancellationCharge > 0
      ? [
          {
            title: 'CANCELLATION_FEE',
            key: t(fareRowTexts.CancellationFee),
            amountText: money(cancellationCharge),
          },
        ]
      : [];
  const items = booking.fareBreakup.filter(({ description }) => description !== 'RIDE_TIP');
  const rows: FareRow[] = getInvoiceFare(items, appName, booking.isPetRide).map(row => ({
    ...row,
    key: labelOf(row, elsewhere),
  }));
  // The items of some rides hold the offer already, and add up to the total as they are.
  const sum = items.reduce((total, { amountWithCurrency }) => total + amountWithCurrency.amount, 0);
  if (offerAmountSaved && Math.abs(sum - receipt.bill.owed.amount) >= 1)
    rows.push({
      title: 'OFFER',
      key: t(fareRowTexts.OfferSaving),
      amountText: `-${money(offerAmountSaved)}`,
    });
  return rows;
}

/** What came back of the charge; nothing for a ride that was paid ahead, whose fee is what was kept. */
function refundRowsOf(booking: BookingAPIEntity): FareRow[] {
  const receipt = toReceiptBooking(booking);
  const { owed, returned } = receipt.bill;
  const { newTotal, currency } = buildReceiptView(receipt, 'ADJUSTED');
  const amount = owed.amount - newTotal;
  if (amount <= 0) return [];
  const key = returned.at
    ? t(fareRowTexts.RefundedOn, [formatDay(returned.at)])
    : t(fareRowTexts.RefundedSum);
  return [{ title: 'REFUND', key, amountText: `- ${moneyText({ amount, currency })}` }];
}

/** All that a ride cost, line by line, with what came back. */
export const fareRowsOf = (booking: BookingAPIEntity, appName: string, elsewhere = nothingElsewhere) => [
  ...chargedRowsOf(booking, appName, elsewhere),
  ...refundRowsOf(booking),
];
