import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { transitionScreenListeners } from '@/app/back-press/transition-tracker';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { defaultScreenOptions } from '@/app/routes/screen-options';
import { CrashBoundary } from '../start/CrashBoundary';
import { Main } from './Main';
import { mainScreens } from './main-screens';
import { MainTabs } from './tabs/MainTabs';

const Stack = createNativeStackNavigator();

const FlowStatusHandler = lazyHelper(
  'Rides are not resumed:',
  async () => (await import('@/ride/booking/flow-status/FlowStatusHandler')).FlowStatusHandler,
);

/** The app of a signed-in rider: the tabs, and the screens that open over them. */
export const MainNavigation = () => (
  <>
    <Main />
    <FlowStatusHandler />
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
