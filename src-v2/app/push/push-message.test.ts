/*
 * Pins down how readPush turns raw push fields into a message and how cameAt dates it. The rows of
 * the table go through readPush one by one, and the whole result except its payload is compared,
 * so a row names only what differs from the defaults. Two further tests cover the notification's
 * own texts and the conversion between the server's clock and the phone's.
 */
import { recordServerClock } from '../time/server-clock';
import { rideChatChannelId } from './chat-channels';
import { cameAt, type PushMessage, readPush } from './push-message';

/**
 * An object in told is sent as JSON, while a string goes in unchanged, so that rows can try '',
 * 'null' and 'not JSON' as entity data.
 */
type Row = [type: string, id: string, told: object | string, says: Partial<PushMessage>];

/**
 * This gives 'ride-1$nila'. The ride found in the channel wins over the entity id, which is why
 * the row with 'somebody' expects 'ride-1'.
 */
const friendsChat = rideChatChannelId('ride-1', 'nila');
const rideTime = '2099-01-01T00:00:00Z';

test.each<Row>([
  ['DRIVER_REACHING', 'ride-1', {}, { kind: 'UNKNOWN', ride: 'ride-1' }],
  [
    'DRIVER_ASSIGNMENT',
    'b-1',
    { bookingId: 'b-1', isScheduledBooking: true, rideTime },
    { kind: 'UNKNOWN', ride: 'b-1', bookingId: 'b-1', isScheduled: true, rideTime },
  ],
  ['REALLOCATE_PRODUCT', '', { bookingId: 'b-1' }, { kind: 'UNKNOWN', bookingId: 'b-1' }],
  ['SAFETY_ALERT_RIDE_STOPPAGE', 'b-1', 'null', { kind: 'UNKNOWN', ride: 'b-1' }],
  ['SAFETY_ALERT_DEVIATION', '', '', { kind: 'UNKNOWN' }],

  ['CHAT_MESSAGE', 'b-1', { channelId: 'b-1' }, { kind: 'DRIVER_CHAT', ride: 'b-1', channelId: 'b-1' }],
  ['CHAT_MESSAGE', '', { issueReportId: 'i' }, { kind: 'SUPPORT_CHAT', issueReportId: 'i' }],
  ['CHAT_MESSAGE', '', { issueReportId: '' }, { kind: 'DRIVER_CHAT' }],
  ['CHAT_MESSAGE', '', { issueReportId: 42 }, { kind: 'DRIVER_CHAT' }],
  [
    'CHAT_MESSAGE',
    'somebody',
    { source: 'TRUSTED_CONTACT', channelId: friendsChat },
    { kind: 'CONTACT_CHAT', ride: 'ride-1', channelId: friendsChat },
  ],
  [
    'CHAT_MESSAGE',
    '',
    { source: 'TRUSTED_CONTACT', channelId: 'sos$s$nila' },
    { kind: 'CONTACT_CHAT', sosId: 's', channelId: 'sos$s$nila' },
  ],
  [
    'CHAT_MESSAGE',
    'somebody',
    { source: 'USER', personId: 'nila', issueReportId: 'i' },
    { kind: 'FOLLOW_CHAT', personId: 'nila', issueReportId: 'i' },
  ],

  ['SHARE_RIDE', 'nila', [], { kind: 'FOLLOW_TRACKING', personId: 'nila' }],
  ['SHARE_RIDE', '', { personId: 42 }, { kind: 'FOLLOW_TRACKING' }],
  ['SOS_TRIGGERED', 'nila', { sosId: 's' }, { kind: 'FOLLOW_TRACKING', personId: 'nila', sosId: 's' }],
  ['SOS_RESOLVED', 'nila', 'not JSON', { kind: 'FOLLOW_STOP', personId: 'nila' }],
  [
    'SOS_RESOLVED',
    '',
    { sosId: 's', notificationKey: 'LIVE_TRACKING_STOPPED' },
    { kind: 'FOLLOW_STOP', sosId: 's', hasStoppedSharing: true },
  ],

  ['BUS_APPROACHING_STOP', 'j', {}, { kind: 'BUS_TRACKING', journeyId: 'j' }],
  ['bus_trip_started', '', {}, { kind: 'UNKNOWN' }],
  [
    'TRIGGER_FCM',
    '',
    { notificationType: 'DETAILS_UPDATED', journeyId: 'j' },
    { kind: 'UNKNOWN', journeyId: 'j' },
  ],
  ['TRIGGER_FCM', '', { notificationType: 'SOMETHING_ELSE', journeyId: 'j' }, { kind: 'UNKNOWN' }],
])('%s about “%s” with %j', (notification_type, entity_ids, told, says) => {
  const entity_data = typeof told === 'string' ? told : JSON.stringify(told);
  const { payload, ...message } = readPush({ notification_type, entity_ids, entity_data });
  // toEqual treats an undefined field as absent, so a field the row doesn't name must have no
  // value. A wrongly filled ride or personId fails the row.
  expect(message).toEqual({
    type: notification_type,
    isScheduled: false,
    hasStoppedSharing: false,
    ...says,
  });
  // The input has no notification_json, and readPush fills such gaps with an empty string.
  expect(payload).toMatchObject({ notification_type, entity_ids, entity_data, notification_json: '' });
});

test('a notification’s texts are read where they are texts', () => {
  const said = (notification_json: string) => readPush({ notification_type: 'X', notification_json });
  expect(said('{"title":"Ravi","body":"On my way"}')).toMatchObject({ title: 'Ravi', body: 'On my way' });
  // A number isn't text and an empty body counts as none, so neither is passed on.
  expect(said('{"title":7,"body":""}')).toMatchObject({ title: undefined, body: undefined });
});

test('when a message came goes by the phone’s clock, and is never later than now', () => {
  // A whole second, because toUTCString drops the milliseconds and the clocks must differ by
  // exactly an hour.
  const now = Date.parse('2027-01-02T10:00:00Z');
  // Time has to stand still, since the ages below are compared to the millisecond with a now that
  // cameAt reads for itself.
  jest.useFakeTimers({ now });
  const HOUR_MS = 3_600_000;
  // The phone's clock is an hour behind.
  recordServerClock(new Date(now + HOUR_MS).toUTCString());
  const agoMs = (time: object) => now - cameAt(readPush(time));
  expect(agoMs({ received_at: String(now - 5000) })).toBe(5000);
  // Sent at now + 1 h - 5 s by the server's clock, which is now - 5 s on the phone: 5000 ms ago.
  expect(agoMs({ sent_at: String(now + HOUR_MS - 5000) })).toBe(5000);
  // On the phone this is now + 1 h, still in the future, so cameAt cuts it back to now and the age
  // is 0.
  expect(agoMs({ sent_at: String(now + 2 * HOUR_MS) })).toBe(0);
  expect(agoMs({ shown_at: String(now - 5000) })).toBe(5000);
  // With no time given at all, the message counts as having come just now.
  expect(agoMs({})).toBe(0);
});
