import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { lazy, Suspense } from 'react';
import { quietly } from '../async/quietly';
import { CrashBoundary } from '../start/CrashBoundary';
import { Main } from './Main';
import { MainTabs } from './MainTabs';
import { mainScreens } from './main-screens';

const Stack = createNativeStackNavigator();

const FlowStatusHandler = lazy(async () => {
  const loaded = await quietly('Rides are not resumed:', () => import('@/ride/booking/FlowStatusHandler'));
  return { default: loaded?.FlowStatusHandler ?? (() => null) };
});

/** The app of a signed-in rider: the tabs, and the screens that open over them. */
export const MainNavigation = () => (
  <>
    <Main />
    <Suspense fallback={null}>
      <FlowStatusHandler />
    </Suspense>
    <Stack.Navigator
      screenLayout={({ children }) => <CrashBoundary>{children}</CrashBoundary>}
      screenOptions={{ headerShown: false, freezeOnBlur: true }}
    >
      <Stack.Screen name="main" component={MainTabs} />
      {Object.entries(mainScreens).map(([name, screen]) => (
        <Stack.Screen key={name} name={name} component={screen} />
      ))}
    </Stack.Navigator>
  </>
);
