import { useSafeAreaInsets as useDeviceInsets } from 'react-native-safe-area-context';
import { getBoolItem } from '@/app/storage/storage';

/** The room that a screen leaves free at its edges: the device's own insets and the app's margins. */
export function useSafeAreaInsets() {
  const { top, bottom, left, right } = useDeviceInsets();
  const margin = bottom > 0 && getBoolItem('IS_GESTURE_ENABLE') ? 10 : 15;
  return { top: top > 0 ? top + 10 : 18, bottom: bottom + margin, left, right };
}
