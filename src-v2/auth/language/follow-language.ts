import { userActions } from '@/app/rider/user-slice';
import { setStringItem } from '@/app/storage/storage';
import { onAction } from '@/app/store/device-writes';
import { store } from '@/app/store/store';
import { selectLanguage } from '@/i18n/effective-language';
import { initTranslation } from '@/i18n/loading/load-translations';
import { isChoosingLanguage } from './choose-language';

/** Brings all texts into the language that the rider reads. Nothing happens when they are in it already. */
export function followLanguage() {
  // A choice that the rider has just made is newer than what is stored.
  if (isChoosingLanguage()) return;
  const language = selectLanguage(store.getState());
  setStringItem('USER_LANGUAGE', language);
  void initTranslation(language);
}

// Each profile may bring another language: that of a sign-in, or one that was chosen on another
// phone. It counts once it is stored.
onAction(userActions.setProfile, () => void Promise.resolve().then(followLanguage));
