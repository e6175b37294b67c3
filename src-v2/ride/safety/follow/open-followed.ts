import { navigate } from '@/app/routes/navigate';
import { isSearchInFront } from '@/app/session/driver-search';
import { type AppState, store } from '@/app/store/store';
import { keepAtHand } from '@/design/at-hand/AtHand';
import { isRidePutTogether } from '@/safety/safety-at-hand';
import { type Follower, type FriendInNeed, selectFollowedRides, selectFriendsInNeed } from './calls-for-help';
import { selectSharers } from './safe-follower';
import { sharerTexts } from './sharers/sharer-texts';

/** Opens their ride, or the page of whoever has called for help while nobody has told in which ride. */
export const followRide = (follower: Follower) =>
  navigate('followRide', { mode: 'RIDE', defaultFollower: follower });

export const followLocation = (sosId: string) => navigate('followRide', { mode: 'NONRIDE', sosId });

/** Somebody shares a ride or their location with the rider, or needs help. */
export const selectFollowsSomebody = (state: AppState) =>
  isAlarmed(state) || selectFollowedRides(state).length > 0 || selectSharers(state).length > 0;

const isAlarmed = (state: AppState) => selectFriendsInNeed(state).length > 0;

const open = ({ sosId, ...follower }: FriendInNeed) => (sosId ? followLocation(sosId) : followRide(follower));

/** Opens the one who needs the rider most. */
function followFirst() {
  const state = store.getState();
  const [first] = [...selectFriendsInNeed(state), ...selectSharers(state), ...selectFollowedRides(state)];
  if (first) open(first);
}

// Home has a card for each of them, but not while it shows a search for a driver.
keepAtHand({
  id: 'friend',
  icon: 'user',
  textKey: sharerTexts.SharedWithYou,
  tone: 'inverse',
  isOutOfReach: (state, front) =>
    isSearchInFront(state, front) && selectFollowsSomebody(state) && !isAlarmed(state),
  open: followFirst,
});

keepAtHand({
  id: 'friend-in-need',
  icon: 'alert',
  textKey: sharerTexts.FriendNeedsHelp,
  tone: 'danger',
  isOutOfReach: (state, front) => isRidePutTogether(state, front) && isAlarmed(state),
  open: followFirst,
});
