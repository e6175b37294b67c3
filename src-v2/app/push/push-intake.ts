import { type HostEvents, hostEvents } from '@/platform/host/host-events';
import { appMonitor } from '../log/app-monitor';
import { logger } from '../log/logger';
import { getJsonItem, setJsonItem } from '../storage/storage';
import { type PushMessage, type PushPayload, readPush } from './push-message';

const RECENT_MESSAGES = 10;

interface Received {
  payload: PushPayload;
  receivedAt: number;
  /** Nobody listened: the phone had run the app's code for this message alone, or the app was starting. */
  isUnheard: boolean;
}

/** The phone may end the app between a message and its next start. */
let recent = getJsonItem<Received[]>('RECENT_PUSHES', []);
const listeners = new Set<(message: PushMessage) => void>();

function keep(messages: Received[]) {
  recent = messages;
  setJsonItem('RECENT_PUSHES', recent);
}

function accept(event: HostEvents['onFCMReceived']) {
  if (['', '{}', undefined].includes(event.notification_type)) return;
  const receivedAt = Date.now();
  const message = { ...readPush(event), receivedAt };
  const { payload } = message;
  const received = { payload, receivedAt, isUnheard: listeners.size === 0 };
  keep([...recent, received].slice(-RECENT_MESSAGES));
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

/**
 * Those of the last ten messages that came within the time, oldest first: for a
 * screen that opens after its news.
 */
export const getNotificationsSince = (windowMs: number) =>
  recent.filter(({ receivedAt }) => receivedAt >= Date.now() - windowMs);

/** Of the recent messages of these types, those that nobody has heard. Each is given once. */
export function takeUnheard(types: readonly string[], windowMs: number): PushMessage[] {
  const taken = getNotificationsSince(windowMs).filter(
    ({ payload, isUnheard }) => isUnheard && types.includes(payload.notification_type),
  );
  if (taken.length > 0) keep(recent.map(one => (taken.includes(one) ? { ...one, isUnheard: false } : one)));
  return taken.map(({ payload }) => readPush(payload));
}

/** They were for the rider who logs out. */
export const forgetNotifications = () => keep([]);
