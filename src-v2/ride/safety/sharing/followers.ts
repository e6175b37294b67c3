import { quietly } from '@/app/async/quietly';
import { selectAreFollowersOf } from '@/app/session/ride-followers';
import { selectLiveSharingEmergencyContacts } from '@/app/session/session-selectors';
import type { AppState } from '@/app/store/store';

/** The numbers of the contacts with whom a ride is shared. */
export const selectFollowerNumbers = (state: AppState, bookingId: string): readonly string[] =>
  ((selectAreFollowersOf(state, bookingId) && selectLiveSharingEmergencyContacts(state)) || []).flatMap(
    row => (row.isRideShared ? row.mobileNumber : []),
  );

/** Lets whoever followed a ride follow that of its next driver, too. */
export const keepFollowers = (followers: readonly string[]) =>
  void quietly('The next driver’s ride was not shared:', async () => {
    if (followers.length === 0) return;
    const { shareWithPickedAgain } = await import('./ride-sharing');
    await shareWithPickedAgain(followers);
  });
