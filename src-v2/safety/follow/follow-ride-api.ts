import { itemsOf } from '@/api/codec/decoder';
import { api } from '@/app/http/api';
import { selectToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { store } from '@/app/store/store';

/** Somebody who shares a ride with the rider. */
export interface Follower {
  personId: string;
  bookingId?: string;
  name?: string;
  mobileNumber?: string;
}

export const followRideApi = api.injectEndpoints({
  endpoints: build => ({
    /** The rides that are shared with the rider. A mutation, so that each call asks anew. */
    followRide: build.mutation<Follower[], void>({
      query: () => ({ url: '/follow/ride', method: 'GET' }),
      transformResponse: list => itemsOf(list) as Follower[],
      async onQueryStarted(_, { dispatch, queryFulfilled }) {
        const id = selectToken(store.getState());
        const answer = await queryFulfilled.catch(() => undefined);
        if (answer) dispatch(userActions.setFollowers({ id, payload: answer.data }));
      },
    }),
  }),
});
