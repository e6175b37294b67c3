import { useEffect } from 'react';
import { usePush } from '@/app/push/use-push';
import { listenForTaps } from './listen-for-taps';
import { reactToPush } from './push-reactions';

/** Follows taps on notifications and acts on messages, once for the whole app. */
export function useHandleNotifications() {
  useEffect(listenForTaps, []);
  usePush(reactToPush);
}
