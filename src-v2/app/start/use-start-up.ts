/*
 * Runs the app's one-time work after the first screen has mounted: launch status, fonts, an event
 * and the language. The language steps depend on their order, as the device's language must be in
 * the store before the effective one is worked out, saved and loaded. Fonts and translations are
 * not waited for.
 */
import { useEffect } from 'react';
import { getAppLanguages } from '@/config/selectors';
import { loadFonts } from '@/design/styling/load-fonts';
import { getEffectiveLanguage } from '@/i18n/effective-language';
import { getDeviceLanguage } from '@/i18n/languages';
import { initTranslation } from '@/i18n/load-translations';
import { logEvent } from '../analytics/log-event';
import { quietly } from '../async/quietly';
import { fetchLaunchFlowStatus } from '../launch/launch-flow-status';
import { selectUserProfileLanguage } from '../rider/user-selectors';
import { sessionActions } from '../session/session-slice';
import { getStringItem, setStringItem } from '../storage/storage';
import { dispatch, store } from '../store/store';

/** Once for each installation: takes the device's language, when the city offers it. */
function adoptDeviceLanguage() {
  if (getStringItem('LANGUAGE_INITIALIZED')) return;
  const state = store.getState();
  const language = getDeviceLanguage();
  const isOffered = getAppLanguages(state).some(({ name }) => name === language);
  if (!state.session.userHasSetLanguage && language && isOffered)
    dispatch(sessionActions.setUserLanguage(language));
  // Set even if nothing was adopted, so a language that is offered only later is not taken up at
  // another start.
  setStringItem('LANGUAGE_INITIALIZED', 'true');
}

/**
 * Reads the store anew, so that it sees a language adopted just before. The session's language
 * also serves as the default.
 */
function effectiveLanguage() {
  const state = store.getState();
  return getEffectiveLanguage({
    appName: state.session.appName,
    userHasSetLanguage: state.session.userHasSetLanguage,
    sessionLanguage: state.session.userLanguage,
    profileLanguage: selectUserProfileLanguage(state),
    defaultLanguage: state.session.userLanguage,
  });
}

/**
 * Kept outside the component, so that mounting it again doesn't repeat the start.
 */
let hasStarted = false;

/** What the app does once when it starts, beside showing its first screen. */
export function useStartUp() {
  useEffect(() => {
    if (hasStarted) return;
    hasStarted = true;
    fetchLaunchFlowStatus();
    void quietly('The fonts did not load:', loadFonts);
    logEvent('VR_USER_ENTERED_APP');
    adoptDeviceLanguage();
    const language = effectiveLanguage();
    setStringItem('USER_LANGUAGE', language);
    void initTranslation(language);
  }, []);
}
