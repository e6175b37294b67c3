import type { ProfileRes } from '@/api/entities/rider/profile';
import { selectAppName, selectUserHasSetLanguage, selectUserLanguage } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { getLanguageToSyncAtLogin } from '@/i18n/effective-language';
import { tellProfile } from '../language/tell-profile';
import { isNewcomer } from './profile-seed';

/**
 * The language that the rider has chosen on the way in becomes that of the profile, so that the app goes on in it. One
 * that nobody has chosen, such as the phone's, counts for newcomers alone: others have theirs in the profile.
 */
export function tellLanguage(profile: ProfileRes) {
  const state = store.getState();
  const isChosen = selectUserHasSetLanguage(state);
  if (!isChosen && !isNewcomer(profile)) return;
  const language = getLanguageToSyncAtLogin(
    selectAppName(state),
    isChosen,
    selectUserLanguage(state),
    profile.language,
  );
  if (language) tellProfile(language);
}
