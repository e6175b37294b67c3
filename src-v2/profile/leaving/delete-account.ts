/*
 * Adds to the shared API the mutation that posts the reason for leaving and decodes the reply, and
 * exports its hook.
 */
import { decodeAPISuccess } from '@/api/entities/api-success';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

export const { useDeletedPersonPostMutation } = api.injectEndpoints({
  endpoints: build => ({
    deletedPersonPost: build.mutation({
      query: ({ body }: { body: { reason: string } }) => ({ url: '/deleted/person?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});
