// What the app uses to make room for the on-screen keyboard.
export {
  KeyboardAvoidingView,
  KeyboardController,
  KeyboardProvider,
  useKeyboardController,
  useKeyboardHandler,
  useKeyboardState,
} from 'react-native-keyboard-controller';
