import { fieldsOf } from '@/api/codec/decoder';
import type { HostEvents } from '@/platform/host/host-events';
import { safeJsonParse } from '../log/safe-json-parse';
import { phoneTimeAt } from '../time/each-second';
import { subjectOfChat } from './chat-channels';
import { classifyNotificationTap, type NotificationTapKind } from './classify-tap';

/** A push message as it came. */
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
const payloadFields = Object.keys(defaultPayloadData) as (keyof PushPayload)[];

/** What a push message says. What it doesn't name is absent. */
export interface PushMessage {
  type: string;
  /** What it is about, and so where a tap on it leads. */
  kind: NotificationTapKind;
  title?: string;
  body?: string;
  /** The rider's ride that it is about. The backend names either the booking or its ride. */
  ride?: string;
  /** The booking that has found or lost its driver. */
  bookingId?: string;
  isScheduled: boolean;
  rideTime?: string;
  /** The friend who shares a ride or a location, needs help or writes. */
  personId?: string;
  /** The SOS or the shared location, outside a ride. */
  sosId?: string;
  hasStoppedSharing: boolean;
  /** The journey whose bus comes, or whose vehicle or trip has changed. */
  journeyId?: string;
  /** What the rider has asked support for. */
  issueReportId?: string;
  channelId?: string;
  /** When the app heard it, by the phone's clock. */
  receivedAt?: number;
  /** When Android or the browser has shown it by itself. The app may not have heard it then. */
  shownAt?: number;
  payload: PushPayload;
}

const parse = (json: string, context: string) => fieldsOf(safeJsonParse<unknown>(json, undefined, context));
const textIn = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/** Reads a push message, whether it has just come or its notification was tapped. */
export function readPush(
  data: HostEvents['onFCMReceived'] & { received_at?: string; sent_at?: string; shown_at?: string },
): PushMessage {
  const payload = Object.fromEntries(payloadFields.map(field => [field, data[field] ?? ''])) as PushPayload;
  const told = parse(payload.entity_data, 'notificationTapEntityData');
  const { title, body } = parse(payload.notification_json, 'notificationTitle');
  const { kind, notificationType: type, entity } = classifyNotificationTap({ ...payload, entity_data: told });
  const { personId, sosId, channelId, issueReportId, notificationKey } = entity;
  const chat = subjectOfChat(channelId);
  // Whose id this is depends on what the message is about.
  const id = textIn(payload.entity_ids);
  const isAboutFriend = kind === 'FOLLOW_TRACKING' || kind === 'FOLLOW_STOP';
  const isAboutBus = kind === 'BUS_TRACKING';
  const hasJourneyChanged = type === 'TRIGGER_FCM' && told.notificationType === 'DETAILS_UPDATED';
  return {
    type,
    kind,
    title: textIn(title),
    body: textIn(body),
    ride: isAboutFriend || isAboutBus || kind === 'FOLLOW_CHAT' ? undefined : (chat.ride ?? id),
    bookingId: textIn(told.bookingId),
    isScheduled: told.isScheduledBooking === true,
    rideTime: textIn(told.rideTime),
    personId: personId ?? (isAboutFriend ? id : undefined),
    sosId: sosId ?? chat.sosId,
    hasStoppedSharing: notificationKey === 'LIVE_TRACKING_STOPPED',
    journeyId: hasJourneyChanged ? textIn(told.journeyId) : isAboutBus ? id : undefined,
    issueReportId,
    channelId,
    receivedAt: Number(data.received_at) || undefined,
    // Android tells only when it was sent, by the server's clock.
    shownAt: (data.sent_at ? phoneTimeAt(Number(data.sent_at)) : Number(data.shown_at)) || undefined,
    payload,
  };
}

/** When it came, by the phone's clock. One of which nobody tells has just come. */
export function cameAt({ receivedAt, shownAt }: PushMessage) {
  const now = Date.now();
  return Math.min(receivedAt ?? shownAt ?? now, now);
}
