/*
 * Hands back a function that turns a remembered login into a signed-in session. It fills the
 * session, drops the remembered login from the store, saves token and number again, and reports
 * the login.
 */
import { logEvent } from '@/app/analytics/log-event';
import { recordCampaignMetric } from '@/app/analytics/services/campaign-metrics';
import { selectUserLanguage, selectUtmParams } from '@/app/session/session-selectors';
import { useAppDispatch, useAppStore } from '@/app/store/hooks';
import { type AvailableLogin, rememberedLoginDiscarded } from '../remembered-login/remembered-login-slice';
import { saveRememberedLogin } from '../remembered-login/remembered-login-store';
import { buildDisplayName } from '../session/display-name';
import { hydrateAuthSession } from '../session/hydrate-auth-session';

/** Signs the remembered rider in again. Where the profile is incomplete, its form follows by itself. */
export function useRestoreRememberedSession() {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  return function restore({ token, profile, mobileNumber }: AvailableLogin) {
    // Read when the rider signs in, not at render, so that language and campaign are current.
    const state = store.getState();
    hydrateAuthSession(dispatch, {
      token,
      profile,
      personId: profile.id,
      email: profile.email,
      phoneNumber: mobileNumber ?? undefined,
      name: buildDisplayName(profile),
      selectedLanguage: selectUserLanguage(state),
    });
    // Follows the session on purpose: useWelcomeBackEffects sends the rider to the login screen
    // when the store has neither an available login nor a token.
    dispatch(rememberedLoginDiscarded());
    void saveRememberedLogin({ token, mobileNumber });
    logEvent('VR_USER_VERIFY_REMEMBERED_LOGIN');
    logEvent('USER_LOGIN');
    void recordCampaignMetric(selectUtmParams(state)?.campaignId, 'logins');
  };
}
