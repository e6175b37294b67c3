import { isLostAlone, lineBackOrMs, restAfterLoss } from './line';

const AGAIN_MS = 8000;

/**
 * Asks until there is an answer, for as long as one is wanted, and gives it. `ask` gives nothing, or
 * false, while nobody can tell, and may fail with a call that gets lost while others get through: that one
 * rests longer each time. What only its rider needs to know begins with `await whenInUse()`, and
 * so rests behind a locked phone.
 */
export async function untilHeard<T>(
  ask: () => Promise<T | false | undefined>,
  isWanted: () => boolean,
): Promise<T | undefined> {
  do {
    try {
      const answer = await ask();
      if (answer) return answer;
      await lineBackOrMs(AGAIN_MS);
    } catch (error) {
      if (!isLostAlone(error)) throw error;
      await restAfterLoss(error, isWanted);
    }
  } while (isWanted());
  return undefined;
}
