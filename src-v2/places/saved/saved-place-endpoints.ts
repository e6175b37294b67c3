import { decodeSavedReqLocationsListRes } from '@/api/entities/places/saved-places';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

export const savedPlaceApi = api.injectEndpoints({
  endpoints: builder => ({
    savedLocations: builder.query({
      query: (_: void) => '/savedLocation/list',
      keepUnusedDataFor: 0,
      transformResponse: body => answer(decodeSavedReqLocationsListRes)(body).list,
    }),
  }),
});
