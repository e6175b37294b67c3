/*
 * Loads a language's texts, then makes it the app's language in the store, in storage and in the
 * signed-in rider's profile. Nothing is recorded before the texts are held, so a failed load
 * leaves the old language in place.
 */
import { logEvent } from '@/app/analytics/log-event';
import { handleApiCallWithOfflineFallback } from '@/app/http/connection/offline-fallback';
import { selectToken } from '@/app/rider/auth-slice';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import type { LanguageName } from '@/app/session/languages';
import { sessionActions } from '@/app/session/session-slice';
import { setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { genericErrorToastProps } from '@/design/toast/generic-error-toast-props';
import { getHeldLanguage } from '@/i18n/held-texts';
import { initTranslation } from '@/i18n/loading/load-translations';
import '../profile-endpoints';

/**
 * Shared by all calls, so that each can tell after its wait whether a later pick has replaced it.
 */
let latestChoice: LanguageName | undefined;

/** The profile's language counts on all devices of a rider who has signed in. */
function tellProfile(language: LanguageName) {
  const state = store.getState();
  const token = selectToken(state);
  const profile = selectUserProfile(state);
  if (!token || !profile || profile.language === language) return;
  // The store changes before the backend answers and isn't rolled back; a failure is just logged.
  dispatch(userActions.setProfile({ id: token, payload: { ...profile, language } }));
  void handleApiCallWithOfflineFallback({
    endpoint: 'updateProfile',
    mutationConfig: { language },
    onlyNoInternet: true,
    onFailure: error => console.warn('The language was not stored in the profile:', error),
  });
}

/** Switches the app to the language that the rider picked, once its texts are there. */
export async function chooseLanguage(language: LanguageName) {
  latestChoice = language;
  await initTranslation(language);
  // Picking A and then B while A still loads ends A's call here, so a slow A can't overwrite B.
  if (latestChoice !== language) return;
  if (getHeldLanguage() !== language) {
    dispatch(sessionActions.setToastProps(genericErrorToastProps(undefined, 'LanguageNotLoaded')));
    return;
  }
  dispatch(sessionActions.setUserLanguage(language));
  dispatch(sessionActions.setUserHasSetLanguage(true));
  setStringItem('USER_LANGUAGE', language);
  logEvent('VR_USER_LANGUAGE', { language });
  tellProfile(language);
}
