import { BackHandler } from 'react-native';

/** Asks the handler at each press of the device's back button. Of several, the one added last is asked first. */
export function addBackPressHandler(isHandled: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', isHandled);
  return () => subscription.remove();
}
