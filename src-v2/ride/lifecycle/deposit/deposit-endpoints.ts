/*
 * Declares the two calls about a booking's deposit and decodes what comes back. One asks how the
 * deposit stands, the other asks for a payment intent. Both answers carry the same three status
 * fields, and that of the payment intent may add an order to pay. The calls are injected into the
 * shared api.
 */
import type { Value } from '@/api/codec/decoder';
import { optional, record, withPlainReason } from '@/api/codec/record';
import { number } from '@/api/codec/scalars';
import { apiEnums } from '@/api/enums/api-enums';
import { params, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { decodeCreateOrderResp } from '@/payments/orders/payment-order';

/**
 * Spread into both decoders, so that the answer to a payment intent tells how the deposit stands
 * just as a look at its status does.
 */
const status = {
  availableBalance: withPlainReason(number),
  feeStatus: apiEnums.BookingDepositStatus.decodeBookingDepositStatus,
  requiredAmount: withPlainReason(number),
};
export const decodeBookingDepositStatusResp = record(status);
export type BookingDepositStatusResp = Value<typeof decodeBookingDepositStatusResp>;

/** Without an order there is nothing to pay: the rider's balance may cover it. */
export const decodeBookingDepositPaymentResp = record({
  ...status,
  sdkPayload: optional(decodeCreateOrderResp),
});
export type BookingDepositPaymentResp = Value<typeof decodeBookingDepositPaymentResp>;

/** What some bookings ask for before they count. */
export const depositApi = api.injectEndpoints({
  endpoints: build => ({
    bookingDepositBookingIdPaymentIntentPost: build.mutation<
      BookingDepositPaymentResp,
      { bookingId: string; isMockPayment?: boolean }
    >({
      query: ({ bookingId, isMockPayment }) => ({
        url: url`/bookingDeposit/${bookingId}/paymentIntent?` + params({ isMockPayment }),
        method: 'POST',
      }),
      transformResponse: answer(decodeBookingDepositPaymentResp),
    }),
    bookingDepositBookingIdStatusGet: build.query<BookingDepositStatusResp, { bookingId: string }>({
      // Nothing is kept once the last subscriber has gone: a status from before a payment would be
      // out of date for whoever asks next.
      query: ({ bookingId }) => url`/bookingDeposit/${bookingId}/status?`,
      transformResponse: answer(decodeBookingDepositStatusResp),
      keepUnusedDataFor: 0,
    }),
  }),
});
