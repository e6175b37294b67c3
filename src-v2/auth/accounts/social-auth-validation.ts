/*
 * Turns the answer to a social login into a signed-in session. The token first fetches the rider's
 * profile; then forgetEarlierRider runs, session and profile go into the store, and the token
 * itself is written near the end. A failed profile request does not stop the sign-in: the token is
 * still kept, and the rider is sent to the profile form.
 */
import type { SocialLoginRes } from '@/api/entities/rider/account';
import { logEvent } from '@/app/analytics/log-event';
import { cleverTapAnalytics } from '@/app/analytics/services/clever-tap';
import { profileApi } from '@/app/endpoints/profile-endpoints';
import { answerOf } from '@/app/http/answer-of';
import { otaUpdates } from '@/app/launch/ota-updates';
import { logger } from '@/app/log/logger';
import { setSessionId, setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { sessionId } from '@/app/session/session-id';
import { sessionActions } from '@/app/session/session-slice';
import { setStringItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { forgetEarlierRider } from '../session/earlier-rider';
import { openProfileForm } from '../session/open-profile-form';
import { sendLanguage } from '../session/send-language';
import { showErrorToast } from '../sign-in/show-error-toast';
import type { OAuthResult } from './oauth-service';

const { getProfileWithToken } = profileApi.endpoints;

const channelEvents = { Google: 'VR_USER_SOCIAL_LOGIN_GOOGLE', IOS: 'VR_USER_SOCIAL_LOGIN_IOS' } as const;
export type SocialVerificationChannel = keyof typeof channelEvents;

/** Puts a sign-in with another account in place. A new rider completes the profile first. */
export async function socialAuthValidation(
  { isNew, token }: SocialLoginRes,
  { email, name }: OAuthResult,
  channel: SocialVerificationChannel,
) {
  if (!token) {
    logger.warn('Social login returned no token');
    return;
  }
  logEvent(channelEvents[channel]);
  // The token goes along as an argument because setToken runs only later. forceRefetch asks the
  // backend even if an answer for this token is cached.
  const request = dispatch(getProfileWithToken.initiate({ token }, { forceRefetch: true }));
  // The catch gives undefined, so the steps below go on without a profile instead of being
  // skipped.
  const profile = await answerOf(request).catch((error: unknown) => {
    logger.warn('Error fetching profile after social login:', error);
    showErrorToast({ textKey: 'ProfileNotFoundForCredentials' });
  });

  // Has to come before the new session, profile and token are written. The id is undefined if the
  // profile could not be fetched.
  forgetEarlierRider(dispatch, profile?.id);
  if (profile) {
    dispatch(sessionActions.startSession(profile.id));
    cleverTapAnalytics.logIn({
      Identity: profile.id,
      'Preferred Language': 'English',
      Email: email,
      Name: name,
    });
    dispatch(userActions.setProfile({ id: token, payload: profile }));
    void otaUpdates.flushPendingOTADownloadReport(profile.id);
  }
  // A missing profile counts like a missing deviceId, so the form opens in both cases.
  if (isNew || !profile?.deviceId) {
    openProfileForm({ preFillEmail: email ?? undefined, preFillName: name ?? undefined });
  }
  setStringItem('REGISTRATION_TOKEN', token);
  dispatch(sessionActions.setOnboardingSession(true));
  dispatch(setSessionId(sessionId));
  dispatch(setToken(token));
  if (profile) sendLanguage(profile);
}
