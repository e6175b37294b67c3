/*
 * Mounts Main and the lazily loaded ride handler beside the stack navigator, not inside it, so
 * they stay mounted while screens open and close. The tabs are the stack's first screen, and so
 * its initial one; each entry of mainScreens adds another under its key. The crash boundary comes
 * in through screenLayout, which wraps the screens one by one.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { lazy, Suspense } from 'react';
import { quietly } from '../async/quietly';
import { transitionScreenListeners } from '../back-press/transition-tracker';
import { defaultScreenOptions } from '../routes/screen-options';
import { CrashBoundary } from '../start/CrashBoundary';
import { Main } from './Main';
import { mainScreens } from './main-screens';
import { MainTabs } from './tabs/MainTabs';

const Stack = createNativeStackNavigator();

const FlowStatusHandler = lazy(async () => {
  const loaded = await quietly(
    'Rides are not resumed:',
    () => import('@/ride/booking/flow-status/FlowStatusHandler'),
  );
  // React's lazy needs a component as default, so one that renders null steps in when quietly
  // yields undefined.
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
      screenListeners={transitionScreenListeners}
      screenOptions={defaultScreenOptions}
    >
      <Stack.Screen name="main" component={MainTabs} />
      {Object.entries(mainScreens).map(([name, screen]) => (
        <Stack.Screen key={name} name={name} component={screen} />
      ))}
    </Stack.Navigator>
  </>
);
