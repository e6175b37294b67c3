import type { Value } from '@/api/codec/decoder';
import { optional, record, reworded } from '@/api/codec/record';
import { boolean, int, number, text } from '@/api/codec/scalars';
import { params, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

const decodeConfirmRes = record({
  bookingId: reworded(text, { missing: 'bookingId not found', bad: 'bookingId not found' }),
  confirmTtl: reworded(int, { missing: 'confirmTtl not found', bad: 'confirmTtl not found' }),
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
