import { quietly } from '@/app/async/quietly';
import { selectAreFollowersOf } from '@/app/session/ride-followers';
import { selectLiveSharingEmergencyContacts } from '@/app/session/session-selectors';
import type { AppState } from '@/app/store/store';
import { selectRideWithId } from '@/booking/ride-selectors';
import { selectBookingWithId } from '@/booking/store/booking-selectors';

/** Stands for all who were sent the ride's link. Nobody knows their numbers. */
const BY_LINK = 'link';

function isLinkSent(state: AppState, bookingId: string) {
  const { rideId, left } = selectBookingWithId(state, bookingId);
  return !!selectRideWithId(state, rideId ?? left?.rideId).isLinkSent;
}

/** Who follows a ride: the numbers of the contacts with whom it is shared, and whoever has its link. */
export const selectRideFollowers = (state: AppState, bookingId: string): readonly string[] => [
  ...((selectAreFollowersOf(state, bookingId) && selectLiveSharingEmergencyContacts(state)) || []).flatMap(
    row => (row.isRideShared ? row.mobileNumber : []),
  ),
  ...(isLinkSent(state, bookingId) ? [BY_LINK] : []),
];

/** Lets whoever followed a ride follow that of its next driver, too. */
export const keepFollowers = (followers: readonly string[]) =>
  void quietly('The next driver’s ride was not shared:', async () => {
    if (followers.length === 0) return;
    const { offerNewLink, shareWithPickedAgain } = await import('./ride-sharing');
    if (followers.includes(BY_LINK)) offerNewLink();
    await shareWithPickedAgain(followers);
  });
