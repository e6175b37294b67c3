import type { FetchArgs } from '@reduxjs/toolkit/query';
import { record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { decodeAPISuccess } from '@/api/entities/api-success';
import { decodeAuthRes, decodeSocialLoginRes, type PersonAPIEntity } from '@/api/entities/rider/account';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { getStringItem } from '@/app/storage/storage';

export interface SignInRequest {
  merchantId: string;
  identifierType: 'MOBILENUMBER' | 'EMAIL';
  mobileNumber?: string;
  mobileCountryCode?: string;
  email?: string;
  allowBlockedUserLogin?: boolean;
  otpChannel?: 'WHATSAPP';
  /** The app's signature, by which the phone hands the code's message to the app. */
  senderHash?: string;
}

/** What the app needs of a sign-in's answers; all of it may be missing, since nothing has checked them. */
export interface VerifyAnswer {
  token?: string;
  isPersonBlocked?: boolean;
  person?: PersonAPIEntity;
}

interface SocialLoginRequest {
  oauthProvider: 'Google' | 'IOS';
  tokenId: string;
  email?: string;
  merchantShortId: string;
  enableOtpLessRide: boolean;
}

/** A code by which another device can take part in the rider's session for a short while. */
const decodeTempCodeRes = record({ tempCode: text });

const senderHeaders = (senderHash?: string): Partial<FetchArgs> =>
  senderHash ? { headers: { 'x-sender-hash': senderHash } } : {};

export const authApi = api.injectEndpoints({
  endpoints: builder => ({
    auth: builder.mutation<{ authId: string }, SignInRequest>({
      query: body => ({ url: '/auth', method: 'POST', body, ...senderHeaders(body.senderHash) }),
    }),
    authVerify: builder.mutation<
      VerifyAnswer,
      { authId: string; data: { otp: string; deviceToken: string; commsConsent?: boolean } }
    >({
      query: ({ authId, data }) => ({ url: url`/auth/${authId}/verify`, method: 'POST', body: data }),
    }),
    authResendOtp: builder.mutation<{ authId?: string }, { authId: string; senderHash?: string }>({
      query: ({ authId, senderHash }) => ({
        url: url`/auth/otp/${authId}/resend`,
        method: 'POST',
        ...senderHeaders(senderHash),
      }),
    }),
    /** The body is the very text that was signed; its signature goes along in a header. */
    authSignaturePost: builder.mutation({
      query: (signedText: string) => ({
        url: '/auth/signature',
        method: 'POST',
        body: signedText,
        headers: { 'x-sdk-authorization': getStringItem('SIGN_AUTH_REQ') ?? '' },
      }),
      transformResponse: answer(decodeAuthRes),
    }),
    socialLoginPost: builder.mutation({
      query: ({ body }: { body: SocialLoginRequest }) => ({ url: '/social/login?', method: 'POST', body }),
      transformResponse: answer(decodeSocialLoginRes),
    }),
    authGeneratetempappcodePost: builder.mutation({
      query: (_: void) => ({ url: '/auth/generate-temp-app-code?', method: 'POST' }),
      transformResponse: answer(decodeTempCodeRes),
    }),
    /** Ends the session of the app's rider, or that of another token. */
    logOut: builder.mutation({
      query: (other: { token: string } | void) => ({
        url: '/auth/logout',
        method: 'POST',
        headers: other ?? undefined,
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});

export const {
  useAuthVerifyMutation,
  useAuthResendOtpMutation,
  useAuthSignaturePostMutation,
  useSocialLoginPostMutation,

  useLogOutMutation,
} = authApi;
/** @public For a screen that passes on such a code. */
export const { useAuthGeneratetempappcodePostMutation } = authApi;
