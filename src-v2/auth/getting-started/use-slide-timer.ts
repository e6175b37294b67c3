import { useEffect, useEffectEvent, useState } from 'react';
import { useReducedMotion } from 'react-native-reanimated';

const PAUSE_MS = 2000;

/**
 * Calls `showNext` every `periodMs`, but never for riders who want less motion. A swipe doesn't put
 * the next call off; `pause` does.
 */
export function useSlideTimer(periodMs: number, showNext: () => void) {
  const [start, setStart] = useState({ afterMs: 0 });
  const isStill = useReducedMotion();
  const goOn = useEffectEvent(showNext);

  useEffect(() => {
    if (isStill) return undefined;
    let advancing: ReturnType<typeof setInterval> | undefined;
    const waiting = setTimeout(() => {
      advancing = setInterval(() => goOn(), periodMs);
    }, start.afterMs);
    return () => {
      clearTimeout(waiting);
      clearInterval(advancing);
    };
  }, [start, periodMs, isStill]);

  return { pause: () => setStart({ afterMs: PAUSE_MS }) };
}
