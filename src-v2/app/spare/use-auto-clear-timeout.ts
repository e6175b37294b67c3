import { useEffect, useState } from 'react';

type Timer = ReturnType<typeof setTimeout>;

function createScreenTimers() {
  /** The running timers, and whether each ends with its screen. */
  const timers = new Map<Timer, boolean>();

  const clearAutoClearTimeout = (timer?: Timer | null) => {
    if (!timer) return;
    clearTimeout(timer);
    timers.delete(timer);
  };

  return {
    setAutoClearTimeout(action: () => void, delayMs: number, clearOnUnmount = true): Timer {
      const timer = setTimeout(() => {
        timers.delete(timer);
        action();
      }, delayMs);
      timers.set(timer, clearOnUnmount);
      return timer;
    },
    clearAutoClearTimeout,
    clearAllTimeouts() {
      for (const timer of timers.keys()) clearAutoClearTimeout(timer);
    },
    leaveScreen() {
      for (const [timer, clearOnUnmount] of timers) if (clearOnUnmount) clearAutoClearTimeout(timer);
    },
  };
}

/** Timers that end when their screen goes away, unless they are started to outlive it. */
export function useAutoClearTimeout() {
  const [{ leaveScreen, ...timers }] = useState(createScreenTimers);
  useEffect(() => leaveScreen, [leaveScreen]);
  return timers;
}
