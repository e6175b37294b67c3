import { navigationRef } from './navigation-ref';
import { runWhenNavigationReady } from './run-when-navigation-ready';

interface Inner {
  screen: string;
  params?: object;
}

/** Opens a tab, and a screen in it, from wherever the rider is. */
export const openTab = (tab: string, inner?: Inner) =>
  runWhenNavigationReady(navigationRef, () =>
    navigationRef.navigate(
      ...(['mainNavigation', { screen: 'main', params: { screen: tab, params: inner } }] as never),
    ),
  );
