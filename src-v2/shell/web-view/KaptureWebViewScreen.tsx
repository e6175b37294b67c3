import type { ScreenProps } from '@/app/routes/screen-params';
import { WebViewScreen } from './WebViewScreen';
import { webViewTexts as texts } from './web-view-texts';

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
