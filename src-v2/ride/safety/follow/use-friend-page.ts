import { useEffect, useEffectEvent } from 'react';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { replace } from '@/app/routes/navigate';
import { useSetParams } from '@/app/routes/use-set-params';
import { dispatch, store } from '@/app/store/store';
import { rideThatCounts, wayBackOf } from '@/booking/booking-kind';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { bookingActions, forgetBooking } from '@/booking/store/booking-slice';
import { isChatOpen } from '@/chat/store/open-chats';
import { type FriendPage, rideUnderWayOf, showPage } from './ask-about-ride';
import { type FollowedRide, selectNeedsHelp } from './calls-for-help';
import type { EndInfo } from './EndInfoScreen';
import { isSosOpen } from './follow-status';
import { learnFollowers } from './learn-followers';

/** Has the backend asked about a friend, and their ride, for as long as their page is in front. */
export function useFriendPage(
  isInFront: boolean,
  ride?: FollowedRide,
  onTold: FriendPage['take'] = () => undefined,
) {
  const take = useEffectEvent(onTold);
  useEffect(() => {
    if (!isInFront) return;
    const hide = showPage({ ride, take: booking => take(booking) });
    void learnFollowers();
    return hide;
  }, [isInFront, ride]);
}

/**
 * Keeps somebody else's booking in the store while it is followed. When the ride is over, the screen goes on to the
 * one that they are in now, or gives way to one that says so.
 */
export function useFollowedBooking(
  ride: FollowedRide,
  name: string,
  isInFront: boolean,
  onGone = () => end({ mainTextKey: 'RideNotFound' }),
) {
  const { bookingId, personId } = ride;
  const setParams = useSetParams<'followRide'>();
  function end(info: EndInfo) {
    const next = rideUnderWayOf(personId);
    // Each ride has a chat of its own. Whoever has it open goes on to the next one’s.
    if (next) setParams({ defaultFollower: next, ...(isChatOpen() && { shouldOpenChat: true }) });
    else replace('EndInfoScreen', info);
  }
  useEffect(() => {
    // A rider can be their own contact, and must not lose their ride over it.
    if (selectActiveBookingIds(store.getState()).includes(bookingId)) return;
    dispatch(bookingActions.setIsFollowed({ id: bookingId, payload: true }));
    return () => void dispatch(forgetBooking({ id: bookingId }));
  }, [bookingId]);

  function take(booking: BookingAPIEntity | undefined) {
    if (booking) dispatch(bookingActions.setBookingData({ id: bookingId, payload: booking }));
    // Nobody reads that a friend has arrived while they need help, be it in another ride.
    if (selectNeedsHelp(store.getState(), personId) || isSosOpen(booking?.sosStatus)) return;
    if (!booking) return onGone();
    const hasNextDriver = booking.status === 'REALLOCATED' || !!booking.supersededByBookingId;
    if (hasNextDriver) return end({ mainTextKey: 'FollowedRideHasNextDriver' });
    if (booking.status === 'CANCELLED') end({ mainTextKey: 'FollowedRideWasCancelled' });
    if (booking.status !== 'COMPLETED') return;
    const { bookedSource, bookedStops } = selectBookingWithId(store.getState(), bookingId);
    const places = [...bookedStops, ...wayBackOf(rideThatCounts(booking), bookedSource)];
    end({
      mainTextKey: 'Hascompletedtheirridesafely',
      name,
      originTitle: bookedSource?.title,
      originAddress: bookedSource?.subtitle,
      destinationStops: places.map(({ title, subtitle }) => ({ area: title, address: subtitle })),
    });
  }
  useFriendPage(isInFront, ride, take);
}
