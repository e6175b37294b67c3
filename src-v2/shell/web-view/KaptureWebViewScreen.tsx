import type { ScreenProps } from '@/app/routes/screen-params';
import { defineTexts } from '@/i18n/define-texts';
import { WebViewScreen } from './WebViewScreen';

const texts = defineTexts({
  SupportChatPage: 'Chat with support',
  OpeningSupportChat: 'Taking you to our support team…',
});

/** The chat of the support CRM, signed in by its address. */
export const KaptureWebViewScreen = (props: ScreenProps<'kaptureWebViewScreen'>) => (
  // Another chat is another page: the one before would go on showing until it has loaded.
  <WebViewScreen
    key={props.url}
    {...props}
    titleKey={texts.SupportChatPage}
    loadingKey={texts.OpeningSupportChat}
  />
);
