import { answerOf } from '@/app/http/answer-of';
import { isNetworkError, isUnanswered, wasRefused } from '@/app/http/api-error';
import { changeRider } from '@/app/rider/change-rider';
import { selectSearchId } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { newBookingOf } from '../../lifecycle/booked/lead-to-booking';
import { stopAsking } from '../../lifecycle/driver-search/call-off';
import { endSearch, leaveCalledOff } from '../../lifecycle/driver-search/end-search';
import { estimateApi } from '../../lifecycle/driver-search/estimate-endpoints';
import {
  getLookingForRidesState,
  lookingForRidesActions,
} from '../../lifecycle/driver-search/looking-for-rides-slice';
import { lostBookingIdsOf } from '../../lifecycle/driver-search/lost-bookings';
import { notePendingBoost } from '../../lifecycle/driver-search/pending-boost';
import { searchPhase, selectIsUnheard } from '../../lifecycle/driver-search/phase';
import { isSearchLongOver } from '../../lifecycle/driver-search/search-progress';
import { searchStartOf } from '../../lifecycle/driver-search/search-start';
import type { SettleRequest } from '../../lifecycle/driver-search/watch-search';
import { resumeFlowStatus } from '../../lifecycle/flow-status/resume-flow-status';
import { isRideOpenOf } from '../../lifecycle/open-ride';
import { type Asked, findOutcome, type Outcome } from '../../lifecycle/outcome/find-outcome';
import { REPEATED_FOR_MS, SURELY_ARRIVED_MS } from '../../lifecycle/outcome/request-times';
import { isPickupGoneByNow } from '../../search/flow/fares-valid';
import { isAmbulance } from '../../search/options/service-tiers';
import { isFixedFare, TripMode } from '../../search/pricing/pricing-item';
import { selectSearch } from '../../search/record/search-selectors';
import { backToRideOptions } from '../cancel/cancel-search';
import { askForRide, type Selection } from './ask-for-ride';
import { refusalOf } from './booking-refusal';
import { beginSearch, goOnFrom, goOnWithout, renewFares, tellNotBooked } from './confirm-ride';
import { selectAskedLast, selectOpenRequest, takeBack } from './open-request';

/** Not while the rider calls it off: that comes first. */
const isOnScreen = (searchId: string | null, state = store.getState()) =>
  searchPhase(state) === 'looking' && selectSearchId(state) === searchId;

const isWanted = (searchId: string | null) => isOnScreen(searchId) && !getLookingForRidesState().isGivenUp;

/** By what the backend knows a request, or the booking that has come of it. */
function signsOf(asked: Selection | undefined, at: number): Asked {
  const item = asked?.items[0];
  return item && isFixedFare(item)
    ? { isRental: false, isAmbulance: isAmbulance(item), at, lastAt: serverNow() }
    : { estimateId: item?.id };
}

/**
 * Goes on from what has come of a request. Without an open one, the search was begun
 * elsewhere, and the backend names it.
 */
async function takeOutcome(outcome: Outcome, asked: Selection | undefined, wasOpen: boolean) {
  if (outcome.is === 'booked') return asked && goOnFrom(asked, newBookingOf(outcome.booking));
  if (outcome.is === 'drivers') {
    await resumeFlowStatus(outcome.flow);
  } else {
    changeRider.setAwaitedBookingId(outcome.bookingId);
    if (asked) changeRider.setConfirmedEstimateId(asked.items[0].id);
  }
  const state = store.getState();
  const isNamed = searchPhase(state) === 'looking' && !selectIsUnheard(state);
  if (wasOpen && isNamed && asked?.searchId === selectSearchId(state)) beginSearch(asked);
}

/** Makes the same request again, which the backend carries out only once. */
async function askAgain(request: Selection) {
  const { searchId, items } = request;
  try {
    const selected = await askForRide(request);
    if (isWanted(searchId)) return await goOnFrom(request, selected);
    // Its driver has come before the answer.
    if (isRideOpenOf(searchId)) return;
    // The rider has given the search up meanwhile, or asks for the next one.
    if (searchPhase(store.getState()) === 'asking') return;
    // A booking comes back to the screen, to be cancelled there.
    if (selected.bookingId) return void dispatch(sessionActions.setRecallFlowStatus(true));
    changeRider.setConfirmedEstimateId(null);
    await stopAsking(items[0].id);
  } catch (error) {
    if (!isWanted(searchId)) return;
    if (isNetworkError(error) || refusalOf(error) === 'cards-unknown') return;
    // The line holds, and the backend has failed twice.
    if (isUnanswered(error)) return takeBack(request);
    await goOnWithout(error, request);
    if (selectIsUnheard(store.getState())) leaveUnbooked(request);
  }
}

/** Leads back to where the ride was asked for. */
function leaveUnbooked({ searchId }: Selection) {
  const { pendingBoost } = selectSearch(store.getState());
  if (!pendingBoost) return backToRideOptions('not_booked');
  endSearch({ type: 'expired' }, TripMode.DynamicOffer);
  dispatch(lookingForRidesActions.boostRestored(pendingBoost));
  notePendingBoost(searchId, undefined);
}

/**
 * Whether somebody may still come although calling them off was refused: drivers are asked, one has accepted,
 * or nobody can tell. Of a request that never arrived, the backend names neither.
 */
async function mayStillCome(estimateId: string): Promise<boolean> {
  const asked = estimateApi.endpoints.estimateResults.initiate(estimateId, { forceRefetch: true });
  try {
    const { batchConfig, bookingIdV2 } = await answerOf(dispatch(asked));
    const isAccepted = !!bookingIdV2 && !lostBookingIdsOf(store.getState()).includes(bookingIdV2);
    return isAccepted || Date.parse(batchConfig?.batchingExpireAt ?? '') > serverNow();
  } catch (error) {
    return !wasRefused(error);
  }
}

/** Finds out what became of the search's request that got no answer, and goes on from there. */
export const settleRequest: SettleRequest = async ridesBefore => {
  const state = store.getState();
  const searchId = selectSearchId(state);
  const asked = selectAskedLast(state);
  const request = selectOpenRequest(state);
  const askedAt = searchStartOf(searchId) ?? 0;
  const isUnsettled = () => isOnScreen(searchId) && selectIsUnheard(store.getState());

  const outcome = await findOutcome(signsOf(asked, askedAt), ridesBefore);
  if (!isUnsettled()) return;
  if (outcome) return takeOutcome(outcome, asked, !!request);

  const age = serverNow() - askedAt;
  const isPickupGone = !!request && !request.isBoost && (await isPickupGoneByNow());
  if (request && age < REPEATED_FOR_MS && !isPickupGone && isWanted(searchId)) return askAgain(request);
  if (age < SURELY_ARRIVED_MS) return;
  // Otherwise a request that arrives late would send a driver for whom nobody waits.
  if (asked && !isFixedFare(asked.items[0])) {
    const [{ id }] = asked.items;
    const stopped = await stopAsking(id);
    if (stopped !== 'done' && (stopped !== 'refused' || (await mayStillCome(id)))) return;
  }
  if (!isUnsettled()) return;
  // Its rider wants another trip by now.
  if (isSearchLongOver(searchId)) return endSearch({ type: 'expired' }, TripMode.DynamicOffer);
  if (!asked) return leaveCalledOff('flowStatusIdle');
  if (isPickupGone) return renewFares(searchId);
  const { isGivenUp } = getLookingForRidesState();
  leaveUnbooked(asked);
  if (!isGivenUp) tellNotBooked(asked);
};
