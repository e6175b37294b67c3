/*
 * Describes the backend calls that list, post and delete a rider's saved places, and decodes each
 * answer before a caller sees it. No call refreshes the list after a change, so whoever posts or
 * deletes must refetch it.
 */
import { decodeAPISuccess } from '@/api/entities/api-success';
import {
  decodeSavedReqLocationsListRes,
  type SavedReqLocationAPIEntity,
} from '@/api/entities/places/saved-places';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

export const savedLocationListApi = api.injectEndpoints({
  endpoints: builder => ({
    savedLocations: builder.query({
      query: (_: void) => '/savedLocation/list',
      keepUnusedDataFor: 0,
      // Callers get the bare array, without the object that the backend wraps it in.
      transformResponse: body => answer(decodeSavedReqLocationsListRes)(body).list,
    }),
    savedLocationPost: builder.mutation({
      query: ({ body }: { body: SavedReqLocationAPIEntity }) => ({
        url: '/savedLocation?',
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
    savedLocationTagDelete: builder.mutation({
      query: ({ tag }: { tag: string }) => ({ url: url`/savedLocation/${tag}/?`, method: 'DELETE' }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});
