import type { ComponentType } from 'react';
import type { DeclaredScreen, LazyScreen, NavigatorName } from '@/app/routes/declare-screens';
import { preloadable, spinner } from '@/app/routes/lazy-screen';
import type { ScreenName } from '@/app/routes/screen-params';
import { registerScreens } from '@/app/routes/screen-registry';
import * as features from './feature-screens';

type ListedName = (typeof features)[keyof typeof features][number]['name'];
type None<Names extends never> = Names;

/**
 * Fails the type check for a name in `ScreenParams` whose screen is missing from
 * `feature-screens.ts`. @public for that alone.
 */
export type UnlistedScreens = None<Exclude<ScreenName, ListedName>>;

const declared = Object.values<readonly DeclaredScreen[]>(features).flat();
registerScreens(declared);

/** Gives a screen its route's parameters as properties. They were checked where the screen was opened. */
const withRouteParams =
  (Content: ComponentType) =>
  ({ route }: { route: { params?: object } }) => <Content {...route.params} />;

function componentOf({ load, placeholder = spinner }: LazyScreen) {
  const { Component: Content, load: preload } = preloadable(
    load as () => Promise<ComponentType>,
    placeholder,
  );
  return { component: withRouteParams(Content), preload };
}

const screens = declared.flatMap(screen => ('load' in screen ? { ...screen, ...componentOf(screen) } : []));

export const screensIn = (navigator: NavigatorName) =>
  screens.filter(screen => screen.navigator === navigator);

/** Loads a screen that is about to open. Once loaded, it shows at once. */
export const preloadScreen = (name: ScreenName) => screens.find(screen => screen.name === name)?.preload();
