import { recordServerClock } from '@/app/time/server-clock';
import { storedRecord } from './stored-record';

interface Timer {
  time: number;
  run: () => void;
}

/** The longest delay that `setTimeout` takes. */
const LONGEST_DELAY_MS = 2 ** 31 - 1;

const lead = storedRecord('clock', { ms: 0 });
let timers: Timer[] = [];
let wakeUp: ReturnType<typeof setTimeout> | undefined;

const now = () => Date.now() + lead.get().ms;

/** The app goes by the server's time, which it would otherwise learn only with the next answer. */
function setLead(ms: number) {
  lead.set({ ms });
  recordServerClock(new Date(now()).toISOString());
}

function sleepUntilNextTimer() {
  clearTimeout(wakeUp);
  const [next] = timers;
  if (next) wakeUp = setTimeout(() => advance(0), Math.min(LONGEST_DELAY_MS, next.time - now()));
}

/** Stops at each timer on the way, so that what it does bears the time at which it was due. */
function advance(ms: number) {
  const finalLead = lead.get().ms + ms;
  for (let next = timers[0]; next && next.time <= Date.now() + finalLead; next = timers[0]) {
    timers = timers.slice(1);
    if (next.time > now()) setLead(next.time - Date.now());
    next.run();
  }
  if (ms > 0) setLead(finalLead);
  sleepUntilNextTimer();
}

function at(time: number, run: () => void) {
  const timer = { time, run };
  timers = [...timers, timer].sort((a, b) => a.time - b.time);
  sleepUntilNextTimer();
  return () => {
    timers = timers.filter(other => other !== timer);
    sleepUntilNextTimer();
  };
}

/**
 * The one clock of the mock backend: the device's, plus what tests and the panel have moved it
 * on. The app follows it through `serverNow`. Timers don't outlive a reload; what must, stores
 * its time and compares it with `now`.
 */
export const mockClock = {
  now,
  /** Now, or that many milliseconds from now, as the backend writes a time. */
  iso: (fromNowMs = 0) => new Date(now() + fromNowMs).toISOString(),
  /** How far it is ahead of the device's clock. */
  leadMs: () => lead.get().ms,
  advance,
  /**
   * After a reload, tells the app how far the clock was moved on. The first answer, which also tells it, may
   * come too late on a busy machine.
   */
  restore: () => lead.get().ms !== 0 && setLead(lead.get().ms),
  /** Runs something at a time of this clock. Returns a function that cancels it. */
  at,
  after: (ms: number, run: () => void) => at(now() + ms, run),
  /** The device's clock was put forward by so much, and this one wasn't. */
  deviceWasPutForward: (ms: number) => setLead(lead.get().ms - ms),
  /** Back to the device's time, without timers. */
  reset() {
    timers = [];
    clearTimeout(wakeUp);
    setLead(0);
  },
};
