import { list } from '@/api/codec/lists';
import { optional, record } from '@/api/codec/record';
import { number, text } from '@/api/codec/scalars';
import { decodeAPISuccess } from '@/api/entities/api-success';
import { params } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

const decodeLocationPickupRespData = record({
  createdAt: text,
  id: text,
  pickupAddress: optional(text),
  pickupAddressSubtitle: optional(text),
  pickupLat: number,
  pickupLon: number,
  sourceAddress: optional(text),
  sourceGeohash: text,
  sourceLat: number,
  sourceLon: number,
  updatedAt: text,
});
export const decodeRiderPreferencesResp = record({ locationPickups: list(decodeLocationPickupRespData) });

export const riderPreferenceApi = api.injectEndpoints({
  endpoints: builder => ({
    riderPreferenceGet: builder.query({
      query: (source: { sourceLat: number; sourceLon: number }) => `/riderPreference?${params(source)}`,
      transformResponse: answer(decodeRiderPreferencesResp),
    }),
    riderPreferencePost: builder.mutation({
      query: ({ body }: { body: object }) => ({ url: '/riderPreference?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});
