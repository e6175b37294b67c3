import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { runBackAction } from './run-back-action';
import { useDebounceBackPress } from './use-debounce-back-press';

interface HardwareBackpressHandlerProps {
  children?: ReactNode;
  /** What back means on this screen. Without it the rider goes back one screen. */
  onHardwareBackPress?: () => void;
}

/**
 * Handles the back presses of the screen in which it stands. None of them leaves the app, quick repeats are
 * ignored, and a press during a screen transition waits for its end.
 */
export function HardwareBackpressHandler({ children, onHardwareBackPress }: HardwareBackpressHandlerProps) {
  const navigation = useNavigation();
  const goBack = () => {
    if (onHardwareBackPress) onHardwareBackPress();
    else if (navigation.canGoBack()) navigation.goBack();
  };

  useDebounceBackPress(() => {
    runBackAction(goBack, () => navigation.isFocused());
    return true;
  });
  return children;
}
