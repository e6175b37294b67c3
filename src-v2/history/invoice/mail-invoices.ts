import { classifyApiError } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { dispatch } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { type GenerateInvoiceReq, invoiceApi } from './invoice-endpoints';
import { invoiceTexts } from './invoice-texts';

/** Has invoices mailed and tells the rider. That an export found no rides is left to the caller to tell. */
export async function mailInvoices(body: GenerateInvoiceReq): Promise<'sent' | 'nothing' | 'failed'> {
  const { data, error } = await dispatch(
    invoiceApi.endpoints.rideBookingInvoiceGeneratePost.initiate({ body }),
  );
  if (data?.totalBookings === 0 && !body.bookingId) return 'nothing';
  // The bookings of a request that the backend is still working on may not be counted yet.
  const isTaken = data?.status === 'PROCESSING' || (data?.status === 'COMPLETED' && data.totalBookings > 0);
  if (isTaken) {
    showToast(invoiceTexts.InvoiceSentSuccessfully, { tone: 'success', durationMs: 2000 });
    return 'sent';
  }
  logger.error('Error generating invoice:', error ?? data?.message);
  const failure = classifyApiError(error);
  showToast(failure.kind === 'business' ? { text: failure.message } : 'Somethingwentwrong', {
    tone: 'danger',
    durationMs: 2000,
  });
  return 'failed';
}
