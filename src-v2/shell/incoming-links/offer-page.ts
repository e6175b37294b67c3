import { getTranslationString } from '@/i18n/translate';
import { handleInAppDeepLink } from '@/links/in-app-links';
import { showSystemAlert } from '@/platform/system-alert/system-alert';
import { linkTexts as texts } from './link-texts';

/** Anyone can write a link that passes through the app to a site of theirs, so the rider sees first where it leads. */
export const offerPage = (address: string) =>
  showSystemAlert({
    title: getTranslationString(texts.OpenOtherSite, [new URL(address).host]),
    message: getTranslationString(texts.LinkLeadsOutOfTheApp),
    buttons: [
      { text: getTranslationString('Cancel'), isCancel: true },
      { text: getTranslationString(texts.OpenSite), onPress: () => handleInAppDeepLink(address) },
    ],
  });
