import type { ProfileRes } from '@/api/entities/rider/profile';
import { decodeProfileRes } from '@/api/entities/rider/profile';
import { prefetchRememberedLogin } from '@/auth/remembered-login/remembered-login-store';
import { selectAppConfig } from '@/config/selectors';
import { selectToken, setSessionId } from '../rider/auth-slice';
import { selectUserProfile } from '../rider/user-selectors';
import { userActions } from '../rider/user-slice';
import { sessionId } from '../session/session-id';
import { getStringItem } from '../storage/storage';
import { dispatch, store } from '../store/store';

/** What is known of a rider before the backend has told more: the name, so that the greeting is right. */
const placeholderProfile = (): ProfileRes | undefined => {
  const profile = decodeProfileRes.read({});
  return profile && { ...profile, firstName: getStringItem('USER_NAME') };
};

/** Runs before the first render: a signed-in rider never sees the way in. */
export function restoreSession() {
  const state = store.getState();
  const token = selectToken(state);
  if (!token) {
    if (selectAppConfig(state).flowConfig.enableRememberedLogin) prefetchRememberedLogin();
    return;
  }
  dispatch(setSessionId(sessionId));
  if (selectUserProfile(state)) return;
  const profile = placeholderProfile();
  if (profile) dispatch(userActions.setProfile({ id: token, payload: profile }));
}
