import { useEffect, useEffectEvent, useState } from 'react';

const PAUSE_MS = 2000;

/** Shows the next slide every so often; `pause` leaves the rider longer with one that was just chosen. */
export function useAutoAdvance(periodMs: number, showNext: () => void) {
  const [start, setStart] = useState({ afterMs: 0 });
  const goOn = useEffectEvent(showNext);

  useEffect(() => {
    let advancing: ReturnType<typeof setInterval> | undefined;
    const waiting = setTimeout(() => {
      advancing = setInterval(() => goOn(), periodMs);
    }, start.afterMs);
    return () => {
      clearTimeout(waiting);
      clearInterval(advancing);
    };
  }, [start, periodMs]);

  return { pause: () => setStart({ afterMs: PAUSE_MS }) };
}
