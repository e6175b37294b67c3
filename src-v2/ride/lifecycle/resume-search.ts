import { answerOf } from '@/app/http/answer-of';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveRideSearchId, selectRider, selectSearchId } from '@/app/rider/user-selectors';
import { watchRider } from '@/app/rider/watch-rider';
import { navigate } from '@/app/routes/navigate';
import { endDriverSearch, gotoLookingForRides } from '@/app/session/booking-flow-actions';
import { isSearchRunning, isWaitingForDriver } from '@/app/session/driver-search';
import { sessionActions } from '@/app/session/session-slice';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { showToast } from '@/design/toast/show-toast';
import { isBetweenSearches, leadRider } from '../lead-rider';
import { hasAllPlaces, selectTrip, selectTripKey } from '../search/flow/select-trip';
import { chosenItems } from '../search/record/search-record';
import {
  selectPricingItems,
  selectSearch,
  selectSelectedPricingItems,
} from '../search/record/search-selectors';
import { searchActions } from '../search/record/search-slice';
import { rideSearchApi } from '../search/request/ride-search-api';
import { productSearchedFor, searchedPlaces } from '../search/request/searched-trip';
import { doesSearchFit } from '../search/trip-again';
import { lookingForRidesActions, selectLookingForRides } from './driver-search/looking-for-rides-slice';
import { acceptPendingBoost } from './driver-search/pending-boost';
import { keepSearchStart } from './driver-search/search-start';
import { isRideOpenOf } from './open-ride';

interface WaitingSearch {
  /** Names the caller, and is passed on as the reason for the change of stage. */
  source: string;
  searchId?: string | null;
  /** The booking that waits for a driver, where there is one already. */
  bookingId?: string | null;
  /** The options for which drivers are asked. */
  estimateIds?: readonly string[];
  /** Drivers are asked once more, for a ride that has lost its own. */
  isAskedAnew?: boolean;
  /** The rider has something else in front, and isn't led home to the search. */
  isAside?: boolean;
}

/** Asks the backend for a search that this device doesn't hold any more, with its places and fares. */
async function findSearch(searchId: string) {
  if (selectPricingItems(store.getState(), searchId).length > 0) return;
  const { searchResults } = rideSearchApi.endpoints;
  const wanted = { searchId, toastMessage: '' };
  await answerOf(dispatch(searchResults.initiate(wanted, { forceRefetch: true }))).catch(() => undefined);
}

/**
 * Gives the session the trip of a search that it has lost, or that the rider
 * has replaced with their next one.
 */
function takeTripOf(searchId: string) {
  const { searchResults: found, pricingItems } = selectSearch(store.getState(), searchId);
  const { searchedSource = null, searchedStops = [null] } = found ? searchedPlaces(found) : {};
  const fareProductType = productSearchedFor(pricingItems);
  const pickup = { searchedSource, pickupFollowsRider: false };
  dispatch(sessionActions.tripPutBack({ ...pickup, searchedStops, fareProductType }));
}

/**
 * Whether the trip on home is still what was searched for. A rider who has been told that
 * nothing was booked may change it.
 */
function isTripSearched(state: AppState, searchId?: string) {
  const { tripKey } = selectSearch(state, searchId);
  return !tripKey || tripKey === selectTripKey(state);
}

/**
 * Whether drivers who are asked by the fares on this phone come for the trip on screen. Once a ride whose
 * places were changed has lost its driver, they would come for the places of before.
 */
export const selectDoFaresFitTrip = (state: AppState) =>
  isTripSearched(state) || doesSearchFit(selectSearch(state), state.session);

/**
 * Makes the search the one on screen again. The rider may have begun another one meanwhile, which
 * gives way: nobody could call the drivers off otherwise. False when this one is over, or the
 * rider has asked for another ride.
 */
