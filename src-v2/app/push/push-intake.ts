import { type HostEvents, hostEvents } from '@/platform/host/host-events';
import { appMonitor } from '../log/app-monitor';
import { logger } from '../log/logger';
import { type PushMessage, type PushPayload, readPush } from './push-message';

const RECENT_MESSAGES = 10;

let recent: { payload: PushPayload; receivedAt: number }[] = [];
const listeners = new Set<(message: PushMessage) => void>();

function accept(event: HostEvents['onFCMReceived']) {
  if (['', '{}', undefined].includes(event.notification_type)) return;
  const message = readPush(event);
  const { payload } = message;
  recent = [...recent, { payload, receivedAt: Date.now() }].slice(-RECENT_MESSAGES);
  appMonitor.logFcmReceived(payload);
  for (const listener of [...listeners]) {
    try {
      listener(message);
    } catch (error) {
      logger.error('A reader of push messages failed:', error);
    }
  }
}
hostEvents.listen('onFCMReceived', accept);

/** Calls the listener once for each message that has a type, in their order. Components use `usePush`. */
export function onPush(listener: (message: PushMessage) => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Those of the last ten messages that came within the time, oldest first: for a screen that opens after its news. */
export const getNotificationsSince = (windowMs: number) =>
  recent.filter(({ receivedAt }) => receivedAt >= Date.now() - windowMs);

/** They were for the rider who logs out. */
export function forgetNotifications() {
  recent = [];
}
