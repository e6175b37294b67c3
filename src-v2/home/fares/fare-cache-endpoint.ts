/*
 * Asks the backend for the lowest fares of a city and checks the shape of what comes back. Small
 * record decoders are nested into decodeFareCacheResp, which is applied to the answer before it
 * reaches the cache. The response type is derived from that decoder, so the two can't drift apart.
 */
import type { Value } from '@/api/codec/decoder';
import { list } from '@/api/codec/lists';
import { optional, record } from '@/api/codec/record';
import { int, number, text } from '@/api/codec/scalars';
import { decodeLatLong } from '@/api/entities/places/places';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { capitalized } from '@/i18n/formats/capitalized';

const decodeRentalsConfig = record({
  rentalDistance: int,
  /** Seconds. */
  rentalDuration: int,
  rentalImageUrl: optional(text),
  rentalPriority: int,
});

const decodeRentalsSearchResp = record({
  minimumFare: optional(number),
  rentalElement: decodeRentalsConfig,
});

/**
 * Everything is optional, so that an incomplete destination doesn't fail the whole answer;
 * intercityTripsOf drops it later if the position or the city's name is missing.
 */
const decodeIntercitySearchLocation = record({
  destination: optional(decodeLatLong),
  destinationCity: optional(text),
  destinationCityBannerImageUrl: optional(text),
  destinationCityButtonImageUrl: optional(text),
});

const decodeIntercitySearchResp = record({
  destinationItem: optional(decodeIntercitySearchLocation),
  minimumFare: optional(number),
});

/**
 * The lowest fares of a city's rentals and trips to other cities. The backend spells one field without an i.
 */
export const decodeFareCacheResp = record({
  interCityMinimumFareResp: optional(list(decodeIntercitySearchResp)),
  rentalsMininumFareResp: optional(list(decodeRentalsSearchResp)),
});
export type FareCacheResp = Value<typeof decodeFareCacheResp>;

export interface FareCacheRequest {
  /**
   * May come in any case: the request sends 'bangalore' as 'Bangalore'. The cache key uses the
   * spelling as given.
   */
  city: string;
  lat: number;
  lon: number;
}

/**
 * Requests from latitude 12.1 and 12.5 in one city share a cache entry, and the infinite keeping
 * time lets it outlive the last component that used it.
 */
export const fareCacheApi = api.injectEndpoints({
  endpoints: builder => ({
    fetchFareCachePost: builder.query({
      query: ({ city, lat, lon }: FareCacheRequest) => ({
        url: '/fetchFareCache?',
        method: 'POST',
        body: { currentCity: capitalized(city.toLowerCase()), currentLatLong: { lat, lon } },
      }),
      transformResponse: answer(decodeFareCacheResp),
      // A city's fares are asked for once, wherever in it the rider is.
      serializeQueryArgs: ({ endpointName, queryArgs }) => `${endpointName} ${queryArgs.city}`,
      keepUnusedDataFor: Number.POSITIVE_INFINITY,
    }),
  }),
});
