/*
 * Adds the two dues calls to the shared api, a query for what is owed and a mutation that pays it.
 * Each answer goes through its decoder before it reaches the cache or the caller.
 */
import { list } from '@/api/codec/lists';
import { optional, record, withPlainReason } from '@/api/codec/record';
import { number, text, texts } from '@/api/codec/scalars';
import { apiEnums } from '@/api/enums/api-enums';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

const decodeDueAmountRide = record({ amount: withPlainReason(number), rideId: withPlainReason(text) });

const decodeGetDueAmountResp = record({
  currency: optional(apiEnums.Currency.decodeCurrency),
  rides: list(decodeDueAmountRide),
  totalDueAmount: withPlainReason(number),
});

/**
 * Unlike in the amount due, the currency is required here. A charge that took nothing can still
 * come as a full answer with 0 cleared and no rides, so only the status tells how it ended.
 */
const decodeClearDuesResp = record({
  amountCleared: withPlainReason(number),
  currency: apiEnums.Currency.decodeCurrency,
  errorMessage: optional(text),
  orderId: optional(text),
  ridesCleared: withPlainReason(texts),
  status: apiEnums.ClearDuesStatus.decodeClearDuesStatus,
});

export const duesApi = api.injectEndpoints({
  endpoints: builder => ({
    paymentGetDueAmountGet: builder.query({
      query: (_: void) => '/payment/getDueAmount?',
      transformResponse: answer(decodeGetDueAmountResp),
    }),
    paymentClearDuesPost: builder.mutation({
      query: (body: { paymentMethodId?: string }) => ({ url: '/payment/clearDues?', method: 'POST', body }),
      transformResponse: answer(decodeClearDuesResp),
    }),
  }),
});

export const { usePaymentGetDueAmountGetQuery } = duesApi;
