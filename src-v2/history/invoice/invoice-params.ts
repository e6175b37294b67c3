/*
 * Tells an invoice screen whose invoice to show: a ride or a journey goes by its id, while a pass
 * brings its purchase data along.
 */
import type { PurchasedPassTransactionAPIEntity } from '@/api/entities/transit/passes';
import type { ReceiptMode } from '../receipt/receipt-view';

export interface PassInvoiceData extends Omit<PurchasedPassTransactionAPIEntity, 'refunds'> {
  /** The reference number of the first refund. */
  arn?: string;
}

export type InvoiceScreenParams =
  | { kind: 'RIDE'; bookingId: string; receiptMode?: ReceiptMode }
  | { kind: 'MULTIMODAL'; journeyId: string }
  | { kind: 'PASS'; passData: PassInvoiceData };
