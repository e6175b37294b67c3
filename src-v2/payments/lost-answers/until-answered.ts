import { fieldsOf } from '@/api/codec/decoder';
import { wait } from '@/app/async/wait';
import { isUnanswered } from '@/app/http/api-error';
import { selectToken } from '@/app/rider/auth-slice';
import { store } from '@/app/store/store';
import { showToast, showToastMeanwhile } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import type { TextKey } from '@/i18n/english';

const FIRST_PAUSE_MS = 1000;
/** For so long the rider waits beside what they pressed. */
const PATIENCE_MS = 40_000;

/**
 * Makes a call of `onceOnlyCalls`, and again while no answer comes: the backend takes it only once. Meanwhile the rider
 * reads that it is being checked. Fails with the backend's refusal, or without an answer after a while.
 */
export async function untilAnswered<T>(call: () => Promise<T>): Promise<T> {
  const rider = selectToken(store.getState());
  const start = Date.now();
  let takeBack: (() => void) | undefined;
  for (let pauseMs = FIRST_PAUSE_MS; ; pauseMs *= 2) {
    try {
      const answer = await call();
      takeBack?.();
      return answer;
    } catch (error) {
      // An answer that came and isn't what was asked for has no status, and would come again.
      const isOver = !fieldsOf(error).status || Date.now() + pauseMs - start > PATIENCE_MS;
      if (isOver || !isUnanswered(error) || selectToken(store.getState()) !== rider) {
        // Not every caller tells the end in a toast, which would take this one's place.
        takeBack?.();
        throw error;
      }
    }
    takeBack ??= showToastMeanwhile('CheckingWhetherItWentThrough', {
      tone: 'info',
      durationMs: 'untilHidden',
    });
    await wait(pauseMs);
  }
}

/** Tells why such a call failed. Without an answer nobody knows that it did. */
export function tellOutcome(error: unknown, refusedKey: TextKey, durationMs?: number) {
  if (!isUnanswered(error)) return tellFailure(refusedKey, durationMs);
  showToast('NotKnownWhetherItWentThrough', { tone: 'warning', durationMs: 6000 });
}
