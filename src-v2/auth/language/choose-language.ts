import { logEvent } from '@/app/analytics/log-event';
import type { LanguageName } from '@/app/session/languages';
import { sessionActions } from '@/app/session/session-slice';
import { setStringItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { getHeldLanguage } from '@/i18n/held-texts';
import { initTranslation } from '@/i18n/loading/load-translations';
import { sendProfile } from './send-profile';

/** The choice whose texts are on their way. */
let beingChosen: LanguageName | undefined;

export const isChoosingLanguage = () => beingChosen !== undefined;

/** Switches the app to the language that the rider picked, once its texts are there. */
export async function chooseLanguage(language: LanguageName) {
  beingChosen = language;
  await initTranslation(language);
  if (beingChosen !== language) return;
  beingChosen = undefined;
  if (getHeldLanguage() !== language) {
    tellFailure('LanguageNotLoaded');
    return;
  }
  dispatch(sessionActions.setUserLanguage(language));
  dispatch(sessionActions.setUserHasSetLanguage(true));
  setStringItem('USER_LANGUAGE', language);
  logEvent('VR_USER_LANGUAGE', { language });
  sendProfile(language);
}
