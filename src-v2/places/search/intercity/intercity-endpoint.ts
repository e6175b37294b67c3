import { record, withPlainReason } from '@/api/codec/record';
import { boolean } from '@/api/codec/scalars';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { LatLong } from '@/app/session/places';

export const decodeIsIntercityResp = record({
  /** Beyond the city's border but served like a trip within it. */
  isCrossCity: withPlainReason(boolean),
  isInterCity: withPlainReason(boolean),
});

/** Where two points lie doesn't change. The answer outlives the ride's fares, and ends with a logout. */
export const ANSWER_KEPT_S = 600;

export const intercityApi = api.injectEndpoints({
  endpoints: build => ({
    serviceabilityIsInterCityPost: build.query({
      query: (body: { pickupLatLong: LatLong; mbDropLatLong: LatLong }) => ({
        url: '/serviceability/isInterCity?',
        method: 'POST',
        body,
      }),
      keepUnusedDataFor: ANSWER_KEPT_S,
      extraOptions: { retryTransient: true },
      transformResponse: answer(decodeIsIntercityResp),
    }),
  }),
});
