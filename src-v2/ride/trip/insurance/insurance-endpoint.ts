/*
 * Fetches the insurance of a ride, decodes it, and copies it into the ride store under the ride's
 * id, where components read it without using the query's result.
 */
import { decodeInsuranceAPIEntity, type InsuranceAPIEntity } from '@/api/entities/rides/insurance';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { rideActions } from '@/booking/ride-slice';

export const insuranceApi = api.injectEndpoints({
  endpoints: build => ({
    /** The reference is a ride's id. The ride store keeps the answer. */
    insuranceReferenceIdGet: build.query<InsuranceAPIEntity, { referenceId: string }>({
      query: ({ referenceId }) => url`/insurance/${referenceId}/?`,
      transformResponse: answer(decodeInsuranceAPIEntity),
      async onQueryStarted({ referenceId }, { dispatch, queryFulfilled }) {
        // A failed request is turned into no data, so it raises no error here and leaves what the
        // store already holds untouched.
        const { data } = (await queryFulfilled.catch(() => undefined)) ?? {};
        if (data) dispatch(rideActions.setInsuranceData({ id: referenceId, payload: data }));
      },
    }),
  }),
});

export const { useInsuranceReferenceIdGetQuery } = insuranceApi;
