/*
 * Tells the invoice screen what to bill, by `kind`: a ride or a journey comes as an id, whereas a
 * pass brings its own data along.
 */
import type { ReceiptMode } from '../receipt/receipt-view';

export interface PassInvoiceData {
  id: string;
  passName?: string;
  passCode: string;
  amount: number;
  startDate: string;
  endDate: string;
  createdAt: string;
  status: string;
  passType?: string;
  /** Of its first refund. */
  arn?: string;
}

export type InvoiceScreenParams =
  | { kind: 'RIDE'; bookingId: string; receiptMode?: ReceiptMode }
  | { kind: 'MULTIMODAL'; journeyId: string }
  | { kind: 'PASS'; passData: PassInvoiceData };
