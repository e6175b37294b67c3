import { type AnyTextKey, getTranslationString } from '@/i18n/translate';
import { showSystemAlert } from '@/platform/system-alert/system-alert';

/** A system alert that can only be acknowledged. */
export const showNotice = (titleKey: AnyTextKey, messageKey: AnyTextKey, ...args: string[]) =>
  showSystemAlert({
    title: getTranslationString(titleKey),
    message: getTranslationString(messageKey, args),
    buttons: [{ text: getTranslationString('OK') }],
  });
