import type { LanguageName } from '@/app/session/languages';

/** In this edition the language chosen on the device wins over the profile's. */
export const prefersUserChosenLanguage = (appName: string) => appName === 'ulvo';

interface LanguageSources {
  appName: string;
  userHasSetLanguage: boolean;
  sessionLanguage: LanguageName | undefined;
  profileLanguage: string | undefined;
  defaultLanguage: string | undefined;
}

/** The language in which the app speaks to the rider. */
export function getEffectiveLanguage(sources: LanguageSources): string {
  const { appName, userHasSetLanguage, sessionLanguage, profileLanguage, defaultLanguage } = sources;
  const chosen = userHasSetLanguage ? sessionLanguage : undefined;
  if (prefersUserChosenLanguage(appName) && chosen) return chosen;
  return profileLanguage || (userHasSetLanguage ? chosen : defaultLanguage) || 'ENGLISH';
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
