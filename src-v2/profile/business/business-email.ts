import { record } from '@/api/codec/record';
import { boolean, text } from '@/api/codec/scalars';
import { decodeAPISuccess } from '@/api/entities/api-success';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { dispatch } from '@/app/store/store';
import { validateInput } from '@/config/validate-input';

const decodeVerifyBusinessEmailRes = record({ message: text, verified: boolean });

const { authBusinessemailSendverificationPost, authBusinessemailVerifyPost } = api.injectEndpoints({
  endpoints: build => ({
    authBusinessemailSendverificationPost: build.mutation({
      query: (_: void) => ({ url: '/auth/business-email/send-verification?', method: 'POST' }),
      transformResponse: answer(decodeAPISuccess),
    }),
    authBusinessemailVerifyPost: build.mutation({
      query: (body: { otp: string }) => ({ url: '/auth/business-email/verify?', method: 'POST', body }),
      transformResponse: answer(decodeVerifyBusinessEmailRes),
    }),
  }),
}).endpoints;

export const sendVerificationMail = () => dispatch(authBusinessemailSendverificationPost.initiate()).unwrap();

export const verifyMailCode = (otp: string) =>
  dispatch(authBusinessemailVerifyPost.initiate({ otp })).unwrap();

/** The markers are those of personal mail services, such as "@gmail". */
export const isCompanyAddress = (address: string, markers: readonly string[]) =>
  validateInput('email', address, null, true) &&
  !markers.some(marker => address.toLowerCase().includes(marker.toLowerCase()));
