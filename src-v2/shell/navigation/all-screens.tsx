import type { ComponentType } from 'react';
import type { DeclaredScreen, LazyScreen, NavigatorName } from '@/app/routes/declare-screens';
import { lazyScreen } from '@/app/routes/lazy-screen';
import type { ScreenName } from '@/app/routes/screen-params';
import { registerScreens } from '@/app/routes/screen-registry';
import * as features from './feature-screens';

type ListedName = (typeof features)[keyof typeof features][number]['name'];
type None<Names extends never> = Names;

/** Fails the type check for a name in `ScreenParams` whose screen is missing from `feature-screens.ts`. @public for that alone. */
export type UnlistedScreens = None<Exclude<ScreenName, ListedName>>;

const declared = Object.values<readonly DeclaredScreen[]>(features).flat();
registerScreens(declared);

/** Gives a screen its route's parameters as properties. They were checked where the screen was opened. */
function componentOf({ load, placeholder }: LazyScreen) {
  const Content = lazyScreen(load as () => Promise<ComponentType>, placeholder);
  return ({ route }: { route: { params?: object } }) => <Content {...route.params} />;
}

const screens = declared.flatMap(screen =>
  'load' in screen ? { ...screen, component: componentOf(screen) } : [],
);

export const screensIn = (navigator: NavigatorName) =>
  screens.filter(screen => screen.navigator === navigator);
