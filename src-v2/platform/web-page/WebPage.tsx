import { WebView } from 'react-native-webview';
import { isHttpUrl, type WebPageProps } from './web-page-props';

const FIT_TO_SCREEN = `try {
  const meta = document.querySelector('meta[name="viewport"]') || document.head.appendChild(document.createElement('meta'));
  meta.name = 'viewport';
  meta.content = 'width=device-width, initial-scale=1.0, minimum-scale=1.0, maximum-scale=5.0, user-scalable=yes';
} catch {}
true;`;

const documentSettings = {
  injectedJavaScript: FIT_TO_SCREEN,
  startInLoadingState: true,
  nestedScrollEnabled: true,
  allowsBackForwardNavigationGestures: true,
};

/** A page of the web inside the app. */
export const WebPage = ({ url, ref, isDocument, staysOnPage, onLoad, onError }: WebPageProps) =>
  isHttpUrl(url) ? (
    <WebView
      ref={ref as never}
      source={{ uri: url }}
      originWhitelist={['https://*', 'http://*']}
      // Else any page would get the rider's position unasked, as soon as the app itself may have it.
      geolocationEnabled={false}
      {...(isDocument && documentSettings)}
      onShouldStartLoadWithRequest={request => !staysOnPage || request.url === url}
      onLoad={onLoad}
      onError={onError}
      style={{ flex: 1 }}
    />
  ) : null;
