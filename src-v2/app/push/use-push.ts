import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { currentPayload, onPush, type PushPayload } from './push-intake';

/** Calls the listener for every push message that comes while the component is there. */
export function usePush(listener: (payload: PushPayload) => void) {
  const hear = useEffectEvent(listener);
  useEffect(() => onPush(payload => hear(payload)), []);
}

/** The latest message. Of several in one tick a render sees only the last, so act on messages with `usePush`. */
export const useCurrentPayload = () => useSyncExternalStore(onPush, currentPayload);
