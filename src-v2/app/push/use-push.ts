import { useEffect, useEffectEvent } from 'react';
import { onPush } from './push-intake';
import type { PushMessage } from './push-message';

/** Calls the listener for every push message that comes while the component is there. */
export function usePush(listener: (message: PushMessage) => void) {
  const hear = useEffectEvent(listener);
  useEffect(() => onPush(message => hear(message)), []);
}
