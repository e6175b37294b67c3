import { type BottomTabBarProps, createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { CommonActions } from '@react-navigation/native';
import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import { whenLaunchSettled } from '@/app/launch/first-frame';
import { lazyPart } from '@/app/routes/lazy-screen';
import { navigationRef } from '@/app/routes/navigation-ref';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { shouldUseUlvoNewHome } from '@/config/ulvo-new-home';
import { DRUSK_TAB_BAR_HEIGHT } from '@/home/drusk/tab-bar-size';
import { onTabPress } from '@/home/tabs/on-tab-press';
import { selectLanguage } from '@/i18n/effective-language';
import { CrashBoundary } from '../../start/CrashBoundary';
import { screensIn } from '../all-screens';
import { MainTabBar } from './MainTabBar';
import { mainTabs, tabOfRoute } from './main-tabs';
import { startRoute } from './start-tab';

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

const isHome = ({ name }: { name: string }) => name === mainTabs.HomeTab.route;
/** The home tab comes first, because Back leads from any tab to the first one. */
const homeFirst = [...screensIn('mainTabNavigation')].sort((a, b) => Number(isHome(b)) - Number(isHome(a)));

/**
 * All tabs, always in the same order. If the order changed with the city's configuration, a press at that
 * moment would be lost. The bar shows only the city's own tabs, but the others can be opened too.
 */
const tabScreens = homeFirst.map(({ name, component }) => {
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

/**
 * Loads the home tab in the background if the app starts in another one, because home also finds out where
 * the rider is.
 */
function useStartRoute() {
  const [route] = useState(startRoute);
  useEffect(() => {
    if (route !== mainTabs.HomeTab.route)
      whenLaunchSettled(() => navigationRef.dispatch(CommonActions.preload(mainTabs.HomeTab.route)));
  }, [route]);
  return route;
}

/**
 * Keeps the Tab key out of the hidden tabs, which browsers leave in the page at their full size.
 * When the rider chooses another language, each tab begins anew, so that no date or other
 * composed text stays in the old one.
 */
function TabPlace({ children }: { children: ReactNode }) {
  const behind = { inert: !useIsInFront() };
  const language = useAppSelector(selectLanguage);
  return (
    <View {...behind} style={{ flex: 1 }}>
      <CrashBoundary key={language}>{children}</CrashBoundary>
    </View>
  );
}

export function MainTabs() {
  const initialRouteName = useStartRoute();
  return (
    <Tab.Navigator
      initialRouteName={initialRouteName}
      tabBar={props => <TabBar {...props} />}
      screenLayout={({ children }) => <TabPlace>{children}</TabPlace>}
      // Hidden tabs are not frozen: with two frozen ones, React can retry them in turn without end.
      screenOptions={{ headerShown: false, freezeOnBlur: false, lazy: true }}
    >
      {tabScreens}
    </Tab.Navigator>
  );
}
