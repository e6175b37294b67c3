import { useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { useStillHere } from '@/app/routes/use-still-here';

/** Runs one press of a result at a time, and tells which row is waiting for the backend. */
export function useResultPress() {
  const { isRunning, run } = useOneAtATime();
  const [pressedId, setPressedId] = useState<string>();
  const isStillWanted = useStillHere();
  return {
    busyId: isRunning ? pressedId : undefined,
    isStillWanted,
    press: (id: string, task: () => Promise<unknown>) =>
      run(() => {
        setPressedId(id);
        return task();
      }),
  };
}
