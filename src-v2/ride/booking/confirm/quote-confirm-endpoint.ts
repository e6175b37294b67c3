/*
 * Adds the request that confirms a quote to the shared API, with a decoder for its answer. The
 * quote id goes into the path, the other arguments into the query string, and the decoder also
 * supplies the result type.
 */
import type { Value } from '@/api/codec/decoder';
import { optional, record, withPlainReason } from '@/api/codec/record';
import { boolean, int, number, text } from '@/api/codec/scalars';
import { params, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/**
 * Booking id and TTL are required; the two booking fee fields may be missing.
 */
const decodeConfirmRes = record({
  bookingId: withPlainReason(text),
  confirmTtl: withPlainReason(int),
  /** To be paid before the booking goes on. */
  bookingDepositAmount: optional(number),
  bookingFeePending: optional(boolean),
});
type ConfirmRes = Value<typeof decodeConfirmRes>;

interface QuoteConfirmation {
  quoteId: string;
  paymentMethodId?: string;
  paymentInstrument?: string;
  selectedOfferId?: string;
  supportsBookingDeposit?: boolean;
}

/** Books a fixed offer. */
export const quoteConfirmApi = api.injectEndpoints({
  endpoints: build => ({
    rideSearchQuotesQuoteIdConfirmPost: build.mutation<ConfirmRes, QuoteConfirmation>({
      // Code in open-request.ts spells out this endpoint's name and path to recognise its open
      // call, so change them together.
      query: ({ quoteId, paymentMethodId, paymentInstrument, selectedOfferId, supportsBookingDeposit }) => ({
        url:
          url`/rideSearch/quotes/${quoteId}/confirm?` +
          params({ paymentMethodId, paymentInstrument, selectedOfferId, supportsBookingDeposit }),
        method: 'POST',
      }),
      transformResponse: answer(decodeConfirmRes),
    }),
  }),
});
