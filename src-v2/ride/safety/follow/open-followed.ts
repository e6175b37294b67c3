import { isNetworkError } from '@/app/http/api-error';
import { selectFollowers } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { getCurrentScreenRoute } from '@/app/routes/navigation-ref';
import { isSearchInFront } from '@/app/session/driver-search';
import { isInNeed } from '@/app/session/session-selectors';
import { type AppState, dispatch, store } from '@/app/store/store';
import { keepAtHand } from '@/design/at-hand/AtHand';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { type Follower, followRideApi } from './follow-ride-api';
import { followTexts } from './follow-texts';
import { selectSharers } from './safe-follower';
import { sharerTexts } from './sharers/sharer-texts';

export const followRide = (follower: Follower) =>
  navigate('followRide', { mode: 'RIDE', defaultFollower: follower });

/** Somebody needs help in a ride that has yet to be loaded: asks for it, and opens it. */
export async function loadRideInNeed({ personId }: Follower) {
  const screen = getCurrentScreenRoute();
  const { data, error } = await dispatch(followRideApi.endpoints.followRide.initiate());
  const follower = data?.find(one => one.personId === personId && one.bookingId);
  // Meanwhile they may have turned to something else, such as an SOS of their own.
  const isStillThere = getCurrentScreenRoute() === screen;
  if (follower) {
    if (isStillThere) followRide(follower);
  } else if (isNetworkError(error)) tellFailure('UnableToConnectCheckInternetTryAgain');
  else if (error) tellFailure('SomethingWentWrongPleaseTryAgain');
  else tellRideIsOverAfterSos();
}

/** They may still need help, and nothing tells where they are. */
export const tellRideIsOverAfterSos = () =>
  showToast(followTexts.FollowedRideIsOverAfterSos, { tone: 'danger', durationMs: 30_000 });

export const followLocation = (sosId: string) => navigate('followRide', { mode: 'NONRIDE', sosId });

/** Somebody shares a ride or their location with the rider. */
export const selectFollowsSomebody = (state: AppState) =>
  selectFollowers(state).length + selectSharers(state).length > 0;

const selectRiderInNeed = (state: AppState) =>
  (selectFollowers(state) as Follower[]).find(({ needsHelp }) => needsHelp);
const isAlarmed = (state: AppState) => selectSharers(state).some(isInNeed) || !!selectRiderInNeed(state);

/** Opens the one who needs the rider most. */
function followFirst() {
  const state = store.getState();
  const [sharer] = selectSharers(state);
  const inNeed = selectRiderInNeed(state);
  const follower = inNeed ?? (selectFollowers(state) as Follower[])[0];
  if (sharer && (isInNeed(sharer) || !inNeed)) followLocation(sharer.sosId);
  else if (follower?.bookingId) followRide(follower);
  else if (follower) void loadRideInNeed(follower);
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
  isOutOfReach: (state, front) => isSearchInFront(state, front) && isAlarmed(state),
  open: followFirst,
});
