/*
 * Adds the request that saves emergency contacts to the shared api and exports its hook.
 */
import { decodeAPISuccess } from '@/api/entities/api-success';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { NewContact } from './contact-list';

export const { useProfileDefaultEmergencyNumbersPostMutation } = api.injectEndpoints({
  endpoints: build => ({
    /** Replaces the rider's whole list. */
    profileDefaultEmergencyNumbersPost: build.mutation({
      // Send every contact that should remain, not just the new ones: one left out is dropped.
      query: ({ body }: { body: { defaultEmergencyNumbers: readonly NewContact[] } }) => ({
        url: '/profile/defaultEmergencyNumbers?',
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});
