import { WebView } from 'react-native-webview';
import { isHttpUrl, type WebPageProps } from './web-page-props';

/** A page of the web inside the app. */
export const WebPage = ({ url, ref, onLoad, onError }: WebPageProps) =>
  isHttpUrl(url) ? (
    <WebView
      ref={ref as never}
      source={{ uri: url }}
      originWhitelist={['https://*', 'http://*']}
      onLoad={onLoad}
      onError={onError}
      style={{ flex: 1 }}
    />
  ) : null;
