import { I18nManager } from 'react-native';

/**
 * Says in which language, and from which side, the app is read. The phone turns
 * its screens at the next start.
 */
export function setPageLanguage(_code: string, isRightToLeft: boolean) {
  I18nManager.allowRTL(isRightToLeft);
  I18nManager.forceRTL(isRightToLeft);
}
