import { getEffectiveLanguage } from '@/i18n/effective-language';
import { selectUserProfileLanguage } from '../rider/user-selectors';
import { store } from '../store/store';

/** The language in which the app speaks to the rider now. */
export function riderLanguage(): string {
  const state = store.getState();
  const { appName, userHasSetLanguage, userLanguage } = state.session;
  return getEffectiveLanguage({
    appName,
    userHasSetLanguage,
    sessionLanguage: userLanguage,
    profileLanguage: selectUserProfileLanguage(state),
    defaultLanguage: userLanguage,
  });
}
