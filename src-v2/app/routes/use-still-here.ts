import { NavigationContext } from '@react-navigation/native';
import { use } from 'react';
import { useIsMounted } from '../async/use-is-mounted';

/**
 * For what follows an answer, such as the next screen or a payment page: gives a function that tells
 * whether the rider is still on the screen around. They may have left it, or opened another one over it. A
 * tab stays mounted behind the others.
 */
export function useStillHere() {
  const navigation = use(NavigationContext);
  const isMounted = useIsMounted();
  return () => isMounted() && (navigation?.isFocused() ?? true);
}
