import { useState } from 'react';
import { useIsMounted } from '@/app/async/use-is-mounted';
import { showToast } from '@/design/toast/show-toast';
import { failureTextOf } from './change-trip';

/** Why a change wasn't made. If the rider leaves the screen before the answer comes, a toast says it. */
export function useChangeFailure() {
  const [failure, setFailure] = useState<string>();
  const isShown = useIsMounted();
  return {
    failure,
    clearFailure: () => setFailure(undefined),
    tellFailure(error: unknown) {
      const text = failureTextOf(error);
      if (isShown()) setFailure(text);
      else showToast({ text }, { tone: 'danger', durationMs: 5000 });
    },
  };
}
