import { record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';
import { HomePlaceholder } from '@/home/HomePlaceholder';
import { loadHomeScreenFlow } from './tabs/HomeScreenFlow';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    homeTab_homeScreen: undefined;
    /** `showsJourney` keeps the journey in front while the ride of one of its legs goes on. */
    liveTab_homeScreen: { bookingId?: string; showsJourney?: boolean } | undefined;
    webView: {
      url: string;
      /** Runs before the rider leaves the page. */
      goBack?: () => void;
    };
    /** The chat of the support CRM. Its address signs the rider in. */
    kaptureWebViewScreen: { url: string; goBack?: () => void; ticketId?: string };
  }
}

export const shellScreens = declareScreens({
  homeTab_homeScreen: {
    navigator: 'mainTabNavigation',
    load: loadHomeScreenFlow,
    placeholder: <HomePlaceholder />,
  },
  liveTab_homeScreen: {
    navigator: 'mainTabNavigation',
    load: async () => (await import('./tabs/LiveTab')).LiveTab,
  },
  webView: {
    navigator: 'mainNavigation',
    load: async () => (await import('../web-view/WebViewScreen')).WebViewScreen,
    outsideParams: record({ url: text }),
  },
  kaptureWebViewScreen: {
    navigator: 'ProfileTab',
    load: async () => (await import('../web-view/KaptureWebViewScreen')).KaptureWebViewScreen,
    outsideParams: false,
  },
});
