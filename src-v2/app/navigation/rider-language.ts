/*
 * Derives the rider's language from the session and the profile, and gives the request
 * configuration a function that turns it into a language code.
 */
import { getEffectiveLanguage } from '@/i18n/effective-language';
import { transformLanguage } from '@/i18n/languages';
import { requestConfiguration } from '../http/request-configuration';
import { selectUserProfileLanguage } from '../rider/user-selectors';
import { store } from '../store/store';

/** The language in which the app speaks to the rider. */
export function riderLanguage(state = store.getState()): string {
  const { appName, userHasSetLanguage, userLanguage } = state.session;
  return getEffectiveLanguage({
    appName,
    userHasSetLanguage,
    sessionLanguage: userLanguage,
    profileLanguage: selectUserProfileLanguage(state),
    defaultLanguage: userLanguage,
  });
}

// Set as a side effect of importing this module, so it must be loaded before requests rely on the
// code.
requestConfiguration.languageCode = state => transformLanguage(riderLanguage(state));
