import { useEffect, useRef, useState } from 'react';
import { showToast } from '@/design/toast/show-toast';
import { failureTextOf } from './change-trip';

/** Why a change wasn't made. If the rider leaves the screen before the answer comes, a toast says it. */
export function useChangeFailure() {
  const [failure, setFailure] = useState<string>();
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return {
    failure,
    clearFailure: () => setFailure(undefined),
    tellFailure(error: unknown) {
      const text = failureTextOf(error);
      if (isShown.current) setFailure(text);
      else showToast({ text }, { tone: 'danger', durationMs: 5000 });
    },
  };
}
