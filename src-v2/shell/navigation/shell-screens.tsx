import { record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';
import { HomePlaceholder } from '@/home/HomePlaceholder';
import { loadHomeScreenFlow } from './tabs/HomeScreenFlow';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    passesTab_homeScreen: undefined;
    homeTab_homeScreen: undefined;
    webView: {
      url: string;
      /** Runs before the rider leaves the page. */
      goBack?: () => void;
    };
  }
}

/** A purchase leads to these tabs, so they have a name before they have their screens. */
const comingSoon = {
  navigator: 'mainTabNavigation',
  load: async () => (await import('./tabs/ComingSoon')).ComingSoon,
  outsideParams: false,
} as const;

export const shellScreens = declareScreens({
  passesTab_homeScreen: comingSoon,
  homeTab_homeScreen: {
    navigator: 'mainTabNavigation',
    load: loadHomeScreenFlow,
    placeholder: <HomePlaceholder />,
  },
  webView: {
    navigator: 'mainNavigation',
    load: async () => (await import('../web-view/WebViewScreen')).WebViewScreen,
    outsideParams: record({ url: text }),
  },
});
