/*
 * Adds the call that asks where a ride's driver is, and describes the answer it accepts. The type
 * is derived from the decoder, so a field changed there changes both.
 */
import type { Value } from '@/api/codec/decoder';
import { optional, record } from '@/api/codec/record';
import { int, number, text } from '@/api/codec/scalars';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/** Where the driver was when their phone last told. */
const decodeGetDriverLocResp = record({
  lastUpdate: text,
  lat: number,
  lon: number,
  pickupEtaInMinutes: optional(int),
});
export type GetDriverLocResp = Value<typeof decodeGetDriverLocResp>;

export const driverLocationApi = api.injectEndpoints({
  // As a mutation it asks anew at each call instead of answering from a cache.
  endpoints: build => ({
    rideRideIdDriverLocationPost: build.mutation<GetDriverLocResp, { rideId: string }>({
      query: ({ rideId }) => ({ url: url`/ride/${rideId}/driver/location?`, method: 'POST' }),
      transformResponse: answer(decodeGetDriverLocResp),
    }),
  }),
});
