/*
 * Sends the request for drivers, asks what came of it, and calls it off, each addressed by an
 * estimate's id. The answers to the polling and cancel calls go through decoders from which their
 * types are derived, so a field is changed in the decoder alone. A cancel that succeeds also
 * clears up around itself, while one that fails leaves everything as it was.
 */
import type { Value } from '@/api/codec/decoder';
import { each } from '@/api/codec/lists';
import { optional, record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import type { PaymentInstrument } from '@/api/entities/money/payments';
import { decodeQuoteAPIEntity } from '@/api/entities/rides/quotes';
import { decodeBatchConfig } from '@/api/entities/rides/rides';
import { apiEnums } from '@/api/enums/api-enums';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { wishTakenBack } from '@/app/http/once/open-calls-slice';
import { liveActivity } from '@/booking/live-activity';

/**
 * The list sits one level down, so offers are read as `selectedQuotes.selectedQuotes`.
 */
const decodeSelectListRes = record({ selectedQuotes: each(decodeQuoteAPIEntity) });

/** What drivers have answered so far. */
export const decodeQuotesResultResponse = record({
  batchConfig: optional(decodeBatchConfig),
  bookingId: optional(text),
  /** The booking that came of the estimate. */
  bookingIdV2: optional(text),
  selectedQuotes: optional(decodeSelectListRes),
});
export type QuotesResultResponse = Value<typeof decodeQuotesResultResponse>;

export const decodeCancelAPIResponse = record({
  result: apiEnums.CancelAPIResponseResult.decodeCancelAPIResponseResult,
});
export type CancelAPIResponse = Value<typeof decodeCancelAPIResponse>;

/** What drivers are asked for. */
export interface Select2Body {
  /** Estimates whose drivers are asked as well. */
  otherSelectedEstimates: readonly string[];
  /** The first driver who accepts gets the ride; otherwise the rider chooses among the offers. */
  autoAssignEnabled: boolean;
  isPetRide: boolean;
  billingCategory: 'PERSONAL' | 'BUSINESS';
  customerExtraFeeWithCurrency?: { amount: number; currency: string };
  paymentInstrument: PaymentInstrument;
  paymentMethodId?: string;
  selectedOfferId?: string;
}

/** From the chosen estimate to its booking. */
export const estimateApi = api.injectEndpoints({
  endpoints: build => ({
    estimateResults: build.query<QuotesResultResponse, string>({
      // An answer holds only for the moment: `keepUnusedDataFor: 0` drops it once nobody
      // subscribes, and `findBookingOf` forces a new request.
      query: estimateId => url`/estimate/${estimateId}/results`,
      transformResponse: answer(decodeQuotesResultResponse),
      keepUnusedDataFor: 0,
    }),
    postSelect2: build.mutation<unknown, { estimateId: string; body: Select2Body }>({
      // The answer isn't decoded and stays `unknown`; the booking is learnt from `bookingIdV2` in
      // `estimateResults`.
      query: ({ estimateId, body }) => ({ url: url`/estimate/${estimateId}/select2`, method: 'POST', body }),
    }),
    estimateEstimateIdCancelPost: build.mutation<CancelAPIResponse, { estimateId: string }>({
      query: ({ estimateId }) => ({ url: url`/estimate/${estimateId}/cancel?`, method: 'POST' }),
      transformResponse: answer(decodeCancelAPIResponse),
      async onQueryStarted(_, { dispatch, queryFulfilled }) {
        // A failed call becomes undefined and ends here, so the live activity goes on while
        // drivers may still be asked. Without the catch the rejection would go unhandled.
        if (!(await queryFulfilled.catch(() => undefined))) return;
        liveActivity.endSearch();
        // The string repeats the endpoint's name above, so both must be renamed together.
        dispatch(wishTakenBack('postSelect2'));
      },
    }),
  }),
});
