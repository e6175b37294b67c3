import { decodeProfileRes } from '@/api/entities/rider/profile';
import { selectToken } from '@/app/rider/auth-slice';
import { navigationRef } from '@/app/routes/navigation-ref';
import { type AppName, builtEdition } from '@/app/session/app-names';
import { sessionActions } from '@/app/session/session-slice';
import { setBoolItem, setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { hydrateAuthSession } from '@/auth/session/hydrate-auth-session';
import { loggingOutUser } from '@/auth/session/log-out';
import { goToDemoPosition, homeCityOf } from '../demo-position';
import { signIn } from '../mock-backend/account/mock-tokens';
import { allStories } from '../mock-backend/feature-table';
import { mockRider } from '../mock-backend/mock-rider';
import { resetMockBackend } from '../mock-backend/reset-mock-backend';
import { announcePosition, setMockPosition } from '../screens/mock-position';

const PHONE_NUMBER = '9845012345';
const LONGEST_SWAP_MS = 2000;

/** Signing in and logging out swap all screens; what comes next must not meet the old ones. */
function swapScreens(change: () => void): Promise<void> | void {
  if (!navigationRef.isReady()) return change();
  return new Promise(resolve => {
    const finish = () => {
      clearTimeout(timer);
      stopListening();
      resolve();
    };
    const timer = setTimeout(finish, LONGEST_SWAP_MS);
    const stopListening = navigationRef.addListener('state', finish);
    change();
  });
}

function signInRider() {
  const profile = decodeProfileRes(mockRider.get());
  if (!profile.ok) throw new Error(profile.reason);
  const rider = { profile: profile.value, personId: profile.value.id, phoneNumber: PHONE_NUMBER };
  // Asking for the code, which a story skips, is what stores the number.
  setStringItem('MOBILE_NUMBER', PHONE_NUMBER);
  // She has searched before.
  setBoolItem('STOP_COACH_MARK_SHOWN', true);
  hydrateAuthSession(dispatch, { ...rider, token: signIn() });
}

function goToCity(city = 'bangalore') {
  if (city !== 'bangalore') return setMockPosition(city);
  goToDemoPosition();
  return announcePosition(city);
}

/**
 * Starts the app and the mock backend afresh, signs Asha Rao in and leads her to the story's moment. Another
 * edition than the story's own opens in its own city.
 */
export async function openStory(id: string, otherEdition?: AppName) {
  const story = allStories.get(id);
  if (!story) throw new Error(`There is no story "${id}". Try one of: ${[...allStories.keys()].join(', ')}`);

  if (selectToken(store.getState())) await swapScreens(() => loggingOutUser(dispatch));
  resetMockBackend();
  const edition = otherEdition ?? story.edition ?? builtEdition;
  dispatch(sessionActions.setAppName(edition));
  await goToCity(otherEdition ? homeCityOf(otherEdition) : story.city);
  if (!story.isSignedOut) {
    mockRider.update({ firstName: 'Asha', lastName: 'Rao', maskedMobileNumber: '984****345' });
  }
  await story.prepare?.();
  if (!story.isSignedOut) await swapScreens(signInRider);
  await story.open?.();
}
