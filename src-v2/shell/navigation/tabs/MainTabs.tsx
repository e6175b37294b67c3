import { type BottomTabBarProps, createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { View } from 'react-native';
import { lazyPart } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { selectTabs } from '@/config/selectors';
import { shouldUseUlvoNewHome } from '@/config/ulvo-new-home';
import { DRUSK_TAB_BAR_HEIGHT } from '@/home/drusk/tab-bar-size';
import { onTabPress } from '@/home/tabs/on-tab-press';
import { CrashBoundary } from '../../start/CrashBoundary';
import { screensIn } from '../all-screens';
import { ComingSoon } from './ComingSoon';
import { MainTabBar } from './MainTabBar';
import { allTabs, isMainTab, type MainTab, mainTabs } from './main-tabs';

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

const screenOf = (tab: MainTab) =>
  screensIn('mainTabNavigation').find(({ name }) => name === mainTabs[tab].route)?.component;

/** The tabs of the operating city, in its order. The others have no button, but can be opened all the same. */
export function MainTabs() {
  const tabs = new Set([...useAppSelector(selectTabs).filter(isMainTab), ...allTabs.filter(screenOf)]);
  return (
    <Tab.Navigator
      tabBar={props => <TabBar {...props} />}
      screenLayout={({ children }) => <CrashBoundary>{children}</CrashBoundary>}
      // Hidden tabs are not frozen: with two frozen ones, React can retry them in turn without end.
      screenOptions={{ headerShown: false, freezeOnBlur: false, lazy: true }}
    >
      {[...tabs].map(tab => (
        <Tab.Screen
          key={tab}
          name={mainTabs[tab].route}
          component={screenOf(tab) ?? ComingSoon}
          listeners={{ tabPress: () => onTabPress(tab) }}
        />
      ))}
    </Tab.Navigator>
  );
}
