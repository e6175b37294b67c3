import { quietly } from '@/app/async/quietly';
import { selectAreFollowersOf } from '@/app/session/ride-followers';
import { selectLiveSharingEmergencyContacts } from '@/app/session/session-selectors';
import { type AppState, dispatch } from '@/app/store/store';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';

/** Stands for all who were sent the ride's link. Nobody knows their numbers. */
export const BY_LINK = 'link';
/** Stands for the passenger among them, if that isn't the rider. */
const PASSENGER = 'passenger';

/** Who follows a ride: the numbers of the contacts with whom it is shared, and whoever has its link. */
export const selectRideFollowers = (state: AppState, bookingId: string): readonly string[] => [
  ...((selectAreFollowersOf(state, bookingId) && selectLiveSharingEmergencyContacts(state)) || []).flatMap(
    row => (row.isRideShared ? row.mobileNumber : []),
  ),
  ...(selectBookingWithId(state, bookingId).isLinkSent ? [BY_LINK] : []),
  ...(selectBookingWithId(state, bookingId).isPassengerTold ? [PASSENGER] : []),
];

/** Lets whoever followed a ride follow that of its next driver, too, which has this booking. */
export const keepFollowers = (followers: readonly string[], bookingId: string) =>
  void quietly('The next driver’s ride was not shared:', async () => {
    if (followers.length === 0) return;
    const hasLink = followers.includes(BY_LINK);
    if (hasLink) dispatch(bookingActions.setIsLinkSent({ id: bookingId, payload: true }));
    if (followers.includes(PASSENGER))
      dispatch(bookingActions.setIsPassengerTold({ id: bookingId, payload: true }));
    const { offerNewLink, shareWithPickedAgain } = await import('./ride-sharing');
    if (hasLink) offerNewLink(bookingId);
    await shareWithPickedAgain(followers);
  });
