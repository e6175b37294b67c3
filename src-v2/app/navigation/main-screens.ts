import type { ComponentType } from 'react';
import { lazyScreen } from '../routes/lazy-screen';

/** The screens that open over the tabs, by route name. Each feature's are loaded when they are first opened. */
export const mainScreens: Record<string, ComponentType> = {
  webView: lazyScreen(async () => (await import('../web-view/WebViewScreen')).WebViewScreen),
};
