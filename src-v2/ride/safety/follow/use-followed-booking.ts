import { useEffect } from 'react';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { usePolling } from '@/app/async/use-polling';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { replace } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { isBookingOver, rideThatCounts, wayBackOf } from '@/booking/booking-kind';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { bookingActions, forgetBooking } from '@/booking/store/booking-slice';
import { untracked } from '@/safety/sos/sos-endpoints';
import type { EndInfo } from './EndInfoScreen';
import { type Follower, followRideApi } from './follow-ride-api';
import { FollowRideSosOptions, followRideSosStatusOf, isGone, POLL_MS } from './follow-status';
import { learnFollowers } from './learn-followers';

function end(info: EndInfo) {
  void learnFollowers();
  replace('EndInfoScreen', info);
}

/**
 * Keeps somebody else's booking in the store while it is followed, and leaves
 * the screen when the ride is over.
 */
export function useFollowedBooking(
  bookingId: string,
  follower: Follower & { isListed: boolean },
  isInFront: boolean,
) {
  useEffect(() => {
    // A rider can be their own contact, and must not lose their ride over it.
    if (selectActiveBookingIds(store.getState()).includes(bookingId)) return;
    dispatch(bookingActions.setIsFollowed({ id: bookingId, payload: true }));
    return () => void dispatch(forgetBooking({ id: bookingId }));
  }, [bookingId]);

  function take(booking: BookingAPIEntity) {
    // They have called for help in a later ride, which the list may name.
    if (follower.needsHelp && isBookingOver(booking.status) && !booking.sosStatus)
      return void learnFollowers();
    dispatch(bookingActions.setBookingData({ id: bookingId, payload: booking }));
    // Nobody is told that a friend has arrived safely while their SOS is open.
    if (followRideSosStatusOf(booking.sosStatus) === FollowRideSosOptions.TRIGGERED) return;
    // It may be over, or a moment younger than this answer.
    if (follower.needsHelp && (follower.isListed || !booking.sosStatus)) return void learnFollowers();
    const hasNextDriver = booking.status === 'REALLOCATED' || !!booking.supersededByBookingId;
    if (hasNextDriver) return end({ mainTextKey: 'FollowedRideHasNextDriver' });
    if (booking.status === 'CANCELLED') end({ mainTextKey: 'FollowedRideWasCancelled' });
    if (booking.status !== 'COMPLETED') return;
    const { bookedSource, bookedStops } = selectBookingWithId(store.getState(), bookingId);
    const places = [...bookedStops, ...wayBackOf(rideThatCounts(booking), bookedSource)];
    end({
      mainTextKey: 'Hascompletedtheirridesafely',
      name: follower.name ?? '',
      originTitle: bookedSource?.title,
      originAddress: bookedSource?.subtitle,
      destinationStops: places.map(({ title, subtitle }) => ({ area: title, address: subtitle })),
    });
  }

  usePolling({
    callApiFn: (id: string) =>
      dispatch(followRideApi.endpoints.getFollowedBooking.initiate(id, untracked)).unwrap(),
    params: bookingId,
    pollingInterval: POLL_MS,
    postApiCall: take,
    postApiCallError: error => {
      if (!isGone(error)) return;
      if (follower.needsHelp) void learnFollowers();
      else end({ mainTextKey: 'RideNotFound' });
    },
    enable: isInFront,
  });
}
