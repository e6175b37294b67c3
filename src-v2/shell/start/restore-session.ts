import type { ProfileRes } from '@/api/entities/rider/profile';
import { decodeProfileRes } from '@/api/entities/rider/profile';
import { logEvent } from '@/app/analytics/log-event';
import { appMonitor } from '@/app/log/app-monitor';
import { selectToken, setSessionId } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { selectUserId, selectUserProfile } from '@/app/rider/user-selectors';
import { sessionId } from '@/app/session/session-id';
import { getStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { rememberedLoginResolved } from '@/auth/remembered-login/remembered-login-slice';
import { prefetchRememberedLogin } from '@/auth/remembered-login/remembered-login-store';
import { selectAppConfig } from '@/config/selectors';

/** What is known of a rider before the backend has told more: the name, so that the greeting is right. */
const placeholderProfile = (): ProfileRes | undefined => {
  const profile = decodeProfileRes.read({});
  return profile && { ...profile, firstName: getStringItem('USER_NAME') };
};

/** Mostly told before the first render, which then shows the way in at once. */
function welcomeNewcomer() {
  logEvent('VR_USER_REMEMBERED_LOGIN_ABSENT');
  dispatch(rememberedLoginResolved(null));
}

/** Runs before the first render, so that a signed-in rider never sees onboarding. */
export function restoreSession() {
  const state = store.getState();
  const token = selectToken(state);
  if (!token) {
    if (selectAppConfig(state).flowConfig.enableRememberedLogin) prefetchRememberedLogin(welcomeNewcomer);
    else dispatch(rememberedLoginResolved(null));
    return;
  }
  dispatch(setSessionId(sessionId));
  const personId = selectUserId(state);
  if (personId) void appMonitor.replaceUserId(personId);
  if (selectUserProfile(state)) return;
  const profile = placeholderProfile();
  if (profile) changeRider.setProfile(profile);
}
