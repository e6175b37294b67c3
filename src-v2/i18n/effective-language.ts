import { selectUserProfileLanguage } from '@/app/rider/user-selectors';
import type { LanguageName } from '@/app/session/languages';
import type { AppState } from '@/app/store/store';
import { traitOf } from '@/config/editions/trait-of';

const prefersUserChosenLanguage = (appName: string) => traitOf(appName, 'keepsChosenLanguage');

interface LanguageSources {
  appName: string;
  userHasSetLanguage: boolean;
  sessionLanguage: LanguageName | undefined;
  profileLanguage: LanguageName | undefined;
  defaultLanguage: LanguageName | undefined;
}

/** The first of these languages that is known, in the order that the edition wants. */
export function getEffectiveLanguage(sources: LanguageSources): LanguageName {
  const { appName, userHasSetLanguage, sessionLanguage, profileLanguage, defaultLanguage } = sources;
  const chosen = userHasSetLanguage ? sessionLanguage : undefined;
  if (prefersUserChosenLanguage(appName) && chosen) return chosen;
  return profileLanguage || (userHasSetLanguage ? chosen : defaultLanguage) || 'ENGLISH';
}

/** The language in which the app speaks to the rider. */
export function selectLanguage(state: AppState): LanguageName {
  const { appName, userHasSetLanguage, userLanguage } = state.session;
  return getEffectiveLanguage({
    appName,
    userHasSetLanguage,
    sessionLanguage: userLanguage,
    profileLanguage: selectUserProfileLanguage(state),
    defaultLanguage: userLanguage,
  });
}

/** The language to tell the backend when the rider signs in. */
export function getLanguageToSyncAtLogin(
  appName: string,
  userHasSetLanguage: boolean,
  sessionLanguage: LanguageName | undefined,
  profileLanguage: string | undefined,
): LanguageName | undefined {
  if (!prefersUserChosenLanguage(appName)) return sessionLanguage || undefined;
  const isNews = userHasSetLanguage && sessionLanguage !== profileLanguage;
  return isNews ? sessionLanguage || undefined : undefined;
}
