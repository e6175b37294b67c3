import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { runBackAction } from './run-back-action';

interface HardwareBackpressHandlerProps {
  children?: ReactNode;
  /** What back means on this screen. Without it the rider goes back one screen. */
  onHardwareBackPress?: () => void;
}

/** Stands around a screen and takes its back presses. None leaves the app, acts twice or on a screen on its way. */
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
