import { whenLineIsBack } from '@/app/http/connection/line';
import { whenFirstContentFrameDrawn } from '@/app/launch/first-frame';
import { selectUserHasSetLanguage } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { followLanguage } from '@/auth/language/follow-language';
import { selectLanguage } from '@/i18n/effective-language';
import { getDeviceLanguage } from '@/i18n/languages';
import { selectOfferedLanguages } from '@/i18n/offered-languages';

/** Once for each installation: takes the device's language, when the city offers it. */
function adoptDeviceLanguage() {
  if (getStringItem('LANGUAGE_INITIALIZED')) return;
  const state = store.getState();
  const language = getDeviceLanguage();
  const isOffered = selectOfferedLanguages(state).some(({ name }) => name === language);
  if (!selectUserHasSetLanguage(state) && language && isOffered)
    dispatch(sessionActions.setUserLanguage(language));
  setStringItem('LANGUAGE_INITIALIZED', 'true');
}

export function startLanguage() {
  adoptDeviceLanguage();
  // English is built in. Looking for changes to it can wait, as all texts are rendered again then.
  if (selectLanguage(store.getState()) === 'ENGLISH') whenFirstContentFrameDrawn(followLanguage);
  else followLanguage();
  // If the first start had no connection, the app is in English. It loads the rider's language once there is
  // one.
  whenLineIsBack(followLanguage);
}
