import { BackHandler, type NativeEventSubscription } from 'react-native';

const handlers: (() => boolean)[] = [];
const press = () => [...handlers].reverse().some(isHandled => isHandled());
let subscription: NativeEventSubscription | undefined;

/** Registers `press` anew as the last handler, since React Native asks the last one first. */
function comeLast() {
  subscription?.remove();
  subscription = handlers.length > 0 ? BackHandler.addEventListener('hardwareBackPress', press) : undefined;
}

/**
 * Asks the handler at each press of the device's back button. Of several, the one added last is asked first.
 */
export function addBackPressHandler(isHandled: () => boolean): () => void {
  handlers.push(isHandled);
  comeLast();
  // The navigation registers its own handler in the same render as the first screen, and goes back at every
  // press. So `press` has to be registered after it.
  setTimeout(comeLast);
  return () => {
    handlers.splice(handlers.lastIndexOf(isHandled), 1);
  };
}
