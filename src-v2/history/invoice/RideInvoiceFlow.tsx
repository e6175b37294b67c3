/*
 * Shows the invoice of a ride in one of two ways. Once the booking is loaded, BookingInvoice
 * derives a RideInvoice from it on each render. If the config asks for finance invoices and there
 * is a ride, FinanceInvoice previews and saves the backend's PDF; otherwise the receipt is drawn
 * as rows and its PDF is made from HTML. Both ways mail through the same function and name their
 * files alike.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { logEvent } from '@/app/analytics/log-event';
import { saveDocument } from '@/app/documents/save-document';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { getCurrency } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { PdfPreview } from '@/platform/documents/PdfPreview';
import { usePaidElsewhere } from '@/ride/after/use-paid-elsewhere';
import { usePastBooking } from '@/ride/after/use-past-trip';
import { isCancelledBooking } from '@/ride/fares/bill/ride-bill';
import { getFare } from '@/ride/fares/fare-lines';
import { pastRideTexts } from '../details/details-texts';
import { wholeDaysRange } from '../filter/ride-filter';
import { AmountRow, CostData } from '../receipt/AmountRow';
import { DueSum } from '../receipt/DueSum';
import { AdjustedFareSummary, ReceiptModeSelector, RefundNoticeChip } from '../receipt/receipt-pieces';
import type { ReceiptMode } from '../receipt/receipt-view';
import { Invoice, InvoiceCard, MissingInvoice } from './Invoice';
import { invoiceTexts } from './invoice-texts';
import { mailInvoices } from './mail-invoices';
import { receiptName, rideReceiptPdf } from './receipt-pdfs';
import { type RideInvoice, rideInvoiceOf } from './ride-invoice';
import { fetchInvoicePdf, useInvoicePdf } from './use-invoice-pdf';

/**
 * An invoice with taxData gets the Finnish word for invoice in its file name, others the English
 * one.
 */
const nameOf = ({ taxData, startTime }: RideInvoice) => receiptName(taxData ? 'Lasku' : 'Invoice', startTime);

function mail({ booking, startTime = '', endTime = '' }: RideInvoice, email: string) {
  // Date.parse gives NaN for an empty or unreadable time, and || replaces that. With both times
  // missing, the range runs from 0, the start of 1970, until now; the booking id still limits the
  // mail to this ride.
  const [from, to] = [Date.parse(startTime) || 0, Date.parse(endTime) || Date.now()];
  return mailInvoices({ email, bookingId: booking.id, ...wholeDaysRange(from, to) });
}

/**
 * The event is logged before saving starts, so it is recorded even if the save then fails.
 */
function print(invoice: RideInvoice) {
  const { booking, ride, view } = invoice;
  logEvent('USER_INTERCITY_SCHEDULED_RIDE_CONFIRMED', {
    'Base fare': getFare(booking.fareBreakup, 'BASE_FARE')?.amountText,
    Distance: booking.estimatedDistance,
    'Driver pickup charges': `${getCurrency(view.currency)} 10`,
    'Total fare': booking.estimatedTotalFare,
    'Ride completion timestamp': ride?.rideEndTime,
  });
  return saveDocument({ html: rideReceiptPdf(invoice) }, nameOf(invoice));
}

/** The invoice as the backend's finance service has made it. */
function FinanceInvoice({ invoice }: { invoice: RideInvoice }) {
  const t = useTranslate();
  // Shared by the preview and the download, so both ask for the same document. A cancelled booking
  // has its own type of invoice.
  const request = {
    referenceId: invoice.ride?.id,
    invoiceType: isCancelledBooking(invoice.booking) ? 'RideCancellation' : 'Ride',
  } as const;
  // onDamaged is handed to the preview as its error handler, while retry serves as the refetch of
  // LoadedContent.
  const { filePath, hasError, error, retry, onDamaged } = useInvoicePdf(request);
  // Reuses the file the preview has already fetched. Without one, say while it is still loading,
  // the PDF is fetched here first. If that fails, the rejection reaches the handler in Invoice,
  // which shows the toast.
  const download = async () =>
    saveDocument({ cached: filePath ?? (await fetchInvoicePdf(request)) }, nameOf(invoice));
  return (
    <Invoice
      scrolls={false}
      onDownload={download}
      onEmail={email => mail(invoice, email)}
      isBusiness={invoice.booking.billingCategory === 'BUSINESS'}
    >
      <LoadedContent query={{ data: filePath, isError: hasError, error, refetch: retry }}>
        {uri => <PdfPreview uri={uri} label={t(invoiceTexts.InvoicePreview)} onError={onDamaged} />}
      </LoadedContent>
    </Invoice>
  );
}

function BookingInvoice({ booking, firstMode }: { booking: BookingAPIEntity; firstMode: ReceiptMode }) {
  const t = useTranslate();
  const appName = useAppSelector(state => state.session.appName);
  const { invoiceFormat, enableFinanceInvoicePdf } = useAppSelector(selectAppConfig).flowConfig;
  // firstMode is only the starting value; later changes come from ReceiptModeSelector.
  const [mode, setMode] = useState(firstMode);
  const elsewhere = usePaidElsewhere(booking);
  // Derived anew on each render, so choosing another mode changes the rows and the total together.
  // print is given this same object, so the saved PDF follows the mode on screen.
  const invoice = rideInvoiceOf(booking, mode, { appName, invoiceFormat }, elsewhere);
  const { view, rows, paymentMethod, tipText } = invoice;
  // This return must stay below the hooks, as their order may not change between renders. A
  // booking without a ride keeps to the drawn receipt, since the finance request refers to the
  // ride's id.
  if (enableFinanceInvoicePdf && invoice.ride) return <FinanceInvoice invoice={invoice} />;
  return (
    <Invoice
      onDownload={() => print(invoice)}
      onEmail={email => mail(invoice, email)}
      isBusiness={invoice.booking.billingCategory === 'BUSINESS'}
    >
      <View style={{ gap: 12 }}>
        <ReceiptModeSelector
          modes={view.availableModes}
          selected={view.mode}
          onSelect={setMode}
          label="INVOICE"
        />
        <InvoiceCard totalKey={invoice.totalKey} finalAmount={invoice.finalAmount} endTime={invoice.endTime}>
          <CostData rows={invoice.rentalRows} />
          <CostData rows={rows} />
          <AdjustedFareSummary {...view} visible={view.mode === 'ADJUSTED'} />
          {!!paymentMethod && !invoice.due && (
            <AmountRow label={t(pastRideTexts.PaymentMethod)} value={paymentMethod} />
          )}
          {!!tipText && <AmountRow label={t(invoiceTexts.InvoiceTip)} value={tipText} />}
          <CostData rows={invoice.depositRows} />
          <DueSum due={invoice.due} currency={view.currency} />
          {view.mode === 'ORIGINAL' && (
            <RefundNoticeChip kind={view.noticeKind} amount={view.noticeAmount} currency={view.currency} />
          )}
        </InvoiceCard>
      </View>
    </Invoice>
  );
}

export function RideInvoiceFlow({
  bookingId,
  receiptMode = 'ORIGINAL',
}: {
  bookingId: string;
  receiptMode?: ReceiptMode;
}) {
  // BookingInvoice is mounted only when there is data, so its hooks can count on a booking.
  const query = usePastBooking(bookingId);
  return query.data ? (
    <BookingInvoice booking={query.data} firstMode={receiptMode} />
  ) : (
    <MissingInvoice query={query} />
  );
}
