import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useAppSelector } from '@/app/store/hooks';
import { selectTabs } from '@/config/selectors';
import { onTabPress } from '@/home/tabs/on-tab-press';
import { CrashBoundary } from '../../start/CrashBoundary';
import { MainTabBar } from './MainTabBar';
import { isMainTab } from './main-tabs';
import { tabScreens } from './tab-screens';

const Tab = createBottomTabNavigator();

/** The tabs of the operating city. Rides are followed in the trips tab, also where it has no button. */
export function MainTabs() {
  const tabs = new Set([...useAppSelector(selectTabs).filter(isMainTab), 'LiveTab' as const]);
  return (
    <Tab.Navigator
      tabBar={props => <MainTabBar {...props} />}
      screenLayout={({ children }) => <CrashBoundary>{children}</CrashBoundary>}
      screenOptions={{ headerShown: false, freezeOnBlur: true, lazy: true }}
    >
      {[...tabs].map(name => (
        <Tab.Screen
          key={name}
          name={name}
          component={tabScreens[name]}
          listeners={{ tabPress: () => onTabPress(name) }}
        />
      ))}
    </Tab.Navigator>
  );
}
