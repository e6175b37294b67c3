import { type HostEvents, hostEvents } from '@/platform/host/host-events';
import { appMonitor } from '../log/app-monitor';
import { logger } from '../log/logger';

export type PushPayload = Required<HostEvents['onFCMReceived']>;

export const defaultPayloadData: PushPayload = {
  notification_type: '',
  entity_data: '',
  entity_ids: '',
  notification_json: '',
  entity_type: '',
  show_notification: '',
  driver_notification_payload: '',
};
const fields = Object.keys(defaultPayloadData) as (keyof PushPayload)[];

const RECENT_MESSAGES = 10;

let recent: { payload: PushPayload; receivedAt: number }[] = [];
const listeners = new Set<(payload: PushPayload) => void>();

function accept(event: HostEvents['onFCMReceived']) {
  const payload = Object.fromEntries(fields.map(field => [field, event[field] ?? ''])) as PushPayload;
  if (['', '{}'].includes(payload.notification_type)) return;
  recent = [...recent, { payload, receivedAt: Date.now() }].slice(-RECENT_MESSAGES);
  appMonitor.logFcmReceived(payload);
  for (const listener of [...listeners]) {
    try {
      listener(payload);
    } catch (error) {
      logger.error('A reader of push messages failed:', error);
    }
  }
}

/** Takes in the host's push messages until the answer is called. */
export const startPushIntake = () => hostEvents.listen('onFCMReceived', accept);

/** Calls the listener once for each message that has a type, in their order. */
export function onPush(listener: (payload: PushPayload) => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export const currentPayload = () => recent.at(-1)?.payload ?? defaultPayloadData;

/** Those of the last ten messages that came within the time, oldest first: for a screen that opens after its news. */
export const getNotificationsSince = (windowMs: number) =>
  recent.filter(({ receivedAt }) => receivedAt >= Date.now() - windowMs);
