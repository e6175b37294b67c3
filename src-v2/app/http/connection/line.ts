import { fieldsOf } from '@/api/codec/decoder';
import { networkInfo } from '@/platform/network/network-info';
import { quietly } from '../../async/quietly';
import { wait } from '../../async/wait';
import { watchRider } from '../../rider/watch-rider';
import { selectIsInUse } from '../../session/session-selectors';
import { sessionActions } from '../../session/session-slice';
import { whenInUse } from '../../session/when-in-use';
import { onAction } from '../../store/device-writes';
import { store } from '../../store/store';
import { isNetworkError } from '../api-error';

/** How often one call tries a line that carries nothing: ever more seldom. */
const FIRST_TRY_MS = 2500;
const LONGEST_TRY_MS = 10_000;
/** How long a call rests that gets lost while others get through: each time twice as long. */
const FIRST_REST_MS = 5000;
const LONGEST_REST_MS = 75_000;
/** Longer than the longest rest and the call after it take. */
const FORGOTTEN_AFTER_MS = 2 * LONGEST_REST_MS;
/** A bad line comes and goes all the time. Loops and news that wait for it go on so often at most. */
const BACK_EVERY_MS = 10_000;

interface Waiting {
  goOn(): void;
  /** For who tries the line, too, when their turn comes: whether the answer is still of use. */
  isWanted?: () => boolean;
  /** Who comes back to the app waits no longer. */
  endsOnReturn?: boolean;
}

/** The calls that got lost and haven't come since, by method and address, and how long each rests. */
const lost = new Map<string, { at: number; restMs: number }>();
const waiting = new Set<Waiting>();
/** Those who may have missed news. */
const listeners = new Set<() => unknown>();
/** By `performance.now`, which goes on evenly when the phone's clock is put right. */
let answeredAt = Number.NEGATIVE_INFINITY;
/** When those last went on, or are about to. */
let backAt = Number.NEGATIVE_INFINITY;
/** Absent while calls get through. Each time that the line is cut has an object of its own. */
let cut: object | undefined;

/**
 * Whether nothing has got through since a call was lost. The phone also calls a line connected that
 * carries nothing, so only the calls themselves tell.
 */
export const isLineCut = () => cut !== undefined;

/**
 * A pause of this length at most, and of four fifths at least: phones that lost their calls together mustn't
 * ask again together.
 */
export const atMost = (ms: number) => ms * (1 - Math.random() / 5);

/** Many phones regain a tower together. What they ask then is spread over a second. */
export const spread = () => wait(Math.random() * 1000);

function letOneTry() {
  for (const one of waiting) {
    const isTry = one.isWanted?.();
    if (isTry !== undefined) one.goOn();
    if (isTry) return;
  }
}

async function noteCut() {
  if (cut) return;
  const mine = {};
  cut = mine;
  for (let pauseMs = FIRST_TRY_MS; ; pauseMs = Math.min(pauseMs * 1.5, LONGEST_TRY_MS)) {
    await wait(atMost(pauseMs));
    await whenInUse();
    if (cut !== mine) return;
    letOneTry();
  }
}

function letGoOn(all: Iterable<() => unknown>) {
  for (const goOn of all) void spread().then(goOn);
}

async function noteBack() {
  if (!cut) return;
  cut = undefined;
  // A call that got lost with the line is made again each time.
  letGoOn([...waiting].filter(one => one.isWanted).map(one => one.goOn));
  const now = performance.now();
  if (backAt > now) return;
  backAt = Math.max(now, backAt + BACK_EVERY_MS);
  await wait(backAt - now);
  letGoOn([...waiting].filter(one => !one.isWanted).map(one => one.goOn));
  letGoOn(listeners);
}

/** One that nobody has repeated for long tells nothing of the next one. */
function lastLossOf(call: string) {
  const loss = lost.get(call);
  return loss && performance.now() - loss.at < FORGOTTEN_AFTER_MS ? loss : undefined;
}

/**
 * A call has ended without an answer. Gives how long to rest before it is made again, which its error tells,
 * so that all who wait for the same answer ask together: 0 if it may have been lost with the whole line.
 */
