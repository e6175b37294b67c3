import { useEffect, useState } from 'react';
import type { DevControls } from '../dev-controls';

const LOOK_EVERY_MS = 250;

/**
 * A value that lives in the phone's window, with a function that reads it again at once. It is polled, so no
 * feature has to tell the panel of its changes.
 */
export function usePhoneValue<T>(read: () => T): [T, () => void] {
  const [value, setValue] = useState(read);
  useEffect(() => {
    const timer = setInterval(() => setValue(read), LOOK_EVERY_MS);
    return () => clearInterval(timer);
  }, [read]);
  return [value, () => setValue(read)];
}

/** Missing until the app in the phone offers its controls. */
export function useDevControls(phone: Window): DevControls | undefined {
  const [controls] = usePhoneValue(() => (phone as Window & { riderDevtools?: DevControls }).riderDevtools);
  return controls;
}
