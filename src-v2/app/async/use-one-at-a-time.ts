import { useRef, useState } from 'react';

/**
 * Runs what a press asks for. As long as that takes, further presses do nothing,
 * also those before the next render.
 */
export function useOneAtATime() {
  const isBusy = useRef(false);
  const [isRunning, setIsRunning] = useState(false);
  const run = (task: () => Promise<unknown>) => {
    if (isBusy.current) return;
    isBusy.current = true;
    setIsRunning(true);
    void task().finally(() => {
      isBusy.current = false;
      setIsRunning(false);
    });
  };
  return { isRunning, run };
}
