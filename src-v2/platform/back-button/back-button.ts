import { BackHandler, type NativeEventSubscription } from 'react-native';

const handlers: (() => boolean)[] = [];
const press = () => [...handlers].reverse().some(isHandled => isHandled());
let subscription: NativeEventSubscription | undefined;

/** React Native asks first who came last. */
function comeLast() {
  subscription?.remove();
  subscription = handlers.length > 0 ? BackHandler.addEventListener('hardwareBackPress', press) : undefined;
}

/** Asks the handler at each press of the device's back button. Of several, the one added last is asked first. */
export function addBackPressHandler(isHandled: () => boolean): () => void {
  handlers.push(isHandled);
  comeLast();
  // The navigation's own handler goes back at every press, and comes with the same render as the first screen's.
  setTimeout(comeLast);
  return () => {
    handlers.splice(handlers.lastIndexOf(isHandled), 1);
  };
}