async function restoreSearch(searchId: string): Promise<boolean> {
  const before = store.getState();
  const isSameRider = watchRider();
  const isOfSearch =
    isBetweenSearches(before) || (selectSearchId(before) === searchId && isTripSearched(before, searchId));
  const isTripKnown = isOfSearch && hasAllPlaces(selectTrip(before));
  changeRider.setSearchId(searchId);
  await findSearch(searchId);
  const state = store.getState();
  if (selectSearchId(state) !== searchId) {
    if (!isSameRider() || isSearchRunning() || isRideOpenOf(searchId)) return false;
    changeRider.setSearchId(searchId);
  }
  if (!isTripKnown || state.session.searchedStops !== before.session.searchedStops) takeTripOf(searchId);
  return true;
}

function chooseAgain(searchId: string, estimateIds: readonly string[]) {
  const state = store.getState();
  const items = chosenItems(selectPricingItems(state, searchId), estimateIds);
  const chosen = selectSelectedPricingItems(state, searchId).map(({ id }) => id);
  const isSame =
    chosen[0] === estimateIds[0] &&
    chosen.length === items.length &&
    items.every(({ id }) => chosen.includes(id));
  // Of what is offered no more, nothing is shown: another vehicle and its fare would be wrong.
  if (estimateIds.length > 0 && !isSame)
    dispatch(searchActions.setSelectedPricingItems({ id: searchId, payload: items }));
}

function beginAnew(searchId: string | null) {
  keepSearchStart(searchId, serverNow());
  dispatch(lookingForRidesActions.searchReset());
}

/**
 * Says that the ride's next driver is looked for. The rider may have asked for another one. Who reads it
 * late, as in another tab, may have them by then.
 */
export const tellSearchGoesOn = (isWished: boolean) =>
  showToast(
    isWished
      ? 'LookingForAnotherDriver'
      : 'YourdriverhascancelledPleasewaitwhilewerellocateanotherdriverforyou',
    {
      tone: isWished ? 'info' : 'danger',
      durationMs: 4000,
      isTrue: ({ session }) => session.isSearchRunning,
    },
  );

/** The rider has cancelled a ride whose next driver is looked for all the same, and may come soon. */
export const tellNotCancelled = () =>
  showToast('RidecancellationfailednPleaseretry', {
    tone: 'danger',
    durationMs: 5000,
    isTrue: state => !selectLookingForRides(state).isGivenUp,
  });

/** Brings the rider back to a search for a driver. A search that is on screen already stays as it is. */
export async function resumeSearch({
  source,
  estimateIds = [],
  bookingId = null,
  isAskedAnew = false,
  isAside = false,
  ...wanted
}: WaitingSearch) {
  const state = store.getState();
  const rider = selectRider(state);
  const searchId = wanted.searchId ?? rider.searchId ?? selectActiveRideSearchId(state, bookingId);
  const noteAsked = () => {
    changeRider.setAwaitedBookingId(bookingId);
    changeRider.setConfirmedEstimateId((!bookingId && estimateIds[0]) || null);
  };
  if (estimateIds.length > 0) acceptPendingBoost(searchId);
  if (isWaitingForDriver(state.session.bottomSheetStage) && (!searchId || rider.searchId === searchId)) {
    // The search may have been resumed before its estimate and its booking were known.
    if (!rider.awaitedBookingId && !rider.confirmedEstimateId) noteAsked();
    return;
  }

  // The backend knows better than this phone for which search it asks drivers.
  if (rider.searchId !== searchId) endDriverSearch();
  dispatch(sessionActions.setFindAnotherDriver(false));
  if (isAskedAnew) beginAnew(searchId);
  if (searchId) {
    if (!(await restoreSearch(searchId))) return;
    chooseAgain(searchId, estimateIds);
  }
  noteAsked();
  gotoLookingForRides(source);
  if (isAside) return;
  const isWanted = (now: AppState) => now.session.isSearchRunning && selectSearchId(now) === searchId;
  leadRider('searchGoesOn', { to: () => navigate('homeTab_homeScreen'), isWanted });
}
