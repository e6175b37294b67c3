import { quietly } from '@/app/async/quietly';
import { isFromBackend, isUnanswered, isUnreadable } from '@/app/http/api-error';
import { lineBackOrMs } from '@/app/http/connection/line';
import { watchRider } from '@/app/rider/watch-rider';
import { showToast, showToastMeanwhile } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import type { TextKey } from '@/i18n/english';
import { networkInfo } from '@/platform/network/network-info';

const FIRST_PAUSE_MS = 1000;
/** How long a rider is left waiting for an answer. */
const PATIENCE_MS = 40_000;

/**
 * Makes a call, and repeats it while no answer comes. That is safe for the calls in `onceOnlyCalls`, which
 * the backend carries out only once. Meanwhile a toast tells the rider that the outcome is being checked.
 * Fails if the backend refuses, or if no answer has come after `PATIENCE_MS`. `isTakenBack` is asked before
 * each repeat: if the rider has changed their mind by then, the call isn't made again.
 */
export async function untilAnswered<T>(call: () => Promise<T>, isTakenBack = () => false): Promise<T> {
  const isSameRider = watchRider();
  const start = Date.now();
  let takeBack: (() => void) | undefined;
  for (let pauseMs = FIRST_PAUSE_MS; ; pauseMs *= 2) {
    try {
      const answer = await call();
      takeBack?.();
      return answer;
    } catch (error) {
      const isOver = isUnreadable(error) || Date.now() + pauseMs - start > PATIENCE_MS;
      if (isOver || !isUnanswered(error) || !isSameRider()) {
        // Hides the toast, since not every caller shows another one in its place.
        takeBack?.();
        throw error;
      }
      takeBack ??= showToastMeanwhile('CheckingWhetherItWentThrough', {
        tone: 'info',
        durationMs: 'untilHidden',
      });
      await lineBackOrMs(pauseMs);
      // Behind a locked phone the pause can last all night, and by then the backend
      // no longer knows the first call.
      if (isTakenBack() || Date.now() - start > PATIENCE_MS) {
        takeBack();
        throw error;
      }
    }
  }
}

/** Whether a call may have been carried out, and nobody here has read the backend's answer. */
const isLost = (error: unknown) => isUnanswered(error) && !isUnreadable(error) && !isFromBackend(error);

/**
 * Called before a call. Gives what tells of its failure whether it may have been carried out all the same:
 * without a connection, nothing has gone out.
 */
export function watchAnswer() {
  const wasOffline = networkInfo.get().isConnected === false;
  return (error: unknown) => !wasOffline && isLost(error);
}

/**
 * Makes a call whose lost answer isn't to read as a failure. Then `find` asks the backend what became of it,
 * by default with the same call again, and a toast says so meanwhile. Fails as the call did if it wasn't
 * carried out, or if nobody can tell. `isTakenBack` is asked before each call but the first.
 */
export async function orFind<T extends NonNullable<unknown>>(
  call: () => Promise<T>,
  find: () => Promise<T | undefined> = call,
  isTakenBack = () => false,
): Promise<T> {
  const isAnswerLost = watchAnswer();
  try {
    return await call();
  } catch (error) {
    if (!isAnswerLost(error) || isTakenBack()) throw error;
    const hide = showToastMeanwhile('CheckingWhetherItWentThrough', {
      tone: 'info',
      durationMs: 'untilHidden',
    });
    const found = await quietly('What became of a call is unknown:', () => untilAnswered(find, isTakenBack));
    hide();
    if (found === undefined) throw error;
    return found;
  }
}

/** Tells the rider that such a call failed, or that nobody knows whether it did, if no answer came. */
export function tellOutcome(error: unknown, refusedKey: TextKey, durationMs?: number) {
  if (!isUnanswered(error)) return tellFailure(refusedKey, durationMs);
  showToast('NotKnownWhetherItWentThrough', { tone: 'warning', durationMs: 6000 });
}
