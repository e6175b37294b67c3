import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { defaultScreenOptions, fadeOptions } from '@/app/routes/screen-options';
import { useAppSelector } from '@/app/store/hooks';
import { useRememberedLoginSync } from '@/auth/remembered-login/use-remembered-login-sync';
import { useNetworkHealthCheck } from '../start/connection/use-network-health-check';
import { theApp, wayIn } from './root-screens';
import { selectNeedsOnboarding } from './start-screen';
import { useNativeIdentity } from './use-native-identity';

const Stack = createNativeStackNavigator();

const PushHandler = lazyHelper(
  'Notifications are not followed:',
  async () => (await import('./PushHandler')).PushHandler,
);

/** A component of its own, so that a connection that comes and goes renders no screen anew. */
function ConnectionWatch() {
  useNetworkHealthCheck();
  return null;
}

/** Shows either onboarding or the app itself. Signing in and logging out switch between the two. */
export function RootNavigator() {
  const needsOnboarding = useAppSelector(selectNeedsOnboarding);
  useNativeIdentity();
  useRememberedLoginSync();
  return (
    <>
      <ConnectionWatch />
      <PushHandler />
      <Stack.Navigator screenOptions={{ ...defaultScreenOptions, ...fadeOptions }}>
        {needsOnboarding ? (
          <Stack.Screen name="onboardingNavigation" getComponent={wayIn} />
        ) : (
          <Stack.Screen name="mainNavigation" getComponent={theApp} />
        )}
      </Stack.Navigator>
    </>
  );
}
