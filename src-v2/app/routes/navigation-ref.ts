import './root-params';
import { createNavigationContainerRef } from '@react-navigation/native';

/** Lets code outside screens navigate. It is usable once `isReady()`. */
export const navigationRef = createNavigationContainerRef<ReactNavigation.RootParamList>();

/** The route on screen; the empty text before navigation is ready. */
export const getCurrentScreenRoute = (): string =>
  navigationRef.isReady() ? (navigationRef.getCurrentRoute()?.name ?? '') : '';
