import type { ComponentType } from 'react';
import { lazyScreen } from '@/app/routes/lazy-screen';

/** Screens for developers. Like all of their tools, they are left out of builds with a backend of their own. */
const developerScreens: Record<string, ComponentType> =
  process.env.EXPO_PUBLIC_DEVTOOLS === 'true'
    ? {
        chooseTheme: lazyScreen(async () => (await import('@/devtools/screens/ChooseTheme')).ChooseTheme),
        mockCity: lazyScreen(async () => (await import('@/devtools/screens/MockCityScreen')).MockCityScreen),
      }
    : {};

/** The screens that open over the tabs, by route name. Each feature's are loaded when they are first opened. */
export const mainScreens: Record<string, ComponentType> = {
  ...developerScreens,
  webView: lazyScreen(async () => (await import('../web-view/WebViewScreen')).WebViewScreen),
};
