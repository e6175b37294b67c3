import { getPersonId } from './person';
import {
  callService,
  GlimraStatusError,
  getGlimraBaseUrl,
  getHost,
  isInitialized,
  type ServiceCall,
} from './service';

interface Traits {
  /** A view or an event, which gives way when the outbox is full. */
  isStatistic?: boolean;
  /** Is still sent when its person has logged out. */
  outlivesLogout?: boolean;
}

/** Something that the service must learn of. The id lets it tell a repetition from a new act. */
interface Act extends ServiceCall, Traits {
  actId: string;
}

export const STATISTIC: Traits = { isStatistic: true };
export const OUTLIVES_LOGOUT: Traits = { outlivesLogout: true };

const CAPACITY = 200;
const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 5 * 60_000;

let isSending = false;
let pauseMs = FIRST_PAUSE_MS;
let retryTimer: ReturnType<typeof setTimeout> | undefined;
/** Counts the starts of the package, so that a round of an earlier one comes to an end. */
let generation = 0;

const storedActs = () => getHost().storage.get<Act[]>('glimra_outbox', []);
const store = (acts: Act[]) => getHost().storage.set('glimra_outbox', acts);

/** What the person who is signed in has yet to tell the service, oldest first. */
export const waitingActs = () => storedActs().filter(act => act?.personId === getPersonId());

/** Repeating a call that the service has refused would only hold up the others. */
const isRefusal = (error: unknown) =>
  error instanceof GlimraStatusError && error.status < 500 && ![401, 403, 408, 429].includes(error.status);

async function deliver({ actId, body, ...call }: Act): Promise<boolean> {
  try {
    await callService({ ...call, body: { ...body, actId } });
    return true;
  } catch (error) {
    return isRefusal(error);
  }
}

/** Sends the waiting acts in order. After a failure it pauses, longer each time. */
export async function sendOutbox() {
  if (isSending || !isInitialized()) return;
  clearTimeout(retryTimer);
  retryTimer = undefined;
  isSending = true;
  const startedIn = generation;
  for (let [act] = storedActs(); act; [act] = storedActs()) {
    const isDone = await deliver(act);
    if (startedIn !== generation) return;
    if (!isDone) {
      retryTimer = setTimeout(sendOutbox, pauseMs);
      pauseMs = Math.min(pauseMs * 2, LONGEST_PAUSE_MS);
      break;
    }
    pauseMs = FIRST_PAUSE_MS;
    const { actId } = act;
    store(storedActs().filter(waiting => waiting.actId !== actId));
  }
  isSending = false;
}

export function restartOutbox() {
  generation += 1;
  clearTimeout(retryTimer);
  retryTimer = undefined;
  isSending = false;
  pauseMs = FIRST_PAUSE_MS;
}

/**
 * Stores an act and sends it as soon as the service can be reached. Without a
 * service or a person it is dropped.
 */
export function send(method: Act['method'], path: string, body: object = {}, traits: Traits = {}) {
  const personId = getPersonId();
  if (!personId || !getGlimraBaseUrl()) return;
  const actId = `${Date.now().toString(36)}-${Math.random().toString(36).slice(2)}`;
  const acts = [...storedActs(), { actId, personId, method, path, body, ...traits }];
  const oldestStatistic = acts.findIndex(act => act.isStatistic);
  if (acts.length > CAPACITY && oldestStatistic >= 0) acts.splice(oldestStatistic, 1);
  store(acts);
  if (!retryTimer) void sendOutbox();
}
