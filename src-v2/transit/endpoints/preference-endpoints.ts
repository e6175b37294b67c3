/*
 * Reads and saves the rider's transit preferences, and asks which modes reach a place under them.
 * Both queries carry the TransitPreferences tag, and a save that succeeds invalidates it, so
 * screens that show either result fetch it again. The answers go through a decoder before they
 * reach the cache.
 */
import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import {
  decodeMultimodalTransitOptionsResp,
  decodeMultimodalUserPreferences,
  type MultimodalTransitOptionsResp,
  type MultimodalUserPreferences,
} from '@/api/entities/transit/journey-search';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { LatLong } from '@/app/session/places';

interface TransitOptionsRequest {
  sourceLatLong: LatLong;
  destLatLong: LatLong;
}

export const preferenceApi = api.enhanceEndpoints({ addTagTypes: ['TransitPreferences'] }).injectEndpoints({
  endpoints: build => ({
    multimodalUserPreferencesGet: build.query<MultimodalUserPreferences, void>({
      query: () => ({ url: '/multimodal/user/preferences?', method: 'GET' }),
      transformResponse: answer(decodeMultimodalUserPreferences),
      providesTags: ['TransitPreferences'],
    }),

    multimodalUserPreferencesPost: build.mutation<APISuccess, { body: MultimodalUserPreferences }>({
      query: ({ body }) => ({ url: '/multimodal/user/preferences?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
      // A failed save gives no result here, so the cached preferences and options stay as they are
      // instead of being fetched again for nothing.
      invalidatesTags: saved => (saved ? ['TransitPreferences'] : []),
    }),

    /** By which modes a place is reached within the rider's preferences, and how long that takes. */
    multimodalTransitOptionsLiteGet: build.query<
      MultimodalTransitOptionsResp,
      { body: TransitOptionsRequest }
    >({
      // Sent as a POST yet declared a query, so its answer is cached by the two points in the
      // body.
      query: ({ body }) => ({ url: '/multimodal/transitOptions/lite?', method: 'POST', body }),
      transformResponse: answer(decodeMultimodalTransitOptionsResp),
      providesTags: ['TransitPreferences'],
    }),
  }),
});

/** @public Each call also has its hook, for the next screen that needs one. */
export const {
  useMultimodalUserPreferencesGetQuery,
  useMultimodalUserPreferencesPostMutation,
  useMultimodalTransitOptionsLiteGetQuery,
} = preferenceApi;
