import { navigationRef } from './navigation-ref';
import { runWhenNavigationReady } from './run-when-navigation-ready';

interface Inner {
  screen: string;
  params?: object;
}

/** Opens a tab, and a screen in it, from wherever the rider is. Screens that lie over the tabs close. */
export const openTab = (tab: string, inner?: Inner) =>
  runWhenNavigationReady(navigationRef, () =>
    navigationRef.navigate(
      ...([
        'mainNavigation',
        { screen: 'main', pop: true, params: { screen: tab, params: inner && { ...inner, pop: true } } },
      ] as never),
    ),
  );
