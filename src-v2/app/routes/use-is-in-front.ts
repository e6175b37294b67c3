import { NavigationContext } from '@react-navigation/native';
import { use, useSyncExternalStore } from 'react';

/**
 * Whether the screen around has the focus. What lies outside all screens, as a pop-up sheet does, always has.
 */
export function useIsInFront() {
  const navigation = use(NavigationContext);
  const subscribe = (notify: () => void) => {
    const stops = [navigation?.addListener('focus', notify), navigation?.addListener('blur', notify)];
    return () => {
      for (const stop of stops) stop?.();
    };
  };
  return useSyncExternalStore(subscribe, () => navigation?.isFocused() ?? true);
}
