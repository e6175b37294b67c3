import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

/**
 * Gives the way off an edit screen, and takes it by itself when the ride has moved on and no longer takes the
 * edit. An answer that comes after the rider has left closes no other screen.
 */
export function useCloseEdit(isPossible: boolean) {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const isClosed = useRef(false);
  const close = () => {
    if (isClosed.current || !navigation.isFocused()) return;
    isClosed.current = true;
    navigation.goBack();
  };
  useEffect(() => {
    if (!isPossible && isFocused) close();
  });
  return close;
}
