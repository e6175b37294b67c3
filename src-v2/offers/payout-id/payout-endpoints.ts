import { record, withPlainReason } from '@/api/codec/record';
import { boolean, text } from '@/api/codec/scalars';
import { decodeAPISuccess } from '@/api/entities/api-success';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/** Whether payouts can go to a UPI id, and how the backend writes that id. */
const decodeVpaResp = record({ isValid: withPlainReason(boolean), vpa: withPlainReason(text) });

/** The UPI id to which offers and referrals are paid. */
export const payoutApi = api.injectEndpoints({
  endpoints: build => ({
    referralVerifyVpaGet: build.query({
      query: ({ vpa }: { vpa: string }) => url`/referral/verifyVpa?vpa=${vpa}&`,
      transformResponse: answer(decodeVpaResp),
    }),
    payoutVpaUpsertPost: build.mutation({
      query: ({ body }: { body: { vpa: string } }) => ({ url: '/payoutVpa/upsert?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
    }),
    /** Fails for an id that can't be paid to. */
    paymentVerifyVpaPost: build.mutation({
      query: ({ vpa }: { vpa: string }) => ({ url: url`/payment/verifyVpa?vpa=${vpa}&`, method: 'POST' }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});
