import { itemsOf } from '@/api/codec/decoder';
import { decodeFollowRideCustomerDetailsRes, decodeSosTrackingDetailsRes } from '@/api/entities/rider/safety';
import { decodeBookingAPIEntity } from '@/api/entities/rides/bookings';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { changeRider } from '@/app/rider/change-rider';
import { selectFollowers } from '@/app/rider/user-selectors';
import { watchRider } from '@/app/rider/watch-rider';
import { store } from '@/app/store/store';
import { callActions, type Follower, ridesOf } from './calls-for-help';

/** Keeps the list as it comes. The same one again doesn't set off what hangs on it. */
function keepList(list: Follower[]) {
  const before = selectFollowers(store.getState());
  if (JSON.stringify(list) === JSON.stringify(before)) return;
  const isListed = ({ bookingId }: Follower) => list.some(one => one.bookingId === bookingId);
  store.dispatch(callActions.ridesLeftList(ridesOf(before).filter(ride => !isListed(ride))));
  changeRider.setFollowers(list);
}

export const followRideApi = api.injectEndpoints({
  endpoints: build => ({
    /** The rides that are shared with the rider. A mutation, so that each call asks anew. */
    followRide: build.mutation({
      query: (_: void) => ({ url: '/follow/ride', method: 'GET' }),
      transformResponse: answer => itemsOf(answer) as Follower[],
      async onQueryStarted(_, { queryFulfilled }) {
        const isSameRider = watchRider();
        const answered = await queryFulfilled.catch(() => undefined);
        if (answered && isSameRider()) keepList(answered.data);
      },
    }),
    /** Who has raised an SOS or shares their location. */
    sosTrackingDetailsSosIdGet: build.query({
      query: ({ sosId }: { sosId: string }) => url`/sos/trackingDetails/${sosId}/?`,
      transformResponse: answer(decodeSosTrackingDetailsRes),
    }),
    /** Whose ride it is, for a follower whom the list doesn't name in full. */
    followRideRideIdCustomerDetailsGet: build.query({
      query: ({ rideId }: { rideId: string }) => url`/followRide/${rideId}/customerDetails?`,
      transformResponse: answer(decodeFollowRideCustomerDetailsRes),
    }),
    /** Somebody else's booking. Unlike `getBookingDetails`, this leaves the stores and the logs alone. */
    getFollowedBooking: build.mutation({
      query: (bookingId: string) => ({ url: url`/rideBooking/${bookingId}`, method: 'POST' }),
      transformResponse: answer(decodeBookingAPIEntity),
    }),
  }),
});

export const { useFollowRideRideIdCustomerDetailsGetQuery } = followRideApi;
