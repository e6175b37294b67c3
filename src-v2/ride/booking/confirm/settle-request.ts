import { isNetworkError, isUnanswered } from '@/app/http/api-error';
import { changeRider } from '@/app/rider/change-rider';
import { selectSearchId } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { newBookingOf } from '../../lifecycle/booked/lead-to-booking';
import { stopAsking } from '../../lifecycle/driver-search/call-off';
import { endSearch, leaveCalledOff } from '../../lifecycle/driver-search/end-search';
import {
  getLookingForRidesState,
  lookingForRidesActions,
} from '../../lifecycle/driver-search/looking-for-rides-slice';
import { notePendingBoost } from '../../lifecycle/driver-search/pending-boost';
import { searchPhase, selectIsUnheard } from '../../lifecycle/driver-search/phase';
import { searchStartOf } from '../../lifecycle/driver-search/search-start';
import type { SettleRequest } from '../../lifecycle/driver-search/watch-search';
import { resumeFlowStatus } from '../../lifecycle/flow-status/resume-flow-status';
import { type Asked, findOutcome, type Outcome } from '../../lifecycle/outcome/find-outcome';
import { isPickupGoneByNow } from '../../search/flow/fares-valid';
import { isAmbulance } from '../../search/options/service-tiers';
import { isFixedFare, TripMode } from '../../search/pricing/pricing-item';
import { selectSearch } from '../../search/record/search-selectors';
import { backToRideOptions } from '../cancel/cancel-search';
import { askForRide, type Selection } from './ask-for-ride';
import { beginSearch, goOnFrom, goOnWithout, renewFares, tellNotBooked } from './confirm-ride';
import { selectOpenRequest, selectWanted, takeBack } from './open-request';

/** For so long after the press, its rider still waits for the ride, and the same request is made again. */
const REPEATED_FOR_MS = 2 * 60_000;
/** After this time a request for a ride has reached the backend, or never will. */
const SURELY_ARRIVED_MS = 15_000;

const isWanted = (searchId: string | null) => {
  const state = store.getState();
  return (
    searchPhase(state) === 'looking' &&
    selectSearchId(state) === searchId &&
    !getLookingForRidesState().isGivenUp
  );
};

function askedBy(request: Selection | undefined, estimateId: string | undefined, at: number): Asked {
  const item = request?.items[0];
  return item && isFixedFare(item)
    ? { isRental: false, isAmbulance: isAmbulance(item), at, lastAt: serverNow() }
    : { estimateId };
}

/** Goes on from what has come of a request. Without one, the search was begun elsewhere, and the backend names it. */
async function takeOutcome(outcome: Outcome, request: Selection | undefined) {
  if (outcome.is === 'booked') return request && goOnFrom(request, newBookingOf(outcome.booking));
  if (outcome.is === 'drivers') {
    await resumeFlowStatus(outcome.flow);
  } else {
    changeRider.setAwaitedBookingId(outcome.bookingId);
    if (request) changeRider.setConfirmedEstimateId(request.items[0].id);
  }
  const state = store.getState();
  const isNamed = searchPhase(state) === 'looking' && !selectIsUnheard(state);
  if (isNamed && request?.searchId === selectSearchId(state)) beginSearch(request);
}

/** Makes the same request again, which the backend carries out only once. */
async function askAgain(request: Selection) {
  const { searchId, items } = request;
  try {
    const selected = await askForRide(request);
    if (isWanted(searchId)) return await goOnFrom(request, selected);
    // The rider has given the search up meanwhile, or asks for the next one.
    if (searchPhase(store.getState()) === 'asking') return;
    changeRider.setConfirmedEstimateId(null);
    await stopAsking(items[0].id);
  } catch (error) {
    if (!isWanted(searchId)) return;
    if (isNetworkError(error)) return;
    // The line holds, and the backend has failed twice.
    if (isUnanswered(error)) return takeBack(request);
    await goOnWithout(error, request);
    if (selectIsUnheard(store.getState())) leaveUnbooked(request);
  }
}

/** Leads back to where the ride was asked for. */
function leaveUnbooked({ searchId, isBoost }: Selection) {
  const { pendingBoost } = selectSearch(store.getState());
  if (!isBoost || !pendingBoost) return backToRideOptions('not_booked');
  endSearch({ type: 'expired' }, TripMode.DynamicOffer);
  dispatch(lookingForRidesActions.boostRestored(pendingBoost));
  notePendingBoost(searchId, undefined);
}

/** Finds out what became of the search's request that got no answer, and goes on from there. */
export const settleRequest: SettleRequest = async ridesBefore => {
  const state = store.getState();
  const searchId = selectSearchId(state);
  const request = selectOpenRequest(state);
  const wanted = request ?? selectWanted(state);
  const askedAt = searchStartOf(searchId) ?? 0;
  // While the rider calls it off, that comes first.
  const isUnsettled = () => {
    const now = store.getState();
    return searchPhase(now) === 'looking' && selectIsUnheard(now) && selectSearchId(now) === searchId;
  };

  const outcome = await findOutcome(askedBy(request, wanted?.items[0].id, askedAt), ridesBefore);
  if (!isUnsettled()) return;
  if (outcome) return takeOutcome(outcome, request);

  const age = serverNow() - askedAt;
  const isPickupGone = !!request && !request.isBoost && (await isPickupGoneByNow());
  if (request && age < REPEATED_FOR_MS && !isPickupGone && isWanted(searchId)) return askAgain(request);
  if (!request && age < SURELY_ARRIVED_MS) return;
  // Otherwise a request that arrives late would send a driver for whom nobody waits.
  const isOffered = !!wanted && !isFixedFare(wanted.items[0]);
  if (isOffered && (await stopAsking(wanted.items[0].id)) !== 'done') return;
  if (!isUnsettled()) return;
  if (!wanted) return leaveCalledOff('flowStatusIdle');
  if (isPickupGone) return renewFares(searchId);
  const { isGivenUp } = getLookingForRidesState();
  leaveUnbooked(wanted);
  if (!isGivenUp) tellNotBooked(wanted);
};
