/*
 * Works out what a ride's invoice says. `toReceiptBooking` settles what is owed and due,
 * `buildReceiptView` turns that into the headline total and its currency, and the rows come from
 * the tax data in document editions or from `fareRowsOf` elsewhere. Amounts come out as finished
 * text, so a change of language or currency needs a new call.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { isRental, rideThatCounts } from '@/booking/booking-kind';
import { formatDistance } from '@/i18n/formats/distance';
import { formatNumber } from '@/i18n/formats/numbers';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { type AnyTextKey, getTranslationString as t } from '@/i18n/translate';
import { duesTexts } from '@/payments/dues/dues-texts';
import { listedTipOf } from '@/ride/after/tip/send-tip';
import { rideSeconds } from '@/ride/fares/bill/compute-fare-breakdown';
import { depositRowsOf } from '@/ride/fares/bill/deposit-bill';
import { isFeePaidLater, nothingElsewhere, toReceiptBooking } from '@/ride/fares/bill/ride-bill';
import { moneyText } from '@/ride/fares/fare-lines';
import { getFerroxInvoiceFareBreakdown } from '@/ride/fares/invoice-lines';
import { type FareRow, fareRowsOf, fareRowTexts, feePaidWithText } from '../receipt/fare-rows';
import { getInstrumentLabel } from '../receipt/instrument-label';
import { buildReceiptView, type ReceiptMode, usesDocumentInvoiceFormat } from '../receipt/receipt-view';
import { type FerroxInvoiceData, processFerroxInvoiceData, withVatInToll } from './ferrox-invoice-data';
import { invoiceTexts as texts } from './invoice-texts';

/**
 * The tax items of a booking. A cancelled ride owes its fee and not the fare, so its fare breakup
 * is left out and the amount owed stands alone under the name of the fee.
 */
function taxDataOf(booking: BookingAPIEntity, paymentMethod: string) {
  const receipt = toReceiptBooking(booking);
  const fare = getFerroxInvoiceFareBreakdown(
    receipt.isCancelled ? [] : booking.fareBreakup,
    receipt.bill.owed.amount,
  );
  const combinedFareLabel = receipt.isCancelled ? t(fareRowTexts.CancellationFee) : fare.combinedFareLabel;
  // The VAT goes into the toll before the table is made. An empty payment method is passed on as
  // none.
  return processFerroxInvoiceData(withVatInToll({ ...fare, combinedFareLabel }), paymentMethod || undefined);
}

/** "9", "25.5" */
export const rateText = (rate: number) => formatNumber(rate, Number.isInteger(rate) ? 0 : 1);

/**
 * Splits an item into its net amount and, where there is VAT, a second row for it: 5.50 with 1.40
 * VAT gives two rows that add up to 6.90. An item without VAT stays one row.
 */
const taxRowsOf = ({ tableRows }: FerroxInvoiceData, money: (amount: number) => string): FareRow[] =>
  tableRows.flatMap(({ description, amountWithoutVat, vatRate, vatAmount }) => [
    { title: description, key: description, amountText: money(Number(amountWithoutVat)) },
    ...(Number(vatAmount) > 0
      ? [
          {
            title: `${description} VAT`,
            key: t(texts.InvoiceVatAt, [rateText(vatRate)]),
            amountText: money(Number(vatAmount)),
          },
        ]
      : []),
  ]);

/** The time and distance that a rental was booked with, and how much longer it took. */
function rentalRowsOf(booking: BookingAPIEntity): FareRow[] {
  if (!isRental(booking)) return [];
  const { estimatedDuration = 0, estimatedDistance } = booking;
  // A part that is missing or 0 is falsy here and is filtered out before the join, so no lone dot
  // is left.
  const booked = [
    estimatedDuration && formatTimeFromSeconds(estimatedDuration, true),
    estimatedDistance && formatDistance(estimatedDistance),
  ];
  // Full minutes beyond the booked time: 10,110 seconds against 7,200 give 48. A rental that ended
  // early comes out negative and gets no row, nor does one without a booked duration, whose whole
  // ride would count as extra.
  const extraMinutes = Math.floor((rideSeconds(booking) - estimatedDuration) / 60);
  // `title` keeps the untranslated text key, while `key` holds the words that the receipt prints.
  const row = (textKey: AnyTextKey, amountText: string) => ({ title: textKey, key: t(textKey), amountText });
  return [
    row(texts.InvoiceRental, booked.filter(Boolean).join(' · ')),
    ...(estimatedDuration && extraMinutes > 0
      ? [row(texts.InvoiceExtraTime, formatTimeFromSeconds(extraMinutes * 60, true))]
      : []),
  ];
}

/** All that a ride's invoice says, for the screen and the PDF alike. */
export function rideInvoiceOf(
  booking: BookingAPIEntity,
  mode: ReceiptMode,
  edition: { appName: string; invoiceFormat: string },
  elsewhere = nothingElsewhere,
) {
  const ride = rideThatCounts(booking);
  const receipt = toReceiptBooking(booking, elsewhere);
  const isDocument = usesDocumentInvoiceFormat(edition.invoiceFormat);
  // A document is either the first one or the adjusted one. Elsewhere the one invoice holds the refunds.
  const view = buildReceiptView(receipt, isDocument ? mode : 'ADJUSTED');
  // Bound to the currency of the view, so rows, tip and total can't differ in it.
  const money = (amount: number) => moneyText({ amount, currency: view.currency });
  const isUnpaid = receipt.bill.due.amount > 0;
  const instrument = isUnpaid
    ? t(duesTexts.NotPaidYet)
    : getInstrumentLabel(booking.cardInfo, booking.paymentInstrument);
  // A fee that is collected later goes before the instrument, and before the note that it isn't
  // paid: a cancelled cash ride says "With your next ride".
  const paymentMethod = isFeePaidLater(booking) ? feePaidWithText(elsewhere) : instrument;
  // Needs the payment method, so it comes after it.
  const taxData = isDocument ? taxDataOf(booking, paymentMethod) : undefined;
  const tip = listedTipOf(booking);
  // A ride that was cancelled before it began has no start, so its invoice is dated by when the
  // ride, or else the booking, was made.
  const startTime = ride?.rideStartTime ?? ride?.createdAt ?? booking.createdAt;
  return {
    booking,
    ride,
    view,
    money,
    paymentMethod,
    taxData,
    rentalRows: rentalRowsOf(booking),
    rows: taxData ? taxRowsOf(taxData, money) : fareRowsOf(booking, edition.appName, elsewhere),
    finalAmount: money(view.headlineAmount),
    totalKey: isUnpaid ? texts.InvoiceRowTotal : texts.TotalPaid,
    /** They are no part of the total. */
    tipText: tip ? money(tip) : undefined,
    depositRows: depositRowsOf(booking),
    /** The card was to be charged with this, and wasn't. */
    due: elsewhere.due,
    startTime,
    endTime: ride?.rideEndTime ?? startTime,
  };
}
/**
 * Follows from what the function returns, so a field added there reaches the receipt without a
 * second declaration.
 */
export type RideInvoice = ReturnType<typeof rideInvoiceOf>;
