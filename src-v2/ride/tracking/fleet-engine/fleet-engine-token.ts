/*
 * Fetches the consumer token of a ride from the backend, checks the answer with a decoder, and
 * turns its lifetime into a moment at which it expires. The caller gets the ids and the token
 * along with that moment, and plans the renewal by it.
 */
import type { Value } from '@/api/codec/decoder';
import { record } from '@/api/codec/record';
import { int, text } from '@/api/codec/scalars';
import { params } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { answerOf } from '@/app/http/answer-of';
import { api } from '@/app/http/api';
import { dispatch } from '@/app/store/store';

const decodeFleetEngineConsumerTokenRes = record({
  expiresInSeconds: int,
  providerId: text,
  token: text,
  tripId: text,
});
type FleetEngineConsumerTokenRes = Value<typeof decodeFleetEngineConsumerTokenRes>;

const { fleetEngineConsumerTokenGet } = api.injectEndpoints({
  endpoints: build => ({
    fleetEngineConsumerTokenGet: build.query<FleetEngineConsumerTokenRes, { rideId: string }>({
      query: ({ rideId }) => `/fleetEngine/consumerToken?${params({ rideId })}`,
      transformResponse: answer(decodeFleetEngineConsumerTokenRes),
      keepUnusedDataFor: 0,
    }),
  }),
}).endpoints;

/** A new token with which Fleet Engine tells of one ride. `expiresAt` goes by the device's clock. */
export async function fetchFleetEngineToken(rideId: string) {
  // A renewal asks with the same `rideId`, so without `forceRefetch` a cached answer could bring
  // back the old token.
  const asked = dispatch(fleetEngineConsumerTokenGet.initiate({ rideId }, { forceRefetch: true }));
  const { expiresInSeconds, ...trip } = await answerOf(asked);
  // Counted from the arrival of the answer: 3600 seconds give a moment 3,600,000 ms from now.
  return { ...trip, expiresAt: Date.now() + expiresInSeconds * 1000 };
}
