/*
 * Hosts the navigation tree and turns its route changes into screen times. Once the container is
 * ready, the tracker is initialized and starts on the first route; each later move to another
 * route ends one timing and begins the next. The currentRoute ref carries the last seen route
 * between the two handlers without causing a render.
 */
import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { useRef } from 'react';
import { colors } from '@/design/tokens/colors';
import { markFirstContentFrame } from '../launch/first-frame';
import { getCurrentScreenRoute, navigationRef } from '../routes/navigation-ref';
import { RootNavigator } from './RootNavigator';
import { ScreenTimeTracker } from './screen-time-tracker';

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: colors.white } };

export function RootAppNavigation() {
  const currentRoute = useRef('');

  const onNavigationContainerReady = () => {
    ScreenTimeTracker.initialize();
    currentRoute.current = getCurrentScreenRoute();
    ScreenTimeTracker.startTracking(currentRoute.current);
    markFirstContentFrame();
  };

  const onNavigationStateChange = () => {
    const route = getCurrentScreenRoute();
    // The state also changes when the route stays the same, for instance with new params, and that
    // must not split its time.
    if (route === currentRoute.current) return;
    ScreenTimeTracker.stopTrackingAndLog(route, 'navigation');
    ScreenTimeTracker.startTracking(route);
    currentRoute.current = route;
  };

  return (
    <NavigationContainer
      ref={navigationRef}
      theme={theme}
      onReady={onNavigationContainerReady}
      onStateChange={onNavigationStateChange}
      documentTitle={{ enabled: false }}
    >
      <RootNavigator />
    </NavigationContainer>
  );
}
