import { getTranslationString as t } from '@/i18n/translate';
import type { FerroxInvoiceBreakdown } from '@/ride/fares/invoice-lines';
import { invoiceTexts as texts } from './invoice-texts';

const inCents = (amount: number) => Math.round(amount * 100) || 0;
const written = (cents: number) => (cents / 100).toFixed(2);

/**
 * A rate with the given steps per per cent. VAT was rounded to cents, so the plainest rate
 * that gives it is the one charged.
 */
function percent(vat: number, net: number, steps: number) {
  if (net <= 0) return 0;
  const rate = (vat / net) * 100;
  const inSteps = (each: number) => Math.round(rate * each) / each;
  const plain = [1, 2].map(inSteps).find(each => Math.round((net * each) / 100) === vat);
  return plain ?? inSteps(steps);
}

const rowOf = (description: string, net: number, vat: number) => ({
  description,
  amountWithoutVat: written(net),
  vatRate: percent(vat, net, 10),
  vatAmount: written(vat),
  total: written(net + vat),
});

/** A fare lists a toll and its VAT apart; on an invoice the toll's charge includes its VAT. */
export const withVatInToll = (fare: FerroxInvoiceBreakdown) => ({
  ...fare,
  tollCharge: fare.tollCharge + fare.tollVat,
});

/**
 * The table and the sums of an invoice that is a tax document. Amounts are texts
 * with two decimals, rates per cent.
 */
export function processFerroxInvoiceData(fare: FerroxInvoiceBreakdown, paymentMethod = t(texts.PaidByCard)) {
  const [net, vat, total] = [
    inCents(fare.amountWithoutVat),
    inCents(fare.rideVat),
    inCents(fare.totalAmount),
  ];
  const [toll, tollVat] = [Math.max(0, inCents(fare.tollCharge)), inCents(fare.tollVat)];
  const tollNet = toll - tollVat;
  const additionalCharges = fare.additionalFares
    .filter(({ key }) => !/toll|vat/i.test(key) && key.toLowerCase() !== t(texts.TollRoad).toLowerCase())
    .map(({ key, amount }) => ({ label: `${key}:`, amount: written(inCents(amount)) }));
  const rideRow = rowOf(fare.combinedFareLabel || t(texts.TripPrice), net, vat);
  return {
    tableRows: toll > 0 ? [rideRow, rowOf(t(texts.TollRoad), tollNet, tollVat)] : [rideRow],
    summary: {
      rideSubtotal: written(net),
      rideVatAmount: written(vat),
      rideVatRate: percent(vat, net, 100),
      tollSubtotal: toll > 0 ? written(tollNet) : undefined,
      tollVatRate: toll > 0 ? percent(tollVat, tollNet, 100) : undefined,
      tollVatAmount: tollVat > 0 ? written(tollVat) : undefined,
      totalIncludingVat: written(total),
      additionalCharges,
      grandTotal: additionalCharges.length > 0 || total !== net + vat + toll ? written(total) : undefined,
    },
    paymentMethod,
  };
}
export type FerroxInvoiceData = ReturnType<typeof processFerroxInvoiceData>;
