import { fieldsOf } from '@/api/codec/decoder';
import { mockClock } from '../mock-clock';
import { createRoute } from '../mock-routes';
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

const channels = storedRecord<object>('channels', { sms: true, push: true, whatsapp: false, email: true });
const tags = storedRecord<object>('content_tags', {});

const keep =
  (record: typeof tags) =>
  ({ body }: { body: object }) => {
    record.update(body);
    return record.get();
  };

export const preferenceRoutes = [
  createRoute('GET', '/api/v2/person/:personId/channels', () => channels.get()),
  createRoute('PUT', '/api/v2/person/:personId/channels', keep(channels)),
  createRoute('PUT', '/api/v2/person/:personId/tags', keep(tags)),
];
