/*
 * Stores the rider's choice of notifications. The spread order matters: an earlier createdAt
 * overrides the new one, while updatedAt comes last and is renewed on every save.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { mockClock } from '../mock-clock';
import { storedRecord } from '../stored-record';

export const notificationPreference = storedRecord<{ saved?: Record<string, unknown> }>(
  'notification_preference',
  {},
);

export function saveNotificationPreference(data: unknown) {
  const now = mockClock.iso();
  notificationPreference.set({
    saved: { createdAt: now, ...notificationPreference.get().saved, ...fieldsOf(data), updatedAt: now },
  });
}
