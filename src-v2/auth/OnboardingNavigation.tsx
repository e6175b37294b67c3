import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { type FunctionComponent, useEffect, useState } from 'react';
import { View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { quietly } from '@/app/async/quietly';
import { markFirstContentFrame, whenLaunchSettled } from '@/app/launch/first-frame';
import { selectToken } from '@/app/rider/auth-slice';
import { lazyScreen, preloadable, spinner } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { useTheme } from '@/design/theme/theme';
import { selectAwaitedCode } from './code/sent-code-slice';
import { GettingStartedScreen } from './getting-started/GettingStartedScreen';
import type { OnboardingParams, OnboardingRoute } from './onboarding-routes';
import { selectRememberedLoginStatus } from './remembered-login/remembered-login-slice';
import { useRememberedLoginResolver } from './remembered-login/use-remembered-login-resolver';

const Stack = createNativeStackNavigator<OnboardingParams>();

type ScreenName = keyof OnboardingParams;
type Screens = { [Name in ScreenName]: () => FunctionComponent<{ route: OnboardingRoute<Name> }> };

const WelcomeBack = lazyScreen(async () => (await import('./welcome-back/WelcomeBack')).WelcomeBack);
const LegalPreLoginViewer = lazyScreen(
  async () => (await import('./legal/LegalPreLoginViewer')).LegalPreLoginViewer,
);
const OTPVerification = preloadable(
  async () => (await import('./code/OTPVerificationScreen')).OTPVerificationScreen,
  spinner,
);
const UpdateProfile = lazyScreen(
  async () => (await import('./profile-form/UpdateProfileScreen')).UpdateProfileScreen,
);

/**
 * The code of screens with a `require` is downloaded with the first screen, but runs only when they show, so
 * that the first screen doesn't wait for it.
 */
const screens: Screens = {
  GettingStartedCarousel: () => GettingStartedScreen,
  LoginScreen: (): typeof import('./sign-in/LoginScreen').LoginScreen =>
    require('./sign-in/LoginScreen').LoginScreen,
  OTPVerification: () => OTPVerification.Component,
  WelcomeBack: () => WelcomeBack,
  LegalPreLoginViewer: () => LegalPreLoginViewer,
  UpdateProfile: () => UpdateProfile,
};

const routeOf = <Name extends ScreenName>(name: Name, navigationKey: string) => (
  <Stack.Screen key={name} name={name} getComponent={screens[name]} navigationKey={navigationKey} />
);

/** Counts how often a rider has logged out here. */
function useLogouts(isSignedIn: boolean) {
  const [seen, setSeen] = useState({ isSignedIn, logouts: 0 });
  if (seen.isSignedIn !== isSignedIn)
    setSeen({ isSignedIn, logouts: isSignedIn ? seen.logouts : seen.logouts + 1 });
  return seen.logouts;
}

const LOGO_AFTER_MS = 400;

/** Stands while the app asks whom it remembers. Mostly that is too short for anything to be seen. */
const Waiting = () => {
  const theme = useTheme();
  const [isLong, setIsLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), LOGO_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={theme.style('flex-1 bg-surface items-center justify-center')}>
      {isLong && (
        <Animated.View entering={FadeIn}>
          <EditionLogo />
        </Animated.View>
      )}
    </View>
  );
};

/** The screens before the app itself. Once a rider is signed in, only the profile form is left of them. */
export function OnboardingNavigation() {
  const isSignedIn = useAppSelector(state => selectToken(state) !== null);
  const remembered = useAppSelector(selectRememberedLoginStatus);
  const { skipOnboardingCarousel } = useAppSelector(selectAppConfig).flowConfig;
  useRememberedLoginResolver();
  const logouts = useLogouts(isSignedIn);
  const [isCodeAwaited] = useState(() => !!selectAwaitedCode(store.getState()));
  const isWaiting = !isSignedIn && remembered === 'unknown';
  useEffect(() => {
    if (!isWaiting) markFirstContentFrame();
  }, [isWaiting]);
  useEffect(() => {
    if (!isSignedIn)
      whenLaunchSettled(() => void quietly('The code’s screen did not load ahead:', OTPVerification.load));
  }, [isSignedIn]);

  const plainStart: ScreenName = skipOnboardingCarousel ? 'LoginScreen' : 'GettingStartedCarousel';
  const usualStart: ScreenName = remembered === 'available' ? 'WelcomeBack' : plainStart;
  // It leads on to the code.
  const start: ScreenName = isCodeAwaited && logouts === 0 ? 'LoginScreen' : usualStart;
  const names = isSignedIn
    ? (['UpdateProfile'] as const)
    : new Set<ScreenName>([start, ...(Object.keys(screens) as ScreenName[])]);
  if (isWaiting) return <Waiting />;

  return (
    <Stack.Navigator screenOptions={{ headerShown: false, freezeOnBlur: true }}>
      {/* The profile form stays open when a rider signs in. A new key closes it when they log out. */}
      {[...names].map(name => routeOf(name, String(logouts)))}
    </Stack.Navigator>
  );
}
