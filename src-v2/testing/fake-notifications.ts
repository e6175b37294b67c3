import type { PushData, PushPermission } from '@/platform/push/push-facility';

// Stands in for expo-notifications, which needs a phone.

type Listener = (event: never) => void;
const listeners = { message: new Set<Listener>(), tap: new Set<Listener>(), token: new Set<Listener>() };

const subscriber = (kind: keyof typeof listeners) => (listener: Listener) => {
  listeners[kind].add(listener);
  return { remove: () => listeners[kind].delete(listener) };
};

function emit(kind: keyof typeof listeners, event: unknown) {
  for (const listener of listeners[kind]) listener(event as never);
}

const notificationOf = (data: PushData, messageId?: string) => ({
  request: { content: {}, trigger: { remoteMessage: { data, messageId } } },
});

const untouched = () => ({
  permission: 'denied' as PushPermission,
  /** What the rider answers when the system asks. */
  answer: 'granted' as PushPermission,
  launchingTap: undefined as PushData | undefined,
  shown: [] as { content: { title: string }; trigger: { channelId: string } }[],
  /** Whether messages still come under the token that the phone had. */
  isReached: true,
  /** Google doesn't answer, so the phone keeps its token. */
  isGoogleSilent: false,
  /** What the phone is to show later, by id. */
  planned: {} as Record<string, { content: { title: string }; trigger: { date: Date } }>,
});

/** The phone's side of push messages, for a test to set and to work. */
export const phonePushes = {
  ...untouched(),
  receive: (data: PushData, messageId?: string) => emit('message', notificationOf(data, messageId)),
  /** Of a notification that Android has shown by itself, the date is when it was sent. */
  tap: (data: PushData, date?: number) => emit('tap', { notification: { ...notificationOf(data), date } }),
  renewToken: (data: string) => emit('token', { data }),
  reset: (): void => void Object.assign(phonePushes, untouched()),
};

const getPermissionsAsync = async () => ({
  granted: phonePushes.permission === 'granted',
  canAskAgain: phonePushes.permission !== 'blocked',
});

export const expoNotifications = {
  AndroidImportance: { HIGH: 6 },
  addNotificationReceivedListener: subscriber('message'),
  addNotificationResponseReceivedListener: subscriber('tap'),
  addPushTokenListener: subscriber('token'),
  /** A phone gets its first token late, and another one as soon as it has given that up. */
  getDevicePushTokenAsync: () =>
    phonePushes.isReached ? new Promise(() => {}) : Promise.resolve({ data: 'renewed-token' }),
  async unregisterForNotificationsAsync() {
    if (phonePushes.isGoogleSilent) throw new Error('SERVICE_NOT_AVAILABLE');
    phonePushes.isReached = false;
  },
  getPermissionsAsync,
  requestPermissionsAsync() {
    phonePushes.permission = phonePushes.answer;
    return getPermissionsAsync();
  },
  getLastNotificationResponse: () =>
    phonePushes.launchingTap && { notification: notificationOf(phonePushes.launchingTap) },
  clearLastNotificationResponse() {
    phonePushes.launchingTap = undefined;
  },
  SchedulableTriggerInputTypes: { DATE: 'date' },
  async scheduleNotificationAsync(request: { identifier?: string }) {
    if (request.identifier) phonePushes.planned[request.identifier] = request as never;
    else phonePushes.shown.push(request as never);
  },
  async cancelScheduledNotificationAsync(id: string) {
    delete phonePushes.planned[id];
  },
  async cancelAllScheduledNotificationsAsync() {
    phonePushes.planned = {};
  },
  dismissNotificationAsync: async () => {},
  async dismissAllNotificationsAsync() {
    phonePushes.shown = [];
  },
  setNotificationChannelAsync: async () => {},
  setNotificationHandler: () => {},
  registerTaskAsync: async () => {},
};
