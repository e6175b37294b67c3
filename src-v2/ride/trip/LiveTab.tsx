/*
 * Sets up the stack of the trips tab. The running ride is declared first, so the stack opens on
 * it.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { lazyScreen } from '@/app/routes/lazy-screen';
import { defaultScreenOptions } from '@/app/routes/screen-options';
import { RideConfirmed } from './RideConfirmed';

const Stack = createNativeStackNavigator();

/**
 * The dynamic import keeps the rating's code from being loaded together with the tab.
 */
const ReviewAndFeedBack = lazyScreen(
  async () => (await import('../after/ReviewAndFeedBack')).ReviewAndFeedBack,
);

/** The trips tab: the running ride, and its rating when it is over. */
export const LiveTab = () => (
  <Stack.Navigator screenOptions={defaultScreenOptions}>
    <Stack.Screen name="taxiRideTracking" component={RideConfirmed} />
    <Stack.Screen
      name="reviewAndFeedback"
      component={ReviewAndFeedBack}
      options={{ gestureEnabled: false }}
    />
  </Stack.Navigator>
);
