import { navigationRef } from './navigation-ref';

interface Routes {
  routes: readonly { key?: string; state?: Routes }[];
}

const keyInFront = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined);

const isOpen = (key: string, state: Routes | undefined): boolean =>
  !!state?.routes.some(route => route.key === key || isOpen(key, route.state));

/**
 * Gives a function that tells whether the screen that is in front now lies behind another one by then, as a tab does. One
 * that has been closed hides nothing.
 */
export function watchFront() {
  const key = keyInFront();
  return () => !!key && key !== keyInFront() && isOpen(key, navigationRef.getRootState());
}
