import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectJourneysUnderWay, selectJourneyWithId } from '../journey/journey-selectors';
import { liveJourneyActions, selectLiveJourney } from '../journey/live-journey-slice';
import { saveLocationHistory } from './engine/tracking/location-history';
import { hasBegun, startOf, whatFollows } from './journey-end';

// Which journey is followed is decided here alone. Whoever learns something about a
// journey says what has happened:
//
//                        none is followed   it has yet to begin      the rider is on it   it lies behind them
// bought                 the new one        the earlier of the two   stays                the new one
// opened by the rider    that one           that one                 that one             that one
// named by the backend   the newest named   that one, unless the     stays, if it is      another named one
//                                           rider has left it        named, too
// bought instead of it   –                  the new one              the new one          the new one
// over, or left          –                  the newest under way, neither left nor behind the rider
//
// Whether a journey lies behind the rider stands in `journey-end.ts`. Another way to the same place counts as
// bought instead of it until the rider has boarded: see `way-out.ts`. A payment that the rider has left may
// go through after they have bought something else for now: they stay on that.

const SOON_MS = 3_600_000;

const stageOf = (state: AppState, journeyId: string) => selectLiveJourney(state, journeyId).stage;
const isBehind = (state: AppState, journeyId: string) => whatFollows(state, journeyId).givesWay;
const setStage = (id: string, payload: ReturnType<typeof stageOf>) =>
  dispatch(liveJourneyActions.setStage({ id, payload }));

function follow(journeyId: string | null) {
  if (selectLiveJourneyId(store.getState()) !== journeyId)
    dispatch(sessionActions.setLiveJourneyId(journeyId));
}

/**
 * Whether a journey begins only later, as tomorrow. Until then it is tracked only
 * if the rider wants to follow it.
 */
export function isForLater(state: AppState, journeyId: string) {
  const journey = selectJourneyWithId(state, journeyId);
  const isWaiting = stageOf(state, journeyId) === 'bought' && !hasBegun(state, journeyId);
  return isWaiting && !!journey?.journeyId && startOf(journey) > serverNow() + SOON_MS;
}

/** The journey under way that is followed when there is no other, or instead of one that is over. */
export const selectNextLiveJourneyId = (state: AppState, overId?: string) =>
  selectJourneysUnderWay(state).find(
    ({ journeyId = '' }) =>
      journeyId !== overId && stageOf(state, journeyId) !== 'left' && !isBehind(state, journeyId),
  )?.journeyId ?? null;

/** Tickets were bought for a journey. The bank may have confirmed it long after `paidAt`. */
export function journeyBought(journeyId: string, paidAt = serverNow()) {
  const state = store.getState();
  const followedId = selectLiveJourneyId(state);
  const followBought = () => {
    dispatch(liveJourneyActions.setBoughtAt({ id: journeyId, payload: paidAt }));
    follow(journeyId);
  };
  if (!followedId || isBehind(state, followedId)) return followBought();
  const [followed, bought] = [followedId, journeyId].map(id => selectJourneyWithId(state, id));
  if (!followed?.journeyId || hasBegun(state, followedId)) return;
  const isLater = !!bought && isForLater(state, journeyId) && startOf(bought) > startOf(followed);
  const { boughtAt = 0 } = selectLiveJourney(state, followedId);
  const isLatestWish = boughtAt > paidAt && !isForLater(state, followedId);
  if (!isLater && !isLatestWish) followBought();
}

/** The rider wants to see a journey, whatever they have done with it before. */
export function journeyOpened(journeyId: string) {
  if (stageOf(store.getState(), journeyId) !== 'begun') setStage(journeyId, 'opened');
  follow(journeyId);
}

/** A journey's steps are on screen: it is tracked from now on, unless it is for later. */
export function journeyLookedAt(journeyId: string) {
  const state = store.getState();
  if (stageOf(state, journeyId) === 'begun' || isForLater(state, journeyId)) return;
  setStage(journeyId, 'begun');
  dispatch(liveJourneyActions.setBegunAt({ id: journeyId, payload: serverNow() }));
}

/** The backend names the journeys under way, the newest last. Returns the one that the rider is on. */
export function journeysNamed(journeyIds: readonly string[]): string | undefined {
  const state = store.getState();
  const followedId = selectLiveJourneyId(state);
  const isFollowedBehind = !!followedId && isBehind(state, followedId);
  if (followedId && journeyIds.includes(followedId) && !isFollowedBehind) return followedId;
  const isJustLearned = (id: string) => {
    const stage = stageOf(state, id);
    // Whoever has another journey by now, and knows this one, has left it.
    return id !== followedId && stage !== 'left' && (!followedId || isFollowedBehind || stage === 'bought');
  };
  const newest = journeyIds.findLast(id => isJustLearned(id) && !isBehind(state, id));
  if (newest) follow(newest);
  return newest ?? (isFollowedBehind ? undefined : (followedId ?? undefined));
}

/**
 * The rider isn't on a journey any more. One that was replaced or has run out isn't followed again by itself.
 */
export function journeyLeft(journeyId: string, why: 'over' | 'closed' | 'replaced' | 'ranOut') {
  if (why === 'replaced' || why === 'ranOut') setStage(journeyId, 'left');
  const state = store.getState();
  if (selectLiveJourneyId(state) !== journeyId) return;
  follow(selectNextLiveJourneyId(state, journeyId));
  saveLocationHistory([]);
}

/** The rider buys another way. Once it is paid, it takes the journey's place. */
export const wayOutChosen = (journeyId: string, wayOutId: string) =>
  dispatch(liveJourneyActions.setWayOutId({ id: journeyId, payload: wayOutId }));

/** The rider goes on with another journey. They are on the way already, so it is tracked from now on. */
export function journeyReplaced(journeyId: string, byId: string) {
  journeyLeft(journeyId, 'replaced');
  journeyOpened(byId);
  journeyLookedAt(byId);
}

// The first screen needs it before the code of journeys has loaded.
store.subscribe(() => {
  const state = store.getState();
  const journeyId = selectLiveJourneyId(state);
  const isOnJourney = !!journeyId && hasBegun(state, journeyId) && whatFollows(state, journeyId).leadsThere;
  if (state.session.isOnJourney !== isOnJourney) dispatch(sessionActions.setIsOnJourney(isOnJourney));
});
