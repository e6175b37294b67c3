import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { CrashBoundary } from '../start/CrashBoundary';
import { Main } from './Main';
import { MainTabs } from './MainTabs';
import { mainScreens } from './main-screens';

const Stack = createNativeStackNavigator();

/** The app of a signed-in rider: the tabs, and the screens that open over them. */
export const MainNavigation = () => (
  <>
    <Main />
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
