import { decodeAPISuccess } from '@/api/entities/api-success';
import { url } from '@/app/http/address';
import { api } from '@/app/http/api';

/** Both can be sent twice: a token replaces the one before, and so does a contribution. */
const extraOptions = { retryTransient: true };

export const fundraisingApi = api.injectEndpoints({
  endpoints: build => ({
    /** A token for the health service. Its answer is read by whoever asks. */
    suveloContributorToken: build.mutation<unknown, { rideId: string; timeoutMs: number }>({
      query: ({ timeoutMs, ...body }) => ({
        url: '/suvelo/contributorToken',
        method: 'POST',
        body,
        timeout: timeoutMs,
      }),
      extraOptions,
    }),
    /**
     * What the rider gives on a ride, in rupees. Zero takes it back. Its purpose
     * tells it from a tip for the driver.
     */
    fundraisingAddTip: build.mutation<unknown, { rideId: string; rupees: number }>({
      query: ({ rideId, rupees }) => ({
        url: url`/payment/${rideId}/addTip?`,
        method: 'POST',
        body: { amount: { amount: rupees, currency: 'INR' }, purpose: 'INSURANCE_CONTRIBUTION' },
      }),
      transformResponse(body) {
        const result = decodeAPISuccess(body);
        if (!result.ok) throw new Error('addTip response failed to decode as APISuccess');
        return result.value;
      },
      extraOptions,
    }),
  }),
});
