import { type RefObject, useEffect, useRef } from 'react';
import { watchPress } from '@/app/async/watch-press';
import { showToast } from '@/design/toast/show-toast';

type Intent = 'cancel' | 'closed' | 'keep';

const close = (intent: RefObject<Intent>) => {
  if (intent.current === 'cancel') intent.current = 'closed';
};

/**
 * Whether the rider still wants to cancel, while the app waits for answers. A sheet can also be closed by a
 * tap beside it: then nothing is cancelled that wasn't yet. Only "Keep ride" says that a call without an
 * answer isn't to be made again.
 */
export function useCancelIntent() {
  const intent = useRef<Intent>('closed');
  const isStillMeant = useRef<() => boolean>(() => false);
  useEffect(() => () => close(intent), []);
  return {
    begin() {
      intent.current = 'cancel';
      isStillMeant.current = watchPress();
    },
    close: () => close(intent),
    keepRide() {
      intent.current = 'keep';
    },
    isStillWanted: () => intent.current === 'cancel' && isStillMeant.current(),
    isRideKept: () => intent.current === 'keep',
    tellIfKeptTooLate() {
      if (intent.current === 'keep') showToast('RideWasCancelled', { durationMs: 5000 });
    },
  };
}
