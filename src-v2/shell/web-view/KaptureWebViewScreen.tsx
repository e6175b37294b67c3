import type { ScreenProps } from '@/app/routes/screen-params';
import { WebViewScreen } from './WebViewScreen';
import { webViewTexts as texts } from './web-view-texts';

/** The chat of the support CRM, signed in by its address. */
export const KaptureWebViewScreen = (props: ScreenProps<'kaptureWebViewScreen'>) => (
  // The key mounts a new page for each chat. Otherwise the last one would show until the new one has loaded.
  <WebViewScreen
    key={props.url}
    {...props}
    titleKey={texts.SupportChatPage}
    loadingKey={texts.OpeningSupportChat}
  />
);
