/*
 * Holds the navigation container and reports which screen the rider is on. When the container is
 * ready, it starts the timing and the events for the first screen and marks the first paint; from
 * then on each change of route closes one timing and opens the next. Beside the navigator it
 * mounts one helper, chosen by whether the rider still needs onboarding.
 */
import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { LogBox, View } from 'react-native';
import { bootJourney } from '@/app/analytics/telemetry/boot/boot-journey';
import { quietly } from '@/app/async/quietly';
import {
  isFirstContentFrameDrawn,
  markFirstPaint,
  whenFirstContentFrameDrawn,
} from '@/app/launch/first-frame';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { getCurrentScreenRoute, navigationRef } from '@/app/routes/navigation-ref';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { colors } from '@/design/tokens/colors';
import { holdGesture } from '@/platform/hold-gesture/hold-gesture';
import { preloadScreen } from './all-screens';
import { RootNavigator } from './RootNavigator';
import { currentScreenName, logCurrentScreen, startScreenEvents } from './screen-events';
import { ScreenTimeTracker } from './screen-time-tracker';
import { selectNeedsOnboarding } from './start-screen';
import { startsInSteps } from './tabs/start-tab';

// Hides a warning about native modules that send no events. Ours need not send any.
LogBox.ignoreLogs(['new NativeEventEmitter']);

/** Whoever raises an SOS sees its countdown at once, also while home is still being drawn. */
const loadSosScreen = () =>
  quietly('The SOS screen did not load ahead:', async () => preloadScreen('safetyTools'));

/**
 * Loading the listener also starts loading the SOS screen. That isn't awaited, so a slow screen
 * doesn't delay the moment from which gestures are heard.
 */
const SafetyListener = lazyHelper('The SOS gestures are not heard:', async () => {
  void loadSosScreen();
  return (await import('@/ride/safety/SafetyListener')).SafetyListener;
});

const SignedOutLinks = lazyHelper(
  'A shared ride can’t be shown:',
  async () => (await import('../incoming-links/SignedOutLinks')).SignedOutLinks,
);

/**
 * Loaded only when called, which is after the first content frame, so it takes no time from the
 * first drawing.
 */
const keepFocus = () =>
  quietly('The keyboard may lose its place:', async () => (await import('./keep-focus')).keepFocus());

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: colors.white } };

export function RootAppNavigation() {
  // The route that was last reported. It is a ref, since a change of it needs no new rendering.
  const currentRoute = useRef('');
  const needsOnboarding = useAppSelector(selectNeedsOnboarding);
  const stage = useAppSelector(selectBottomSheetStage);

  // The container has no current route before this, so nothing that asks for one can run earlier.
  // The route is noted here so that the first change of state has something to be compared with.
  const onNavigationContainerReady = () => {
    ScreenTimeTracker.initialize();
    currentRoute.current = getCurrentScreenRoute();
    ScreenTimeTracker.startTracking(currentScreenName());
    startScreenEvents();
    whenFirstContentFrameDrawn(keepFocus);
    markFirstPaint({ comesInSteps: startsInSteps() });
    bootJourney.noteFirstScreen(currentScreenName(), Date.now());
  };

  const onNavigationStateChange = () => {
    const route = getCurrentScreenRoute();
    // The container also reports changes that leave the route as it is, such as new parameters.
    // Without this check each of them would cut the screen's time in two and log the screen again.
    if (route === currentRoute.current) return;
    ScreenTimeTracker.stopTrackingAndLog(currentScreenName(), 'navigation');
    ScreenTimeTracker.startTracking(currentScreenName());
    logCurrentScreen();
    currentRoute.current = route;
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: each stage of the home sheet is a screen of its own
  useEffect(() => {
    // The effect also runs on mounting, when there may be nothing to see yet. A stage that changes
    // before the first content frame is therefore not logged from here.
    if (isFirstContentFrameDrawn()) logCurrentScreen();
  }, [stage]);

  // Both helpers are inside the container, as the navigator is. Signing in or logging out swaps
  // one for the other, so the SOS gestures are followed only once onboarding is done.
  return (
    <NavigationContainer
      ref={navigationRef}
      theme={theme}
      onReady={onNavigationContainerReady}
      onStateChange={onNavigationStateChange}
      documentTitle={{ enabled: false }}
    >
      <View style={{ flex: 1 }} {...holdGesture.rootProps}>
        <RootNavigator />
      </View>
      {needsOnboarding ? <SignedOutLinks /> : <SafetyListener />}
    </NavigationContainer>
  );
}
