import { logEvent } from '@/app/analytics/log-event';
import { useAppDispatch } from '@/app/store/hooks';
import { type AvailableLogin, rememberedLoginDiscarded } from '../remembered-login/remembered-login-slice';
import { saveRememberedLogin } from '../remembered-login/remembered-login-store';
import { hydrateAuthSession } from '../session/hydrate-auth-session';
import { buildDisplayName } from './display-name';

/** Signs the remembered rider in again. Where the profile is incomplete, its form follows by itself. */
export function useRestoreRememberedSession() {
  const dispatch = useAppDispatch();
  return function restore({ token, profile, mobileNumber }: AvailableLogin) {
    hydrateAuthSession(dispatch, {
      token,
      profile,
      personId: profile.id,
      email: profile.email,
      phoneNumber: mobileNumber ?? undefined,
      name: buildDisplayName(profile),
    });
    dispatch(rememberedLoginDiscarded());
    void saveRememberedLogin({ token, mobileNumber });
    logEvent('VR_USER_VERIFY_REMEMBERED_LOGIN');
    logEvent('USER_LOGIN');
  };
}
