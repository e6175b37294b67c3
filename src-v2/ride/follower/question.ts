import { isAnyOf } from '@reduxjs/toolkit';
import { selectToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { driverSearch } from '@/app/session/driver-search';
import { sessionActions } from '@/app/session/session-slice';
import { onAction } from '@/app/store/device-writes';
import { store } from '@/app/store/store';

/** How many searches, rides and journeys have ended on this phone. What was asked before would bring the last one back. */
let ended = 0;
onAction({ match: isAnyOf(driverSearch.ended, userActions.removeActiveBookingId) }, () => {
  ended += 1;
});
onAction(sessionActions.setLiveJourneyId, ({ payload }) => {
  if (payload === null) ended += 1;
});

export const hasAnythingEnded = () => ended > 0;

/**
 * A question about what the rider has under way. It is asked again when something ends before the answer has come. Whoever
 * asks meanwhile gets the same result, which `take` makes of the answer once.
 */
export function questionOf<Answer, Result>(
  ask: () => Promise<Answer>,
  take: (answer: Answer) => Result,
): () => Promise<Result> {
  const running = new Map<string | null, Promise<Result>>();
  async function askUntilItHolds(): Promise<Result> {
    const endedBefore = ended;
    const answer = await ask();
    return ended === endedBefore ? take(answer) : askUntilItHolds();
  }
  return () => {
    const rider = selectToken(store.getState());
    const result = running.get(rider) ?? askUntilItHolds().finally(() => running.delete(rider));
    running.set(rider, result);
    return result;
  };
}
