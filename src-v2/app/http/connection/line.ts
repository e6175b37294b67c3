import { networkInfo } from '@/platform/network/network-info';
import { quietly } from '../../async/quietly';
import { wait } from '../../async/wait';
import { watched } from '../../async/watched';
import { watchRider } from '../../rider/watch-rider';
import { whenInUse } from '../../session/when-in-use';
import { isNetworkError } from '../api-error';

interface Waiting {
  ask(): unknown;
  /** Whether its own call got lost and is still of use. Such calls also try the line, one at a time. */
  isOwed?(): boolean;
}

const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 10_000;

const waiting = new Set<Waiting>();
/** The loops that pause in `lineBackOrMs`. */
const pausing = new Set<() => void>();
const cut = watched(false);
/** By `performance.now`, which goes on evenly when the phone's clock is put right. */
let lostAt = Number.NEGATIVE_INFINITY;
let toldAt = Number.NEGATIVE_INFINITY;
/** Until the next try. It grows while anything stays lost. */
let pauseMs = FIRST_PAUSE_MS;
let timer: ReturnType<typeof setTimeout> | undefined;
/** When the timer ends. */
let tryAt = Number.POSITIVE_INFINITY;
let isTelling = false;

/**
 * Whether nothing has got through since a call was lost. The phone also calls a line connected that carries
 * nothing, so only the calls themselves tell.
 */
export const isLineCut = cut.get;

/** Whether a call has ended without an answer since then, by `performance.now`. */
export const wasCallLostSince = (time: number) => lostAt >= time;

const askAnew = ({ ask }: Waiting) => void quietly('[Line] A call could not be made again:', ask);

/** Behind a locked phone the step waits for the rider, and is then done once. */
function inUse(step: () => void) {
  let isResting = false;
  return async () => {
    if (isResting) return;
    isResting = true;
    await whenInUse();
    isResting = false;
    step();
  };
}

/** A try that is due sooner stays: calls that get lost every two seconds would put it off for good. */
function tryLater(ms = pauseMs) {
  const at = performance.now() + ms;
  if (at >= tryAt) return;
  tryAt = at;
  clearTimeout(timer);
  timer = setTimeout(tryLine, ms);
}

const tryLine = inUse(() => {
  tryAt = Number.POSITIVE_INFINITY;
  const owed = [...waiting].filter(({ isOwed }) => isOwed?.());
  const [next] = owed;
  if (!next) {
    pauseMs = FIRST_PAUSE_MS;
    return;
  }
  pauseMs = Math.min(pauseMs * 1.5, LONGEST_PAUSE_MS);
  tryLater();
  // The next time it is another one's turn.
  waiting.delete(next);
  waiting.add(next);
  for (const one of isLineCut() ? [next] : owed) askAnew(one);
});

const askAll = inUse(() => {
  for (const one of [...waiting]) if (one.isOwed?.() !== false) askAnew(one);
});

/**
 * Where one call never gets through while others do, the line seems to come back each time: hence the pause.
 */
async function tellAll() {
  if (isTelling) return;
  isTelling = true;
  await wait(Math.max(0, toldAt + LONGEST_PAUSE_MS - performance.now()));
  isTelling = false;
  toldAt = performance.now();
  for (const goOn of pausing) goOn();
  void askAll();
}

/** A call has ended without an answer, or the phone has lost its connection. */
export function noteLostCall() {
  lostAt = performance.now();
  cut.set(true);
  tryLater();
}

/** An answer has come, whatever it says, or the phone is connected again. */
export function noteAnswer() {
  if (!isLineCut()) return;
  cut.set(false);
  tryLater(FIRST_PAUSE_MS);
  void tellAll();
}

networkInfo.subscribe(() => {
  const { isConnected } = networkInfo.get();
  if (isConnected) noteAnswer();
  else if (isConnected === false) noteLostCall();
});

/**
 * Asks each time that calls get through again, and with `isOwed` only where its own call got lost. Behind a
 * locked phone nothing is asked: that waits for the rider. Gives what ends it.
 */
export function whenLineIsBack(one: Waiting): () => void {
  waiting.add(one);
  // The line may have come back before anyone knew of the lost call.
  if (one.isOwed) tryLater();
  return () => void waiting.delete(one);
}

/** The same for a single call that got lost. */
export function onceLineIsBack(ask: () => unknown): () => void {
  const stop = whenLineIsBack({
    isOwed: () => true,
    ask() {
      stop();
      return ask();
    },
  });
  return stop;
}

/** The pause of a loop that tries again: it ends early when calls get through. */
export const lineBackOrMs = (ms: number) =>
  new Promise<void>(resolve => {
    const goOn = () => {
      clearTimeout(end);
      pausing.delete(goOn);
      resolve();
    };
    const end = setTimeout(goOn, ms);
    pausing.add(goOn);
  });

/**
 * Repeats a call until it has got through, for what no screen asks again, such as the news that a push
 * announces. Fails as the call does if the backend refuses it or its rider has logged out.
 */
export async function untilThrough<T>(call: () => Promise<T>): Promise<T> {
  const isSameRider = watchRider();
  for (;;) {
    try {
      return await call();
    } catch (error) {
      if (!isNetworkError(error) || !isSameRider()) throw error;
      await new Promise<void>(resolve => void onceLineIsBack(resolve));
      if (!isSameRider()) throw error;
    }
  }
}

/** @internal A test begins with a good line. */
export function forgetLine() {
  clearTimeout(timer);
  tryAt = Number.POSITIVE_INFINITY;
  pausing.clear();
  cut.set(false);
  lostAt = Number.NEGATIVE_INFINITY;
  isTelling = false;
  pauseMs = FIRST_PAUSE_MS;
  toldAt = Number.NEGATIVE_INFINITY;
}
