import { type ReactNode, useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';
import { sessionActions } from '../session/session-slice';
import { dispatch } from '../store/store';

const setScreenReaderEnabled = (isOn: boolean) => dispatch(sessionActions.setScreenReaderEnabled(isOn));

/** Keeps the session informed whether a screen reader is on. */
export function AccessibilityContext({ children }: { children: ReactNode }) {
  useEffect(() => {
    void AccessibilityInfo.isScreenReaderEnabled().then(setScreenReaderEnabled);
    const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', setScreenReaderEnabled);
    return () => subscription.remove();
  }, []);
  return children;
}
