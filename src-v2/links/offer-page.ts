import { tellFailure } from '@/design/toast/tell-failure';
import { getTranslationString } from '@/i18n/translate';
import { showSystemAlert } from '@/platform/system-alert/system-alert';
import { handleInAppDeepLink, isOwnSite } from './in-app-links';
import { linkTexts as texts } from './link-texts';
import { asUrl } from './parse-link';

/**
 * Asks the rider before another site opens, and names it: anyone can write a link that leads through the app
 * to a site of their own.
 */
export function offerPage(address: string) {
  if (isOwnSite(address)) return handleInAppDeepLink(address);
  const site = asUrl(address)?.host;
  if (!site) return tellFailure('PageDidNotOpen');
  showSystemAlert({
    title: getTranslationString(texts.OpenOtherSite, [site]),
    message: getTranslationString(texts.LinkLeadsOutOfTheApp),
    buttons: [
      { text: getTranslationString('Cancel'), isCancel: true },
      { text: getTranslationString(texts.OpenSite), onPress: () => handleInAppDeepLink(address) },
    ],
  });
}
