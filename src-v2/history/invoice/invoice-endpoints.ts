/*
 * Adds two invoice calls to the shared api: one has the backend mail invoices, the other fetches a
 * single invoice as a PDF in base64. Each answer passes through a decoder, and the response types
 * are derived from those decoders, so a field is changed in one place only.
 */
import type { Value } from '@/api/codec/decoder';
import { each } from '@/api/codec/lists';
import { optional, record } from '@/api/codec/record';
import { int, number, text } from '@/api/codec/scalars';
import { decodeBookingAPIEntity } from '@/api/entities/rides/bookings';
import { type ApiEnum, apiEnums } from '@/api/enums/api-enums';
import { params, quoted } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/**
 * Only totalAmount may be absent from the answer.
 */
const decodeGenerateInvoiceRes = record({
  bookingAPIEntities: each(decodeBookingAPIEntity),
  invoiceId: text,
  message: text,
  status: apiEnums.InvoiceStatus.decodeInvoiceStatus,
  totalAmount: optional(number),
  totalBookings: int,
});
type GenerateInvoiceRes = Value<typeof decodeGenerateInvoiceRes>;

const decodeFinanceInvoicePdfResp = record({ invoiceNumber: text, pdfBase64: text });
type FinanceInvoicePdfResp = Value<typeof decodeFinanceInvoicePdfResp>;

export interface GenerateInvoiceReq {
  email: string;
  /** Without it, all bookings between the dates. */
  bookingId?: string;
  /**
   * Both dates are required even with a bookingId, so a caller that lacks a ride's times has to
   * supply some range.
   */
  startDate: string;
  endDate: string;
  billingCategories?: ApiEnum<'BillingCategory'>[];
  rideTypes?: ApiEnum<'RideBookingListV2RideType'>[];
}

export interface FinanceInvoiceReq {
  invoiceType: ApiEnum<'FinanceInvoicePdfInvoiceType'>;
  /** For a ride, the ride's id. */
  referenceId?: string;
}

/**
 * The PDF query keeps unused data for 0 seconds, so the long base64 text leaves the cache once
 * nothing subscribes to it.
 */
export const invoiceApi = api.injectEndpoints({
  endpoints: build => ({
    /** The backend mails the invoices. */
    rideBookingInvoiceGeneratePost: build.mutation<GenerateInvoiceRes, { body: GenerateInvoiceReq }>({
      query: ({ body }) => ({ url: '/rideBooking/invoice/generate?', method: 'POST', body }),
      transformResponse: answer(decodeGenerateInvoiceRes),
    }),

    financeInvoicePdfGet: build.query<FinanceInvoicePdfResp, FinanceInvoiceReq>({
      // The type goes through quoted before it enters the address, while the id is passed as it
      // is.
      query: ({ invoiceType, referenceId }) =>
        `/finance/invoice/pdf?${params({ invoiceType: quoted(invoiceType), referenceId })}`,
      transformResponse: answer(decodeFinanceInvoicePdfResp),
      keepUnusedDataFor: 0,
    }),
  }),
});
