/*
 * Counts taps and, on the tenth, flips the debug notices of analytics events, then confirms the
 * change with a vibration and a toast.
 */
import { useState } from 'react';
import {
  disableDebugNotifications,
  enableDebugNotifications,
  isDebugNotificationsEnabled,
} from '@/app/analytics/debug-event-notifications';
import { hapticEffect } from '@/design/press/haptics';
import { showToast } from '@/design/toast/show-toast';

const TAPS = 10;

function toggle() {
  // Read before the switch, because the vibration, the text and the colour below all depend on the
  // former state.
  const wasOn = isDebugNotificationsEnabled();
  if (wasOn) disableDebugNotifications();
  else enableDebugNotifications();
  hapticEffect(wasOn ? 'notificationWarning' : 'notificationSuccess');
  showToast(wasOn ? 'DebugEventNotificationsDisabled' : 'DebugEventNotificationsEnabled', {
    backgroundColor: wasOn ? '#EF4444' : '#10B981',
  });
}

/** Every tenth tap turns the notices of analytics events on or off. */
export function useDebugEventsToggle() {
  const [taps, setTaps] = useState(0);
  return () => {
    // With 9 taps counted, the next makes 10: the count returns to 0 and the switch flips. Taps
    // may be any time apart.
    const isLast = taps + 1 >= TAPS;
    setTaps(isLast ? 0 : taps + 1);
    if (isLast) toggle();
  };
}
