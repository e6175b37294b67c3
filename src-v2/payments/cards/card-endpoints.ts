/*
 * Adds the calls for saved cards to the app's shared API: list them, get a setup intent, delete a
 * card and make one the default. Each answer goes through a decoder before callers get it. The
 * setup intent carries secrets, so it has a reader and a masked failure log of its own. The two
 * mutations leave the cached list alone; `saved-cards.ts` patches and refetches it after them.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { each } from '@/api/codec/lists';
import { optional, record, withPlainReason } from '@/api/codec/record';
import { int, text } from '@/api/codec/scalars';
import { decodeAPISuccess } from '@/api/entities/api-success';
import { maskPersonalData } from '@/app/analytics/telemetry/mask-personal-data';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { logger } from '@/app/log/logger';

const decodeCustomerCard = record({
  brand: withPlainReason(text),
  cardId: withPlainReason(text),
  country: optional(text),
  expMonth: withPlainReason(int),
  expYear: withPlainReason(int),
  last4: withPlainReason(text),
});

/**
 * Without a `defaultPaymentMethodId`, `selectDefaultCard` finds no card, and a rider who has
 * chosen nothing has no way to pay yet.
 */
const decodePaymentMethodsResponse = record({
  defaultPaymentMethodId: optional(text),
  list: each(decodeCustomerCard),
});

/** What Stripe's sheet needs to save one card. Key and secret go to the sheet only. */
const decodeSetupIntentResponse = record({
  customerId: withPlainReason(text),
  ephemeralKey: withPlainReason(text),
  setupIntentClientSecret: withPlainReason(text),
});

/**
 * Throwing ends the query as an error, which is what makes `getActiveSetupIntentData` ask once
 * more.
 */
function readSetupIntent(body: unknown) {
  const result = decodeSetupIntentResponse(body);
  if (result.ok) return result.value;
  logger.error('❌ [ERROR] Payment Intent Setup - Decode Error:', result.reason);
  throw new Error(result.reason);
}

/** An answer that can't be read still holds the intent's secrets, so it is masked. */
function logSetupIntentFailure(failure: unknown) {
  // Masking comes before `data` is read, so both log lines below print the masked copy.
  const error = fieldsOf(maskPersonalData(fieldsOf(failure).error));
  logger.error('❌ [ERROR] Error details:', error);
  if (error.data) logger.error('❌ [ERROR] Error response data:', error.data);
}

interface CardId {
  paymentMethodId: string;
}

export const cardsApi = api.injectEndpoints({
  endpoints: builder => ({
    paymentMethodsGet: builder.query({
      // The `void` argument gives this query a single cache entry, the one that `updateQueryData`
      // patches under `undefined`.
      query: (_: void) => '/payment/methods?',
      transformResponse: answer(decodePaymentMethodsResponse),
    }),
    paymentIntentSetupGet: builder.query({
      query: (_: void) => '/payment/intent/setup',
      transformResponse: readSetupIntent,
      // `queryFulfilled` rejects with an object that holds the failure under `error`, which the
      // log function unpacks.
      onQueryStarted: (_, { queryFulfilled }) => void queryFulfilled.catch(logSetupIntentFailure),
      keepUnusedDataFor: 0,
    }),
    paymentMethodsPaymentMethodIdDeleteDelete: builder.mutation({
      query: ({ paymentMethodId }: CardId) => ({
        url: url`/payment/methods/${paymentMethodId}/delete`,
        method: 'DELETE',
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
    paymentMethodsPaymentMethodIdMakeDefaultPost: builder.mutation({
      // `handleSetDefaultPaymentMethod` may send this again, which is harmless to the result
      // because a repeat names the same card.
      query: ({ paymentMethodId }: CardId) => ({
        url: url`/payment/methods/${paymentMethodId}/makeDefault`,
        method: 'POST',
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});

/**
 * The mutations are dispatched from `saved-cards.ts`, outside components, so their hooks aren't
 * exported.
 */
export const { usePaymentMethodsGetQuery, usePaymentIntentSetupGetQuery } = cardsApi;
