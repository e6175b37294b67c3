import { useEffect } from 'react';
import { useKeyboardController } from '@/platform/keyboard/keyboard-controller';

let holders = 0;

/**
 * The payment SDK's screens handle the keyboard themselves. The controller comes
 * back when the last one has gone.
 */
export function useKeyboardControllerOff() {
  const { setEnabled } = useKeyboardController();
  useEffect(() => {
    holders += 1;
    setEnabled(false);
    return () => {
      holders -= 1;
      if (holders === 0) setEnabled(true);
    };
  }, [setEnabled]);
}
