// An app that shows one line, on the packages that every screen of the real one stands on.
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { configureStore } from '@reduxjs/toolkit';
import { registerRootComponent } from 'expo';
import { Text, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { KeyboardProvider } from 'react-native-keyboard-controller';
import Animated from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

const Stack = createNativeStackNavigator();
/**
 * The store holds nothing: its reducer answers every action with an empty object.
 */
const store = configureStore({ reducer: () => ({}) });
/**
 * `first-screen.mjs` waits for an element whose id is exactly `first`, and stops its clock once
 * the middle of it can be reached. Without that `testID` on the text, its wait would run out.
 */
const Screen = () => (
  <View>
    <Animated.View>
      <Text testID="first">Hello</Text>
    </Animated.View>
  </View>
);

// The providers wrap the screen so that their start-up counts in the empty app's time, by which
// the real app's time is divided.
registerRootComponent(() => (
  <SafeAreaProvider>
    <Provider store={store}>
      <GestureHandlerRootView style={{ flex: 1 }}>
        <KeyboardProvider>
          <NavigationContainer>
            <Stack.Navigator>
              <Stack.Screen name="first" component={Screen} />
            </Stack.Navigator>
          </NavigationContainer>
        </KeyboardProvider>
      </GestureHandlerRootView>
    </Provider>
  </SafeAreaProvider>
));
