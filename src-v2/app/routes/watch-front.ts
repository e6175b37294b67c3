import { navigationRef } from './navigation-ref';

interface Routes {
  index?: number;
  routes: readonly { key?: string; state?: Routes }[];
}

const rootState = (): Routes | undefined =>
  navigationRef.isReady() ? navigationRef.getRootState() : undefined;

/** The screen in front, after the navigators around it. */
function keysInFront(state: Routes | undefined): (string | undefined)[] {
  const route = state?.routes[state.index ?? 0];
  return route ? [route.key, ...keysInFront(route.state)] : [];
}

const isOpen = (key: string, state: Routes | undefined): boolean =>
  !!state?.routes.some(route => route.key === key || isOpen(key, route.state));

/**
 * Gives a function that tells whether the screen that is in front now lies behind another one by then, as a
 * tab does. One that has been closed hides nothing.
 */
export function watchFront() {
  const key = keysInFront(rootState()).at(-1);
  return () => !!key && !keysInFront(rootState()).includes(key) && isOpen(key, rootState());
}
