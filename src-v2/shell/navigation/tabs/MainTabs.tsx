import { type BottomTabBarProps, createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { View } from 'react-native';
import { lazyPart } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { shouldUseUlvoNewHome } from '@/config/ulvo-new-home';
import { DRUSK_TAB_BAR_HEIGHT } from '@/home/drusk/tab-bar-size';
import { onTabPress } from '@/home/tabs/on-tab-press';
import { CrashBoundary } from '../../start/CrashBoundary';
import { screensIn } from '../all-screens';
import { MainTabBar } from './MainTabBar';
import { mainTabs, tabOfRoute } from './main-tabs';

const Tab = createBottomTabNavigator();

const DruskTabBar = lazyPart(async () => (await import('./DruskTabBar')).DruskTabBar);

function TabBar(bar: BottomTabBarProps) {
  const hasTransitHome = shouldUseUlvoNewHome(useAppSelector(state => state.session.appName));
  return hasTransitHome ? (
    <DruskTabBar {...bar} whileLoading={<View style={{ height: DRUSK_TAB_BAR_HEIGHT }} />} />
  ) : (
    <MainTabBar {...bar} />
  );
}

/**
 * All tabs, always in the same order: were they the city's alone, a press would be lost while its configuration
 * arrives. Those without a button can be opened all the same.
 */
const tabScreens = screensIn('mainTabNavigation').map(({ name, component }) => {
  const tab = tabOfRoute(name);
  return (
    <Tab.Screen
      key={name}
      name={name}
      component={component}
      listeners={{ tabPress: () => tab && onTabPress(tab) }}
    />
  );
});

export function MainTabs() {
  return (
    <Tab.Navigator
      initialRouteName={mainTabs.HomeTab.route}
      tabBar={props => <TabBar {...props} />}
      screenLayout={({ children }) => <CrashBoundary>{children}</CrashBoundary>}
      // Hidden tabs are not frozen: with two frozen ones, React can retry them in turn without end.
      screenOptions={{ headerShown: false, freezeOnBlur: false, lazy: true }}
    >
      {tabScreens}
    </Tab.Navigator>
  );
}
