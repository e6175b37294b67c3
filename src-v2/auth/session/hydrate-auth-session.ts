/*
 * Turns a finished sign-in into a running session: it clears what an earlier rider left, fills the
 * store, writes to device storage and then tells the analytics services who it is. Profile and
 * number are filed under the token as their id. The token reaches the store last, once the rest of
 * the session is in place.
 */
import type { ProfileRes } from '@/api/entities/rider/profile';
import { otaUpdates } from '@/app/launch/ota-updates';
import { setSessionId, setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { sessionId } from '@/app/session/session-id';
import { sessionActions } from '@/app/session/session-slice';
import { setStringItem } from '@/app/storage/storage';
import type { AppDispatch } from '@/app/store/store';
import { forgetEarlierRider } from './earlier-rider';
import { identifyRider, type RiderIdentity } from './identify-rider';

interface SignedInRider extends RiderIdentity {
  token: string;
  profile: ProfileRes;
  email?: string;
}

/**
 * Stores a verified sign-in. The profile is stored before the token, so that the app never shows a rider
 * without one.
 */
export function hydrateAuthSession(dispatch: AppDispatch, rider: SignedInRider) {
  const { token, profile, personId, email, phoneNumber } = rider;
  // Must stay ahead of the writes below: it may reset the store and delete stored rider items, and
  // it leaves another tab's rider alone once the store holds a token.
  forgetEarlierRider(dispatch, personId);
  dispatch(userActions.setProfile({ id: token, payload: profile }));
  dispatch(userActions.setMobileNumber({ id: token, payload: phoneNumber || null }));

  setStringItem(
    'SESSION_KEY',
    JSON.stringify({ email: email || undefined, nextScreen: 'UpdateProfile', token }),
  );
  setStringItem('REGISTRATION_TOKEN', token);
  dispatch(sessionActions.startSession(personId ?? null));
  dispatch(sessionActions.setOnboardingSession(true));
  dispatch(setSessionId(sessionId));
  dispatch(setToken(token));

  identifyRider(rider);
  void otaUpdates.flushPendingOTADownloadReport(personId);
}
