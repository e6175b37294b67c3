/*
 * Serves ride documents as small PDFs made on the spot, and takes requests to mail invoices. The
 * two PDF routes share pdfFault, which turns their answer into a 404 or a file cut short.
 * mailInvoices sends nothing: it picks bookings much as the booking list does, notes the outcome
 * in mailedInvoices and returns how many it found.
 */
import { itemsOf } from '@/api/codec/decoder';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockChoice } from '../panel-controls';
import { bookingRecord } from '../ride/booking-record';
import { mockBookings, statusesOf } from '../ride/mock-bookings';
import { storedRecord } from '../stored-record';
import { rideTypes, timeOf } from './booking-list';
import { smallPdf } from './small-pdf';

export const pdfFault = mockChoice('pdfFault', 'PDFs', {
  none: 'Are sound',
  damaged: 'Are damaged',
  missing: 'Answer 404',
});
export const mailedInvoices = storedRecord<{ list: string[] }>('mailed_invoices', { list: [] });

const notFound = () => refused(404, 'DOCUMENT_NOT_FOUND', 'There is no such document');
/**
 * Forty characters keep the PDF header but lose the cross-reference table and trailer, so a reader
 * gets a file that starts well and cannot be opened normally.
 */
const asServed = (pdf: string) => (pdfFault.get() === 'damaged' ? pdf.slice(0, 40) : pdf);

async function financeInvoice({ query }: MockRequest) {
  if (pdfFault.get() === 'missing') return notFound();
  const { fareBreakup, rideList, createdAt } = await bookingRecord(
    mockBookings.ofRide(query.get('referenceId')),
  );
  const invoiceNumber = `INV/${rideList[0]?.shortRideId}`;
  // smallPdf turns characters outside plain ASCII into question marks, which also keeps btoa below
  // from throwing on them.
  const pdf = smallPdf(`Tax invoice ${invoiceNumber}`, [
    `Date: ${createdAt?.slice(0, 10)}`,
    `Driver: ${rideList[0]?.driverName}`,
    '',
    ...fareBreakup.map(
      ({ description, amountWithCurrency: price }) =>
        `${description.replaceAll('_', ' ')}: ${price.currency} ${price.amount.toFixed(2)}`,
    ),
  ]);
  return { invoiceNumber, pdfBase64: btoa(asServed(pdf)) };
}

function certificate({ params }: MockRequest) {
  if (pdfFault.get() === 'missing') return notFound();
  const pdf = smallPdf('Certificate of insurance', [
    'Personal accident cover',
    `Ride: ${params.file?.replace('.pdf', '')}`,
  ]);
  // The certificate goes out as raw PDF bytes, unlike the invoice, which travels as base64 inside
  // JSON.
  return new Response(asServed(pdf), { headers: { 'Content-Type': 'application/pdf' } });
}

function mailInvoices({ body }: MockRequest) {
  if (!String(body.email).includes('@'))
    return refused(400, 'INVALID_REQUEST', 'This e-mail address is not valid');
  // A filter that is not given lets every booking through.
  const allows = (given: unknown, value: string) => !given || itemsOf(given).includes(value);
  // A date that does not parse becomes NaN and fails both comparisons below, so a search without a
  // bookingId then finds nothing.
  const [from, to] = [Date.parse(String(body.startDate)), Date.parse(String(body.endDate))];
  // A named booking skips the status, date, type and billing checks.
  const found = body.bookingId
    ? [mockBookings.find(String(body.bookingId))]
    : [mockBookings.current(), ...mockBookings.history()]
        .filter(
          booking =>
            statusesOf(booking).booking === 'COMPLETED' && timeOf(booking) >= from && timeOf(booking) <= to,
        )
        .filter(
          ({ trip }) =>
            allows(body.rideTypes, rideTypes[trip.kind]) &&
            allows(body.billingCategories, trip.isBusiness ? 'BUSINESS' : 'PERSONAL'),
        );
  // Three matches add one line that starts with "3 to"; no match leaves the record as it was.
  if (found.length > 0)
    mailedInvoices.set({ list: [...mailedInvoices.get().list, `${found.length} to ${body.email}`] });
  return {
    bookingAPIEntities: [],
    invoiceId: 'mock-invoice',
    message: 'Accepted',
    status: 'PROCESSING',
    totalBookings: found.length,
  };
}

export const documentRoutes = [
  createRoute('GET', '/finance/invoice/pdf', financeInvoice),
  createRoute('GET', '/policies/:file', certificate),
  createRoute('POST', '/rideBooking/invoice/generate', mailInvoices),
];
