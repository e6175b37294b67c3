import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ReactNode } from 'react';
import { transitionScreenListeners } from '@/app/back-press/transition-tracker';
import { type NavigatorName, tabStacks } from '@/app/routes/declare-screens';
import { defaultScreenOptions, slideFromRightOptions } from '@/app/routes/screen-options';
import { CrashBoundary } from '../start/CrashBoundary';
import { screensIn } from './all-screens';
import { MainTabs } from './tabs/MainTabs';

const { Navigator, Screen } = createNativeStackNavigator();

const Stack = ({ children }: { children: ReactNode }) => (
  <Navigator
    screenLayout={screen => <CrashBoundary>{screen.children}</CrashBoundary>}
    screenListeners={transitionScreenListeners}
    screenOptions={{
      ...defaultScreenOptions,
      ...slideFromRightOptions,
      presentation: 'card',
      statusBarAnimation: 'fade',
    }}
  >
    {children}
  </Navigator>
);

const routesOf = (navigator: NavigatorName) =>
  screensIn(navigator).map(({ name, component, options }) => (
    <Screen key={name} name={name} component={component} options={options} />
  ));

/** A stack starts at the screen that it is opened with, so Back from that one closes the stack. */
const stackRoutes = tabStacks
  .filter(name => screensIn(name).length > 0)
  .map(name => (
    <Screen key={name} name={name}>
      {() => <Stack>{routesOf(name)}</Stack>}
    </Screen>
  ));

/** The tabs and, beside them, each tab's stack and the screens that belong to no tab. */
export const MainStack = () => (
  <Stack>
    <Screen name="mainTabNavigation" component={MainTabs} />
    {stackRoutes}
    {routesOf('mainNavigation')}
  </Stack>
);
