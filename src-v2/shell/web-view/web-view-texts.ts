/*
 * Holds the texts that the support chat hands to `WebViewScreen`.
 */
import { defineTexts } from '@/i18n/define-texts';

export const webViewTexts = defineTexts({
  SupportChatPage: 'Chat with support',
  OpeningSupportChat: 'Taking you to our support team…',
});
