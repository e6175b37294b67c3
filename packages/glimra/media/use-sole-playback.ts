import { useEffect, useEffectEvent } from 'react';

let interruptCurrent: (() => void) | undefined;

/** Lets one clip or video play at a time: when another starts, `onInterrupted` has to stop this one. */
export function useSolePlayback(isPlaying: boolean, onInterrupted: () => void) {
  const interrupted = useEffectEvent(onInterrupted);
  useEffect(() => {
    if (!isPlaying) return;
    const interrupt = () => interrupted();
    interruptCurrent?.();
    interruptCurrent = interrupt;
    return () => {
      if (interruptCurrent === interrupt) interruptCurrent = undefined;
    };
  }, [isPlaying]);
}
