import { newId } from '@/platform/ids/new-id';

export type Payload = Record<string, unknown>;

export interface MonitorEntry {
  /** Counts up, so that lists can tell entries apart. */
  id: number;
  kind: 'log' | 'event';
  time: number;
  /** A line's level, or an event's category. */
  label: string;
  /** A line's text, or an event's name. */
  text: string;
  category: string;
  payload: Payload;
  sessionId: string;
  userId?: string;
}

/** The category of all that happens to push notifications. */
const FCM_NOTIFICATION = 'fcm_notification';

/** What a push message is about. Its texts are what drivers and friends wrote, so they stay on the phone. */
const subjectOfPush = ({ notification_type, entity_type, entity_ids }: Payload) => ({
  notification_type,
  entity_type,
  entity_ids,
});

const LONGEST_HISTORY = 500;

let sessionId = newId();
let userId: string | undefined;
const entries: MonitorEntry[] = [];
const listeners = new Set<(entry: MonitorEntry) => void>();

let lastId = 0;

function add(news: Omit<MonitorEntry, 'id' | 'time' | 'sessionId' | 'userId'>) {
  const entry = { ...news, id: ++lastId, time: Date.now(), sessionId, userId };
  entries.push(entry);
  if (entries.length > LONGEST_HISTORY) entries.shift();
  for (const listener of listeners) {
    try {
      listener(entry);
    } catch (error) {
      console.error('A listener of the app monitor failed:', error);
    }
  }
}

/** Collects the app's log lines and analytics events. It never throws into the flow that reports to it. */
export const appMonitor = {
  addLog(level: string, message: string, category: string, payload: Payload = {}) {
    add({ kind: 'log', label: level.toLowerCase(), text: message, category, payload });
  },
  addEvent(category: string, name: string, payload: Payload = {}) {
    add({ kind: 'event', label: category, text: name, category, payload });
  },

  logFcmReceived: (data: Payload) => appMonitor.addEvent(FCM_NOTIFICATION, 'received', subjectOfPush(data)),
  logFcmTap: (source: string, data: Payload) =>
    appMonitor.addEvent(FCM_NOTIFICATION, 'tapped', { ...subjectOfPush(data), source }),
  logFcmRouteDecision: (source: string, decision: string, reason: string) =>
    appMonitor.addEvent(FCM_NOTIFICATION, 'routed', { source, decision, reason }),
  logFcmError: (stage: string, error: unknown) =>
    appMonitor.addEvent(FCM_NOTIFICATION, 'failed', { stage, error: String(error) }),

  getSessionId: () => sessionId,
  generateNewSession() {
    sessionId = newId();
  },
  async replaceUserId(id: string) {
    userId = id;
  },
  resetUserId() {
    userId = undefined;
  },

  /** The latest entries, oldest first. */
  history: (): readonly MonitorEntry[] => entries,
  subscribe(listener: (entry: MonitorEntry) => void) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};
