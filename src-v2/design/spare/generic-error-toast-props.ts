import type { ToastProps } from '@/app/session/toast-props';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';

/** The toast for what went wrong: a message as it is, or a text key with its arguments. */
export const genericErrorToastProps = (
  message?: string,
  messageTextKey?: AnyTextKey,
  messageArgs?: TranslationArg[],
): ToastProps => ({
  visible: true,
  message,
  messageTextKey,
  messageArgs,
  tone: 'danger',
  autoDismissAfter: 3000,
});
