import { DeviceEventEmitter } from 'react-native';
import { buildSetting } from '../settings/build-settings';
import { emitMessage } from './deliver';
import type { Notice, PushData, PushFacility, PushPermission } from './push-facility';
import { playsSound, storeSoundChoice } from './sound-choice';

/** Where the page and `public/worker/push.js` leave things for each other. A link can't write there. */
const MAILBOX = 'push';
const TAP = '/push/tap';
const SILENT = '/push/silent';
/** A tap on a notification is dropped after this time, so that a much later start doesn't follow it. */
const TAP_HOLDS_MS = 60_000;

/** A page can show a notification later only as long as it is open. */
const toCome = new Map<string, ReturnType<typeof setTimeout>>();
/** A browser's timers don't run for longer. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

function forgetToCome(id: string) {
  clearTimeout(toCome.get(id));
  toCome.delete(id);
}

async function closeShown(isWanted: (notification: Notification) => boolean = () => true) {
  const worker = await navigator.serviceWorker?.getRegistration();
  for (const notification of (await worker?.getNotifications()) ?? [])
    if (isWanted(notification)) notification.close();
}

const hasNotifications = typeof Notification !== 'undefined';
const openMailbox = async () => globalThis.caches?.open(MAILBOX);

function permission(): PushPermission {
  if (!hasNotifications || Notification.permission === 'denied') return 'blocked';
  return Notification.permission === 'granted' ? 'granted' : 'denied';
}

/**
 * Takes the tap that the service worker has left. Only a visible tab takes it, and of several the one that
 * deletes it first.
 */
async function takeTap(): Promise<PushData | undefined> {
  const mailbox = document.hidden ? undefined : await openMailbox();
  const left = await mailbox?.match(TAP);
  if (!left || !(await mailbox?.delete(TAP))) return undefined;
  const { data, time } = await left.json();
  return Date.now() - time < TAP_HOLDS_MS ? data : undefined;
}

function onWorkerMessage(kind: string, listener: (data: PushData) => void) {
  const hear = ({ data: message }: MessageEvent) => message?.kind === kind && listener(message.data);
  navigator.serviceWorker?.addEventListener('message', hear);
  return () => navigator.serviceWorker?.removeEventListener('message', hear);
}

const mayHaveToken = () => permission() === 'granted' && buildSetting('FIREBASE_VAPID_KEY') !== '';

/** A browser gives a token only once notifications are allowed. */
const tokenWatchers = new Set<() => void>();
let knownPermission = permission();

function notePermission() {
  const isNewlyGranted = knownPermission !== 'granted' && permission() === 'granted';
  knownPermission = permission();
  if (isNewlyGranted) for (const watcher of tokenWatchers) watcher();
  return knownPermission;
}

async function show({ title, body, data }: Notice, tag?: string) {
  if (permission() !== 'granted') return;
  const options = { body, data, silent: !playsSound(), tag };
  const worker = await navigator.serviceWorker?.getRegistration();
  if (worker?.active) return worker.showNotification(title, options);
  const notification = new Notification(title, options);
  notification.onclick = () => {
    window.focus();
    notification.close();
    DeviceEventEmitter.emit('onFCMTapped', JSON.stringify(data));
  };
}

export const push: PushFacility = {
  // The mock backend shows its messages by itself.
  isServed: process.env.EXPO_PUBLIC_DEVTOOLS === 'true' || buildSetting('FIREBASE_VAPID_KEY') !== '',

  start: () => void onWorkerMessage('push', emitMessage),

  checkPermission: async () => notePermission(),
  async requestPermission() {
    if (hasNotifications) await Notification.requestPermission();
    return notePermission();
  },

  watchToken(listener, onError) {
    const fetchToken = () => {
      if (!mayHaveToken()) return;
      import('./browser-token').then(({ browserToken }) => browserToken()).then(listener, onError);
    };
    fetchToken();
    tokenWatchers.add(fetchToken);
    return () => void tokenWatchers.delete(fetchToken);
  },
  async renewToken() {
    if (!mayHaveToken()) return;
    await (await import('./browser-token')).deleteBrowserToken();
    for (const watcher of tokenWatchers) watcher();
  },

  takeLaunchingTap: takeTap,
  onTap(listener) {
    const collect = () => void takeTap().then(data => data && listener(data));
    const stopHearing = onWorkerMessage('tap', collect);
    document.addEventListener('visibilitychange', collect);
    return () => {
      stopHearing();
      document.removeEventListener('visibilitychange', collect);
    };
  },

  show,
  async showAt(time, id, notice) {
    forgetToCome(id);
    const waitMs = time.getTime() - Date.now();
    if (waitMs > LONGEST_TIMER_MS) return;
    toCome.set(
      id,
      setTimeout(() => void show(notice, id), waitMs),
    );
  },
  async takeBack(id) {
    forgetToCome(id);
    await closeShown(({ tag }) => tag === id);
  },

  async dismissAll() {
    await (await openMailbox())?.delete(TAP);
    for (const id of [...toCome.keys()]) forgetToCome(id);
    await closeShown();
  },

  setPlaysSound(isOn) {
    storeSoundChoice(isOn);
    openMailbox()
      .then<unknown>(mailbox => (isOn ? mailbox?.delete(SILENT) : mailbox?.put(SILENT, new Response())))
      .catch(() => undefined);
  },
};