export function noteLostCall(call: string): number {
  const before = lastLossOf(call);
  const haveOthersCome = before !== undefined && answeredAt > before.at;
  // Others have got through since it was lost the last time. Then it tells nothing of the line.
  const isAlone = haveOthersCome || !!before?.restMs;
  // While nothing else comes either, the line may have been cut since.
  const longestMs = haveOthersCome ? LONGEST_REST_MS : LONGEST_TRY_MS;
  const nextMs = Math.min(Math.max((before?.restMs ?? 0) * 2, FIRST_REST_MS), longestMs);
  const restMs = isAlone ? Math.max(before?.restMs ?? 0, nextMs) : 0;
  lost.set(call, { at: performance.now(), restMs });
  if (!isAlone) void noteCut();
  return atMost(restMs);
}

/** An answer has come, whatever it says. */
export function noteAnswer(call: string) {
  lost.delete(call);
  answeredAt = performance.now();
  void noteBack();
}

/** Whether the call of this error has kept getting lost while others got through. */
export const isLostAlone = (error: unknown) => Number(fieldsOf(error).restMs) > 0;

/** Whether a call has kept getting lost, so that one attempt is enough to see whether it still does. */
export function isOneAttemptEnough(call: string): boolean {
  const loss = lastLossOf(call);
  return loss !== undefined && (isLineCut() || loss.restMs > 0);
}

networkInfo.subscribe(() => {
  const { isConnected } = networkInfo.get();
  if (isConnected) void noteBack();
  else if (isConnected === false) void noteCut();
});

/**
 * Asks for news that may have been missed, each time that calls get through again. Behind a locked phone
 * that waits for the rider, and is then done once. Gives what ends it.
 */
export function whenLineIsBack(ask: () => unknown): () => void {
  let isDue = false;
  async function askInUse() {
    if (isDue) return;
    isDue = true;
    await whenInUse();
    isDue = false;
    if (listeners.has(askInUse)) await quietly('[Line] News could not be asked for:', ask);
  }
  listeners.add(askInUse);
  return () => void listeners.delete(askInUse);
}

const untilBack = (sooner: Omit<Waiting, 'goOn'> & { ms?: number }) =>
  new Promise<void>(resolve => {
    const goOn = () => {
      clearTimeout(timer);
      waiting.delete(one);
      resolve();
    };
    const one = { ...sooner, goOn };
    const timer = sooner.ms === undefined ? undefined : setTimeout(goOn, sooner.ms);
    waiting.add(one);
  });

/** The pause of a loop that tries again in a rhythm of its own: it ends early when calls get through again. */
export const lineBackOrMs = (ms: number) => untilBack({ ms: atMost(ms) });

onAction(sessionActions.setAppState, ({ payload }) => {
  if (payload === 'background' || selectIsInUse(store.getState())) return;
  for (const one of [...waiting]) if (one.endsOnReturn) one.goOn();
});

/**
 * The pause before a call that got lost is made again, from its error. One that was lost with the whole line
 * rests until calls get through again, or until it is its turn to try the line; one that gets lost while
 * others get through rests longer each time. Behind a locked phone it waits for the rider.
 */
export async function restAfterLoss(error: unknown, isWanted = () => true): Promise<void> {
  const { restMs = FIRST_REST_MS } = fieldsOf(error);
  if (restMs) await untilBack({ ms: Number(restMs), endsOnReturn: true });
  else if (cut) await untilBack({ isWanted });
  else await spread();
  await whenInUse();
}

/**
 * Repeats a call until it has got through, for what no screen asks again, such as the news that a push
 * announces. Fails as the call does if the backend refuses it, nobody wants it any more or its rider has
 * logged out.
 */
export async function untilThrough<T>(call: () => Promise<T>, isWanted = () => true): Promise<T> {
  const isSameRider = watchRider();
  const isOfUse = () => isSameRider() && isWanted();
  for (;;) {
    try {
      return await call();
    } catch (error) {
      if (!isNetworkError(error) || !isOfUse()) throw error;
      await restAfterLoss(error, isOfUse);
      if (!isOfUse()) throw error;
    }
  }
}

/** @internal A test begins with a good line. */
export function forgetLine() {
  lost.clear();
  waiting.clear();
  answeredAt = Number.NEGATIVE_INFINITY;
  backAt = Number.NEGATIVE_INFINITY;
  cut = undefined;
}
