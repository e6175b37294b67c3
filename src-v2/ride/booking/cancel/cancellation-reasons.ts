/*
 * Fetches the reasons that a rider can give for cancelling one booking, and checks them. The
 * booking's id goes into the address, and the list that comes back passes the array decoder, which
 * is built on the decoder for a single reason.
 */
import type { Value } from '@/api/codec/decoder';
import { answerList } from '@/api/codec/lists';
import { record, reworded } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/**
 * Gives a missing field and a malformed one the same message: for `code`, both read "code not
 * found".
 */
const named = (key: string) => reworded(text, { missing: `${key} not found`, bad: `${key} not found` });

export const decodeCancellationReasonEntity = record({
  code: named('code'),
  iconUrl: named('iconUrl'),
  text: named('text'),
});
export type CancellationReasonEntity = Value<typeof decodeCancellationReasonEntity>;

export const decodeCancellationReasonEntityArray = answerList(
  'cancellationReasonEntity',
  decodeCancellationReasonEntity,
);

/** Why riders cancel, as the backend sorts it for this booking. */
export const { useRideBookingRideBookingIdCancellationReasonsGetQuery } = api.injectEndpoints({
  endpoints: build => ({
    rideBookingRideBookingIdCancellationReasonsGet: build.query<
      CancellationReasonEntity[],
      { rideBookingId: string }
    >({
      query: ({ rideBookingId }) => url`/rideBooking/${rideBookingId}/cancellationReasons?`,
      transformResponse: answer(decodeCancellationReasonEntityArray),
    }),
  }),
});
