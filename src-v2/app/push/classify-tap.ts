/*
 * Sorts a notification's raw data into one of a fixed set of kinds. The type and the entity data
 * are first stripped of values that aren't text, then tested in a set order where the first match
 * wins. What fits no rule becomes 'UNKNOWN'.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { safeJsonParse } from '../log/safe-json-parse';

const entityFields = [
  'source',
  'personId',
  'sosId',
  'notificationKey',
  'channelId',
  'issueReportId',
] as const;
type TapEntityData = Partial<Record<(typeof entityFields)[number], string>>;

export type NotificationTapKind =
  | 'FOLLOW_CHAT'
  | 'CONTACT_CHAT'
  | 'SUPPORT_CHAT'
  | 'DRIVER_CHAT'
  | 'FOLLOW_TRACKING'
  | 'FOLLOW_STOP'
  | 'BUS_TRACKING'
  | 'UNKNOWN';

export interface NotificationTap {
  kind: NotificationTapKind;
  notificationType: string;
  entity: TapEntityData;
}

/** Keeps the fields by which taps are routed, where they are texts that aren't empty. */
function parseTapEntityData(value: unknown): TapEntityData {
  // The entity data may be JSON text or an object that is already parsed, which is how readPush
  // hands it over.
  const given = fieldsOf(
    typeof value === 'string' ? safeJsonParse<unknown>(value, undefined, 'notificationTapEntityData') : value,
  );
  const present = entityFields.filter(field => typeof given[field] === 'string' && given[field] !== '');
  return Object.fromEntries(present.map(field => [field, given[field]]));
}

function kindOf(type: string, { source, issueReportId }: TapEntityData): NotificationTapKind {
  // The source outranks the type: a CHAT_MESSAGE with source 'USER' and an issueReportId is
  // 'FOLLOW_CHAT', not 'SUPPORT_CHAT'.
  if (source === 'USER') return 'FOLLOW_CHAT';
  if (source === 'TRUSTED_CONTACT') return 'CONTACT_CHAT';
  if (type === 'CHAT_MESSAGE') return issueReportId ? 'SUPPORT_CHAT' : 'DRIVER_CHAT';
  if (type === 'SHARE_RIDE' || type === 'SOS_TRIGGERED') return 'FOLLOW_TRACKING';
  if (type === 'SOS_RESOLVED') return 'FOLLOW_STOP';
  // The prefix lets 'BUS_APPROACHING_STOP' match too. Case counts: 'bus_trip_started' is
  // 'UNKNOWN'.
  if (type === 'BUS_TRIP_STARTED' || type.startsWith('BUS_APPROACHING')) return 'BUS_TRACKING';
  return 'UNKNOWN';
}

export function classifyNotificationTap(data: Record<string, unknown>): NotificationTap {
  const notificationType = typeof data.notification_type === 'string' ? data.notification_type : '';
  const entity = parseTapEntityData(data.entity_data);
  return { kind: kindOf(notificationType, entity), notificationType, entity };
}
