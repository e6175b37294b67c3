import * as Notifications from 'expo-notifications';
import * as TaskManager from 'expo-task-manager';
import { isCallMessage, takeCallMessage } from '../voice/call-messages';
import { takeCampaign } from './campaigns';
import { deliver, emitMessage } from './deliver';
import type { Notice, PushData, PushFacility, PushPermission } from './push-facility';
import { playsSound, storeSoundChoice } from './sound-choice';

const BACKGROUND_TASK = 'push-messages';
const REMEMBERED_MESSAGES = 50;

interface RemoteMessage {
  messageId?: string | null;
  data?: PushData;
  /** With it, Android shows the message by itself. */
  notification?: unknown;
}

const remoteMessageOf = ({ request }: Notifications.Notification) =>
  (request.trigger as { remoteMessage?: RemoteMessage } | null)?.remoteMessage;

function dataOfTap({ notification }: Notifications.NotificationResponse): PushData | undefined {
  const data =
    remoteMessageOf(notification)?.data ?? (notification.request.content.data as PushData | undefined);
  // Of what Android has shown by itself, the date is that of its sender.
  const isShownByAndroid = notification.date && !data?.received_at;
  return data && isShownByAndroid ? { ...data, sent_at: String(notification.date) } : data;
}

/** A channel's sound is fixed once the channel exists, so there is one with and one without. */
async function openChannel() {
  const hasSound = playsSound();
  const id = hasSound ? 'updates' : 'silent-updates';
  await Notifications.setNotificationChannelAsync(id, {
    name: hasSound ? 'Updates' : 'Silent updates',
    importance: Notifications.AndroidImportance.HIGH,
    ...(!hasSound && { sound: null }),
  });
  return id;
}

async function show({ title, body, data }: Notice) {
  const trigger = { channelId: await openChannel() };
  await Notifications.scheduleNotificationAsync({ content: { title, body, data }, trigger });
}

async function takeBack(id: string) {
  await Notifications.cancelScheduledNotificationAsync(id);
  await Notifications.dismissNotificationAsync(id);
}

/**
 * After these, nothing that was to be shown about their booking is true any more. They
 * come also while the app is closed.
 */
const SETTLING = ['DRIVER_ASSIGNMENT', 'CANCELLED_PRODUCT'];

let takenIds: string[] = [];

/** While the app is in front, the listener and the background task both get each message. */
async function take({ messageId, data, notification }: RemoteMessage = {}) {
  if (!data || (messageId && takenIds.includes(messageId))) return;
  if (messageId) takenIds = [...takenIds, messageId].slice(-REMEMBERED_MESSAGES);
  if (isCallMessage(data)) return takeCallMessage(data);
  if (data.entity_ids && SETTLING.includes(data.notification_type ?? '')) await takeBack(data.entity_ids);
  if (takeCampaign(data)) return;
  if (notification) emitMessage(data);
  else await deliver(data, show);
}

const permissionOf = ({
  granted,
  canAskAgain,
}: Notifications.NotificationPermissionsStatus): PushPermission =>
  granted ? 'granted' : canAskAgain ? 'denied' : 'blocked';

export const push: PushFacility = {
  isServed: true,
  start() {
    Notifications.setNotificationHandler({
      // While the app is in front it handles push messages itself, so only notifications of its own making
      // are shown.
      async handleNotification(notification) {
        const isOwn = !remoteMessageOf(notification);
        const shouldPlaySound = isOwn && playsSound();
        return { shouldShowBanner: isOwn, shouldShowList: isOwn, shouldPlaySound, shouldSetBadge: false };
      },
    });
    Notifications.addNotificationReceivedListener(notification => void take(remoteMessageOf(notification)));
    // Android starts the scripts for this task alone when the app is closed, so
    // it is defined while they load.
    TaskManager.defineTask<RemoteMessage>(BACKGROUND_TASK, ({ data }) => take(data));
    Notifications.registerTaskAsync(BACKGROUND_TASK).catch(() => undefined);
  },

  checkPermission: async () => permissionOf(await Notifications.getPermissionsAsync()),
  async requestPermission() {
    // Android asks only for an app that has a channel.
    await openChannel();
    return permissionOf(await Notifications.requestPermissionsAsync());
  },

  watchToken(listener, onError) {
    const subscription = Notifications.addPushTokenListener(({ data }) => listener(data));
    Notifications.getDevicePushTokenAsync().then(({ data }) => listener(data), onError);
    return () => subscription.remove();
  },
  async renewToken() {
    await Notifications.unregisterForNotificationsAsync();
    // Those who watch it are told as well.
    await Notifications.getDevicePushTokenAsync();
  },

  async takeLaunchingTap() {
    const response = Notifications.getLastNotificationResponse();
    Notifications.clearLastNotificationResponse();
    return response ? dataOfTap(response) : undefined;
  },
  onTap(listener) {
    const subscription = Notifications.addNotificationResponseReceivedListener(response => {
      Notifications.clearLastNotificationResponse();
      const data = dataOfTap(response);
      if (data) listener(data);
    });
    return () => subscription.remove();
  },

  show,
  async showAt(date, identifier, content) {
    const trigger = {
      type: Notifications.SchedulableTriggerInputTypes.DATE,
      date,
      channelId: await openChannel(),
    } as const;
    await Notifications.scheduleNotificationAsync({ identifier, content, trigger });
  },
  takeBack,
  async dismissAll() {
    Notifications.clearLastNotificationResponse();
    await Notifications.cancelAllScheduledNotificationsAsync();
    await Notifications.dismissAllNotificationsAsync();
  },
  setPlaysSound: storeSoundChoice,
};
