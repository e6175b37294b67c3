import { lastKnownClockOffsetMs } from './server-clock';

/** The time by the server's clock, in milliseconds. */
export const serverNow = () => Date.now() + lastKnownClockOffsetMs();

/** What the phone's clock showed when the server's showed that time. */
export const phoneTimeAt = (serverTime: number) => serverTime - lastKnownClockOffsetMs();

const listeners = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

/** Calls the listener each second. Returns a function that ends that. */
export function eachSecond(listener: () => void) {
  listeners.add(listener);
  timer ??= setInterval(() => {
    for (const listen of [...listeners]) listen();
  }, 1000);
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    clearInterval(timer);
    timer = undefined;
  };
}
