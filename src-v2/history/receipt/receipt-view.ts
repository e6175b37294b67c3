/*
 * Works out the sums a receipt shows from a booking's bill: the total before refunds, what came
 * back, and what remains. Sums the bill lacks count as zero, and the adjusted mode is open only
 * once money has been returned; until then any requested mode becomes the original one.
 */
import type { ReceiptBooking } from '@/ride/fares/bill/ride-bill';

/** As first charged, or after the refunds that have come. */
export type ReceiptMode = 'ORIGINAL' | 'ADJUSTED';

export const usesDocumentInvoiceFormat = (format: string) => format === 'ferrox';

export const hasBillableReceipt = ({ isCancelled, cancellationCharge }: ReceiptBooking) =>
  !isCancelled || cancellationCharge > 0;

export function buildReceiptView(booking: ReceiptBooking | undefined, requested: ReceiptMode) {
  const { owed, paid, returned, onItsWay } = booking?.bill ?? {};
  const [charged = 0, settled = 0, pending = 0] = [owed, returned, onItsWay].map(sum => sum?.amount);
  const hasRefunds = settled > 0;
  // A ride that was paid ahead and called off has brought in more than its fee.
  const previousTotal = Math.max(charged, paid?.amount ?? 0);
  // With a fee of 50, 200 paid ahead and 150 returned, previousTotal is 200 and newTotal 50. Had
  // only 100 come back, the minimum would still hold it at 50.
  const newTotal = Math.min(charged, Math.round((previousTotal - settled) * 100) / 100);
  const mode = hasRefunds ? requested : 'ORIGINAL';
  const availableModes: ReceiptMode[] = hasRefunds ? ['ORIGINAL', 'ADJUSTED'] : ['ORIGINAL'];
  return {
    hasRefunds,
    availableModes,
    mode,
    previousTotal,
    refundTotal: settled,
    newTotal,
    headlineAmount: mode === 'ADJUSTED' ? newTotal : charged,
    currency: booking?.estimatedFareWithCurrency.currency ?? 'INR',
    noticeKind: hasRefunds ? ('REFUNDED' as const) : pending > 0 ? ('INITIATED' as const) : undefined,
    noticeAmount: hasRefunds ? settled : pending,
  };
}
export type ReceiptView = ReturnType<typeof buildReceiptView>;
