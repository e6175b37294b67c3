import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useRef, useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';

/** Runs one press of a result at a time, and tells which row is waiting for the backend. */
export function useResultPress() {
  const navigation = use(NavigationContext);
  const { isRunning, run } = useOneAtATime();
  const [pressedId, setPressedId] = useState<string>();
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  return {
    busyId: isRunning ? pressedId : undefined,
    isStillWanted: () => isMounted.current && (navigation?.isFocused() ?? true),
    press: (id: string, task: () => Promise<unknown>) =>
      run(() => {
        setPressedId(id);
        return task();
      }),
  };
}
