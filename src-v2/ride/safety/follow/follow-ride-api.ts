import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import { decodeFollowRideCustomerDetailsRes, decodeSosTrackingDetailsRes } from '@/api/entities/rider/safety';
import type { Sos } from '@/api/entities/rider/sos';
import { decodeBookingAPIEntity } from '@/api/entities/rides/bookings';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { getNotificationsSince } from '@/app/push/push-intake';
import { readPush } from '@/app/push/push-message';
import { changeRider } from '@/app/rider/change-rider';
import { selectFollowers } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { FollowRideSosOptions, followRideSosStatusOf, isGone } from './follow-status';

/** Somebody who shares a ride with the rider. */
export interface Follower {
  personId: string;
  /** Missing while only a message has told that they need help. */
  bookingId?: string;
  name?: string;
  mobileNumber?: string;
  /** They have raised an SOS in that ride. */
  needsHelp?: boolean;
  /** Since when they are safe again, by the phone's clock. */
  safeAt?: number;
}

export const withNeed = (follower: Follower, needsHelp: boolean): Follower => ({
  ...follower,
  needsHelp,
  safeAt: needsHelp ? undefined : Date.now(),
});

/**
 * Messages that tell of whoever shares a ride or their location. They count until the backend has answered.
 */
export const FOLLOWER_MESSAGES = ['FOLLOW_RIDE', 'SHARE_RIDE', 'SOS_TRIGGERED', 'SOS_RESOLVED'];

/** Whoever needed help then may need it still. */
export const MISSED_FOR_MS = 30 * 60_000;

/** Told by their booking. While that can't be had, nothing says that their SOS is over. */
function mayNeedHelp({ data, error }: { data?: unknown; error?: unknown } = {}) {
  const sosStatus = fieldsOf(data).sosStatus as Sos['status'] | undefined;
  return error ? !isGone(error) : followRideSosStatusOf(sosStatus) === FollowRideSosOptions.TRIGGERED;
}

/**
 * Whether the last message about a friend's safety said that they need help. It counts
 * until their booking tells more.
 */
function hasCalledForHelp(personId: string) {
  const messages = getNotificationsSince(MISSED_FOR_MS).map(({ payload }) => readPush(payload));
  const last = messages.findLast(one => one.personId === personId && one.type.startsWith('SOS_'));
  return last?.type === 'SOS_TRIGGERED' || undefined;
}

export const followRideApi = api.injectEndpoints({
  endpoints: build => ({
    /**
     * The rides that are shared with the rider. One that ended in an SOS stays until that is over too. A
     * mutation, so that each call asks anew.
     */
    followRide: build.mutation<Follower[], void>({
      async queryFn(_, _api, _options, send) {
        const { data, error } = await send({ url: '/follow/ride', method: 'GET' });
        if (error) return { error };
        const known = selectFollowers(store.getState()) as Follower[];
        const listed = itemsOf(data) as Follower[];
        const ended = known.filter(
          ({ bookingId }) => bookingId && !listed.some(other => other.bookingId === bookingId),
        );
        const bookings = await Promise.all(
          ended.map(({ bookingId = '' }) => send({ url: url`/rideBooking/${bookingId}`, method: 'POST' })),
        );
        // Who called for help, but not in the ride that has ended, did so in the one that the list names now.
        const callers = ended.flatMap(({ personId, needsHelp }, i) =>
          needsHelp && bookings[i]?.data && !fieldsOf(bookings[i].data).sosStatus ? [personId] : [],
        );
        const shared = listed.map(one => {
          const isSame = ({ bookingId, personId }: Follower) =>
            bookingId ? bookingId === one.bookingId : !!one.bookingId && personId === one.personId;
          const hasCalled = callers.includes(one.personId) || hasCalledForHelp(one.personId);
          const { needsHelp = hasCalled, safeAt } = known.find(isSame) ?? {};
          return { ...one, needsHelp, safeAt };
        });
        return { data: [...shared, ...ended.filter((_, i) => mayNeedHelp(bookings[i]))] };
      },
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
