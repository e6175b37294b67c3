import { act } from '@testing-library/react-native/pure';
import { mockClock } from '@/devtools/mock-backend/mock-clock';

const STEP_MS = 100;
const MOST_SLICES = 300;
const PATIENCE_MS = 60_000;

/** Lets faked time pass: timers fire, answers arrive, screens render. */
export async function pass(ms: number) {
  // React renders at the end of an `act`, so time passes in slices: what one
  // render starts goes on in the next.
  const slice = Math.max(STEP_MS, Math.ceil(ms / MOST_SLICES));
  let left = ms;
  do {
    await act(() => jest.advanceTimersByTimeAsync(Math.min(slice, left)));
    left -= slice;
  } while (left > 0);
}

/**
 * Somebody puts the phone's clock forward by hand, or back to the right time.
 * The backend's goes on as it was.
 */
export function putPhoneForward(ms: number) {
  jest.setSystemTime(Date.now() + ms);
  mockClock.deviceWasPutForward(ms);
}

/** Lets faked time pass until `check` throws no more, and gives what it returns. */
export async function eventually<T>(check: () => T, withinMs = PATIENCE_MS, everyMs = STEP_MS): Promise<T> {
  for (let waited = 0; ; waited += everyMs) {
    try {
      return check();
    } catch (error) {
      if (waited >= withinMs) throw error;
    }
    await pass(everyMs);
  }
}

/**
 * Lets faked time pass until the promise has settled. A plain `await` would wait in
 * vain for the backend's answer.
 */
export async function settled<T>(promise: PromiseLike<T>): Promise<T> {
  let isSettled = false;
  const mark = () => {
    isSettled = true;
  };
  promise.then(mark, mark);
  await pass(0);
  await eventually(() => {
    if (!isSettled) throw new Error(`Still pending after ${PATIENCE_MS} ms of faked time`);
  });
  return promise;
}
