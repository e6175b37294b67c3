import { record } from '@/api/codec/record';
import { boolean, text } from '@/api/codec/scalars';
import { decodeAPISuccess } from '@/api/entities/api-success';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { validateInput } from '@/config/validate-input';

/**
 * A false verified is a regular answer, which the caller treats as a refused code; a failed
 * request throws on unwrap instead.
 */
const decodeVerifyBusinessEmailRes = record({ message: text, verified: boolean });

export const { useAuthBusinessemailSendverificationPostMutation, useAuthBusinessemailVerifyPostMutation } =
  api.injectEndpoints({
    endpoints: build => ({
      authBusinessemailSendverificationPost: build.mutation({
        // No address is sent along, so the caller saves it to the profile first. The void argument
        // lets the trigger be called without one.
        query: (_: void) => ({ url: '/auth/business-email/send-verification?', method: 'POST' }),
        transformResponse: answer(decodeAPISuccess),
      }),
      authBusinessemailVerifyPost: build.mutation({
        query: (body: { otp: string }) => ({ url: '/auth/business-email/verify?', method: 'POST', body }),
        transformResponse: answer(decodeVerifyBusinessEmailRes),
      }),
    }),
  });

/** The markers are those of personal mail services, such as "@gmail". */
export const isCompanyAddress = (address: string, markers: readonly string[]) =>
  validateInput('email', address, null, true) &&
  !markers.some(marker => address.toLowerCase().includes(marker.toLowerCase()));
