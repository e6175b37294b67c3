import type { ProfileRes } from '@/api/entities/rider/profile';
import { selectAppName, selectUserHasSetLanguage, selectUserLanguage } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { getLanguageToSyncAtLogin } from '@/i18n/effective-language';
import { sendProfile } from '../language/send-profile';
import { isNewcomer } from './profile-complete';

/**
 * Stores the language that the rider has chosen before signing in in the profile, so that the app keeps it.
 * A language that nobody has chosen, such as the phone's, is stored for newcomers only: other riders have
 * one in their profile.
 */
export function sendLanguage(profile: ProfileRes) {
  const state = store.getState();
  const isKnownHere = selectUserHasSetLanguage(state) || isNewcomer(profile);
  if (!isKnownHere) return;
  const language = getLanguageToSyncAtLogin(
    selectAppName(state),
    isKnownHere,
    selectUserLanguage(state),
    profile.language,
  );
  if (language) sendProfile(language);
}
