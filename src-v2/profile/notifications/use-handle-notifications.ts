import { useEffect } from 'react';
import { reactToPush } from './intake/push-reactions';
import { usePush } from './intake/use-push';
import { listenForTaps } from './taps/listen-for-taps';

/** Follows taps on notifications and acts on messages, once for the whole app. */
export function useHandleNotifications() {
  useEffect(listenForTaps, []);
  usePush(reactToPush);
}
