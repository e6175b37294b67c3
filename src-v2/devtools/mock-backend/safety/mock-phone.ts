import { wait } from '@/app/async/wait';
import { type AccelerationListener, accelerometer } from '@/platform/motion/accelerometer';
import { dialer } from '@/platform/telephony/dialer';
import { storedRecord } from '../stored-record';

export const dialled = storedRecord<{ list: { number: string; at: number }[] }>('dialled', { list: [] });

const real = { open: dialer.open, listen: accelerometer.listen };
const listeners = new Set<AccelerationListener>();

/** Notes each number, and only ever opens the dialer: a demo must place no call. */
function openDialer(number: string) {
  dialled.set({ list: [...dialled.get().list, { number, at: Date.now() }] });
  return real.open(number);
}

export function installMockPhone() {
  Object.assign(dialer, { open: openDialer, call: openDialer });
  accelerometer.listen = listener => {
    listeners.add(listener);
    const stop = real.listen(listener);
    return () => {
      listeners.delete(listener);
      stop();
    };
  };
}

const SWING_MS = 300;

/** The swings keep their rhythm where a busy page wakes late between them. */
export async function shakePhone() {
  let at = Date.now();
  for (const x of [3, -3, 3, -3]) {
    for (const listener of [...listeners]) listener({ x, y: 1, z: 0, at });
    await wait(SWING_MS);
    at += SWING_MS;
  }
}
