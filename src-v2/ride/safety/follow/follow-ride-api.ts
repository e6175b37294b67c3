import { itemsOf } from '@/api/codec/decoder';
import { decodeFollowRideCustomerDetailsRes, decodeSosTrackingDetailsRes } from '@/api/entities/rider/safety';
import { decodeBookingAPIEntity } from '@/api/entities/rides/bookings';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { changeRider } from '@/app/rider/change-rider';
import { dispatch } from '@/app/store/store';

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
      async onQueryStarted(_, { queryFulfilled }) {
        const answered = await queryFulfilled.catch(() => undefined);
        if (answered) changeRider.setFollowers(answered.data);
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

export const refreshFollowers = () =>
  void dispatch(followRideApi.endpoints.followRide.initiate(undefined, { track: false }));
