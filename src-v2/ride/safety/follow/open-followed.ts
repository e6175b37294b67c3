import { selectFollowers } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { isSearchInFront } from '@/app/session/driver-search';
import { isInNeed } from '@/app/session/session-selectors';
import { type AppState, store } from '@/app/store/store';
import { keepAtHand } from '@/design/at-hand/AtHand';
import { isRidePutTogether } from '@/safety/safety-at-hand';
import type { Follower } from './follow-ride-api';
import { selectSharers } from './safe-follower';
import { sharerTexts } from './sharers/sharer-texts';

export const followRide = (follower: Follower) =>
  navigate('followRide', { mode: 'RIDE', defaultFollower: follower });

export const followLocation = (sosId: string) => navigate('followRide', { mode: 'NONRIDE', sosId });

/** Who needs help first. Who was safe before their ride was loaded isn't followed. */
const selectRiderToFollow = (state: AppState) => {
  const followers = selectFollowers(state) as Follower[];
  return followers.find(({ needsHelp }) => needsHelp) ?? followers.find(({ bookingId }) => bookingId);
};

/** Somebody shares a ride or their location with the rider. */
export const selectFollowsSomebody = (state: AppState) =>
  !!selectRiderToFollow(state) || selectSharers(state).length > 0;

const isAlarmed = (state: AppState) =>
  selectSharers(state).some(isInNeed) || !!selectRiderToFollow(state)?.needsHelp;

/** Opens the one who needs the rider most. */
function followFirst() {
  const state = store.getState();
  const [sharer] = selectSharers(state);
  const follower = selectRiderToFollow(state);
  if (sharer && (isInNeed(sharer) || !follower?.needsHelp)) followLocation(sharer.sosId);
  else if (follower) followRide(follower);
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
