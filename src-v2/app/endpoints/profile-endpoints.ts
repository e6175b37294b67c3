/*
 * Adds the calls about the rider's profile, contact details and referral to the shared `api`. Each
 * answer passes through `answer` and a decoder before it counts as a result, so one that can't be
 * read fails the call instead of reaching a screen. No endpoint here has cache tags: a successful
 * update doesn't make a cached profile stale, and callers who need the new one must ask again.
 */
import { decodeAPISuccess } from '@/api/entities/api-success';
import { decodeDisabilityArray, decodeReferrerInfo } from '@/api/entities/rider/account';
import { decodeProfileRes, type UpdateProfileReq } from '@/api/entities/rider/profile';
import { answer } from '../http/answer';
import { api } from '../http/api';

/** The e-mail address or mobile number that the rider confirms with a code. */
export type ContactChannel =
  | { identifier: 'EMAIL'; email: string }
  | { identifier: 'MOBILENUMBER'; mobileNumber: string; mobileCountryCode: string };

interface ReferralRequest {
  code: string;
  androidId?: string;
  deviceId?: string;
}

/** Rejects a profile without an id: an empty answer would decode as one, and erase the rider's name. */
function readProfile(body: unknown) {
  const profile = answer(decodeProfileRes)(body);
  // An empty id counts as missing too. Thrown while the response is transformed, the error has no
  // status, so `isUnreadable` holds for it.
  if (!profile.id) throw new Error('id not found');
  return profile;
}

export const profileApi = api.injectEndpoints({
  endpoints: builder => ({
    getProfile: builder.query({
      query: (_: void) => '/profile?',
      transformResponse: readProfile,
    }),
    /** Asks with a token of its own: to see whether a remembered sign-in still holds. */
    getProfileWithToken: builder.query({
      // The token is part of the argument, so each token gets a cache entry of its own.
      // `SILENT_AUTH_FAILURE_ENDPOINTS` knows this endpoint by its name: rename both together, or
      // a refusal here is no longer a silent one.
      query: ({ token }: { token: string }) => ({ url: '/profile?', headers: { token } }),
      transformResponse: readProfile,
    }),
    updateProfile: builder.mutation({
      query: (body: UpdateProfileReq) => ({ url: '/profile?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
    }),
    profileUpdateAuthDataTriggerOTPPost: builder.mutation({
      query: ({ body }: { body: ContactChannel }) => ({
        url: '/profile/updateAuthData/triggerOTP',
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
    profileUpdateAuthDataVerifyOTPPost: builder.mutation({
      // `Pick` on the union leaves just `identifier`, so the address or number itself isn't sent
      // again with the code.
      query: ({ body }: { body: Pick<ContactChannel, 'identifier'> & { otp: string } }) => ({
        url: '/profile/updateAuthData/verifyOTP',
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
    personApplyReferralPost: builder.mutation({
      query: ({ body }: { body: ReferralRequest }) => ({
        url: '/person/applyReferral?',
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeReferrerInfo),
    }),
    disabilityListGet: builder.query({
      query: (_: void) => '/disability/list?',
      transformResponse: answer(decodeDisabilityArray),
    }),
  }),
});

export const {
  useLazyGetProfileQuery,
  useUpdateProfileMutation,
  useProfileUpdateAuthDataTriggerOTPPostMutation,
  useProfileUpdateAuthDataVerifyOTPPostMutation,
  usePersonApplyReferralPostMutation,
  useDisabilityListGetQuery,
} = profileApi;
