import { selectUserProfileLanguage } from '@/app/rider/user-selectors';
import { selectAppName, selectUserHasSetLanguage, selectUserLanguage } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { getLanguageToSyncAtLogin } from '@/i18n/effective-language';
import { tellProfile } from '../language/tell-profile';

/** The language in which the rider came in becomes that of the profile, so that the app goes on in it. */
export function tellLanguage() {
  const state = store.getState();
  const known = selectUserProfileLanguage(state);
  const language = getLanguageToSyncAtLogin(
    selectAppName(state),
    selectUserHasSetLanguage(state),
    selectUserLanguage(state),
    known,
  );
  if (language) tellProfile(language);
}
