/*
 * Adds to the shared `api` a request that posts the rider's position and gets back the buses near
 * it. The answer passes through a decoder before callers see it.
 */
import type { Value } from '@/api/codec/decoder';
import { each } from '@/api/codec/lists';
import { optional, record } from '@/api/codec/record';
import { number, text } from '@/api/codec/scalars';
import { decodeLatLong } from '@/api/entities/places/places';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/** `busNumber` is the code that riders type. */
const decodeBusLocation = record({
  busNumber: text,
  customerLocation: decodeLatLong,
  customerLocationTimestamp: text,
  distanceToBus: number,
  id: optional(text),
  locationAccuracy: optional(number),
  timestamp: optional(text),
});
/**
 * Derived from the decoder, so a field changed there changes the type with it.
 */
export type BusLocation = Value<typeof decodeBusLocation>;

const decodeRiderLocationResponse = record({ buses: each(decodeBusLocation) });
type RiderLocationResponse = Value<typeof decodeRiderLocationResponse>;

export interface RiderLocation {
  city: string;
  riderLat: number;
  riderLon: number;
  locationAccuracy?: number;
}

/**
 * Being a mutation, it isn't answered from a cache by its arguments: posting the same position
 * twice asks the backend twice, which polling relies on.
 */
export const nearbyBusApi = api.injectEndpoints({
  endpoints: build => ({
    identifyNearByBusPost: build.mutation<RiderLocationResponse, { body: RiderLocation }>({
      query: ({ body }) => ({ url: '/identifyNearByBus?', method: 'POST', body }),
      transformResponse: answer(decodeRiderLocationResponse),
    }),
  }),
});
