import { decodeAPISuccess } from '@/api/entities/api-success';
import { decodeProfileRes, type UpdateProfileReq } from '@/api/entities/profile';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

export const profileApi = api.injectEndpoints({
  endpoints: builder => ({
    getProfile: builder.query({
      query: (_: void) => '/profile?',
      transformResponse: answer(decodeProfileRes),
    }),
    /** Asks with a token of its own: to see whether a remembered sign-in still holds. */
    getProfileWithToken: builder.query({
      query: ({ token }: { token: string }) => ({ url: '/profile?', headers: { token } }),
      transformResponse: answer(decodeProfileRes),
    }),
    updateProfile: builder.mutation({
      query: (body: UpdateProfileReq) => ({ url: '/profile?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});

export const { useLazyGetProfileQuery, useLazyGetProfileWithTokenQuery, useUpdateProfileMutation } =
  profileApi;
