import { isAnyOf, isFulfilled } from '@reduxjs/toolkit';
import { fieldsOf } from '@/api/codec/decoder';
import { isWaiting, syncPendingRequests } from '@/app/http/connection/pending-requests';
import { selectToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { driverSearch } from '@/app/session/driver-search';
import { sessionActions } from '@/app/session/session-slice';
import { onAction } from '@/app/store/device-writes';
import { store } from '@/app/store/store';

/**
 * How many searches have begun or ended on this phone, and how many rides and journeys have ended or been
 * rated. What was asked before would end a new search, or bring back what is over. A search begins with its
 * request, and for the backend somewhere before the answer.
 */
let changes = 0;
const { asked, answered, ended } = driverSearch;
onAction({ match: isAnyOf(asked, answered, ended, userActions.removeActiveBookingId) }, () => {
  changes += 1;
});
onAction(sessionActions.setLiveJourneyId, ({ payload }) => {
  if (payload === null) changes += 1;
});
const isRated = (action: unknown): action is unknown =>
  isFulfilled(action) && fieldsOf(action.meta.arg).endpointName === 'rateRide';
onAction({ match: isRated }, () => {
  changes += 1;
});

export const hasAnythingChanged = () => changes > 0;

/** Whether the backend has yet to hear that a ride was cancelled here. Until then it would name that ride. */
export const hasUntoldCancellation = () => isWaiting('cancelBooking');

/** Asks what the rider has under way, again each time that this changes here before the answer has come. */
export async function askUntilItHolds<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  if (hasUntoldCancellation()) await syncPendingRequests();
  const changesBefore = changes;
  const answer = await ask();
  return changes === changesBefore ? answer : askUntilItHolds(ask);
}

/**
 * Such a question for many to ask. Who asks before the answer is there gets the same result,
 * which `take` makes of it once.
 */
export function questionOf<Answer, Result>(
  ask: () => Promise<Answer>,
  take: (answer: Answer) => Result,
): () => Promise<Result> {
  const running = new Map<string | null, Promise<Result>>();
  return () => {
    const rider = selectToken(store.getState());
    const result =
      running.get(rider) ??
      askUntilItHolds(ask)
        .then(take)
        .finally(() => running.delete(rider));
    running.set(rider, result);
    return result;
  };
}
