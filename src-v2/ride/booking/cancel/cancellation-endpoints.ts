/*
 * Adds two booking calls to the app's shared `api`, a query for the reasons to cancel and a
 * mutation that asks for the cost, and sets the shape that their answers must have. A call starts
 * from the exported hook or from `askForCost`; `query` builds the request, and `transformResponse`
 * puts the answer through its decoder before the caller sees it. The types are derived from the
 * decoders, so a field is added or dropped in one place.
 */
import type { Value } from '@/api/codec/decoder';
import { answerList, each } from '@/api/codec/lists';
import { optional, record, reworded, withPlainReason } from '@/api/codec/record';
import { boolean, text } from '@/api/codec/scalars';
import { decodePriceAPIEntity } from '@/api/entities/money/money';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { store } from '@/app/store/store';
import { selectLanguage } from '@/i18n/effective-language';
import { transformLanguage } from '@/i18n/languages';

const decodeCancellationReasonEntity = record({
  code: withPlainReason(text),
  iconUrl: withPlainReason(text),
  text: withPlainReason(text),
});
export type CancellationReasonEntity = Value<typeof decodeCancellationReasonEntity>;

const decodeCancellationReasonEntityArray = answerList(
  'cancellationReasonEntity',
  decodeCancellationReasonEntity,
);

/** What cancelling would mean now, such as its fee. */
const decodeSoftCancelRes = record({
  cancellationFee: optional(decodePriceAPIEntity),
  cancellationFeeImmediateCapture: optional(boolean),
  cancellationReasons: reworded(each(decodeCancellationReasonEntity), {
    missing: 'cancellationReasons is not of array',
    bad: 'cancellationReasons is coming as undefined',
  }),
  isQuoteAvailable: optional(boolean),
  result: withPlainReason(text),
});
export type SoftCancelRes = Value<typeof decodeSoftCancelRes>;

export const cancellationApi = api.injectEndpoints({
  endpoints: build => ({
    /** Why riders cancel, as the backend sorts it for this booking. */
    rideBookingRideBookingIdCancellationReasonsGet: build.query<
      CancellationReasonEntity[],
      { rideBookingId: string }
    >({
      // The language is read whenever a request is built, so one that is sent after a change of
      // language asks in the new one.
      query: ({ rideBookingId }) => ({
        url: url`/rideBooking/${rideBookingId}/cancellationReasons?`,
        headers: { 'x-language': transformLanguage(selectLanguage(store.getState())) },
      }),
      transformResponse: answer(decodeCancellationReasonEntityArray),
    }),
    /** Asks what cancelling would cost, and cancels nothing. */
    rideBookingRideBookingIdSoftCancelPost: build.mutation<SoftCancelRes, { rideBookingId: string }>({
      // As a mutation this sends a request at each `initiate` instead of reading a cached answer.
      // `findRisenFee` needs that: it asks a second time to learn whether the fee has changed.
      query: ({ rideBookingId }) => ({
        url: url`/rideBooking/${rideBookingId}/softCancel?`,
        method: 'POST',
      }),
      // Tried several times, since without an answer riders can't be told the fee.
      extraOptions: { retryTransient: true, maxRetries: 2 },
      transformResponse: answer(decodeSoftCancelRes),
    }),
  }),
});

/**
 * The soft cancel has no hook here, since `askForCost` starts it through
 * `cancellationApi.endpoints`, outside of a component.
 */
export const { useRideBookingRideBookingIdCancellationReasonsGetQuery } = cancellationApi;
