import { logEvent } from '@/app/analytics/log-event';
import { bookingJourney, DriverAssignedSource } from '@/app/analytics/telemetry/booking/booking-journey';
import { answerOf } from '@/app/http/answer-of';
import { logOut, selectToken } from '@/app/rider/auth-slice';
import { selectRider } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { navigate } from '@/app/routes/navigate';
import { forgetSearch, gotoLookingForRides } from '@/app/session/booking-flow-actions';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { alongWith } from '@/app/store/device-writes';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { liveActivity } from '@/booking/live-activity';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { showToast } from '@/design/toast/show-toast';
import { chosenItems } from '../search/record/search-record';
import { selectPricingItems, selectSelectedPricingItems } from '../search/record/search-selectors';
import { searchActions } from '../search/record/search-slice';
import { rideSearchApi } from '../search/request/ride-search-api';
import { lookingForRidesActions } from './driver-search/looking-for-rides-slice';
import { acceptPendingBoost } from './driver-search/pending-boost';
import { keepSearchStart } from './driver-search/search-start';
import { isWaitingForDriver } from './driver-search/waiting-stages';

/** Who learned of the ride: the search for its driver, a push, or a look at what the rider is in the middle of. */
type RideSource = 'booking_status' | 'fcm' | 'flow_status';

/** The booking whose ride the rider was last brought to. */
let openedBookingId: string | undefined;
alongWith(logOut, () => {
  openedBookingId = undefined;
});

/**
 * Brings the rider from anywhere to the ride of a booking. Whoever learns of the ride calls it; for each booking it
 * acts once.
 */
export function openRide(bookingId: string, source: RideSource) {
  if (openedBookingId === bookingId) return;
  openedBookingId = bookingId;

  const state = store.getState();
  const { BookingStatus, Notification } = DriverAssignedSource;
  if (source !== 'flow_status') logEvent('VR_USER_RIDE_ASSIGNED', { source });
  // A rider who was away during the search learns of the driver only on coming back.
  if (source !== 'flow_status' || isWaitingForDriver(state.session.bottomSheetStage))
    bookingJourney.markDriverAssigned(source === 'fcm' ? Notification : BookingStatus, bookingId);
  const id = selectToken(state);
  const { searchId } = selectRider(state);
  dispatch(userActions.setBookingId({ id, payload: bookingId }));
  dispatch(userActions.addActiveBookingIds({ id, payload: bookingId }));
  if (searchId) dispatch(userActions.setActiveSearchId({ id, payload: searchId }));
  dispatch(userActions.setSearchId({ id, payload: null }));
  dispatch(lookingForRidesActions.searchAssigned());
  liveActivity.endSearch();

  // A booking that was kept before it had a driver doesn't know of the ride.
  if (!selectBookingDetailsWithId(state, bookingId)?.rideList.length)
    void dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId));
  navigate('taxiRideTracking', { bookingId });
  gotoStage(BottomSheetStage.Home, 'ride_opened');
  dispatch(sessionActions.setRecallFlowStatus(false));
}

/** Brings a rider who wants another ride back to the one under way, also when that was left before. */
export function returnToRide(bookingId: string) {
  openedBookingId = undefined;
  // The search on screen has nothing to do with that ride.
  forgetSearch();
  openRide(bookingId, 'flow_status');
}

interface WaitingSearch {
  /** Who brings the rider back: the change of stage is known under this name. */
  source: string;
  /** Without it, the search of the ride that has just lost its driver. */
  searchId?: string | null;
  /** The booking that waits for a driver, where there is one already. */
  bookingId?: string | null;
  /** The options for which drivers are asked. */
  estimateIds?: readonly string[];
}

/** Asks the backend for a search that this device doesn't hold any more, with its places and fares. */
async function restoreSearch(searchId: string) {
  const state = store.getState();
  const hasPlaces = state.session.searchedStops.some(Boolean);
  if (hasPlaces && selectPricingItems(state, searchId).length > 0) return;
  const { searchResults } = rideSearchApi.endpoints;
  const wanted = { searchId, toastMessage: '' };
  await answerOf(dispatch(searchResults.initiate(wanted, { forceRefetch: true }))).catch(() => undefined);
}

function chooseAgain(searchId: string, estimateIds: readonly string[]) {
  const state = store.getState();
  const items = chosenItems(selectPricingItems(state, searchId), estimateIds);
  const chosen = selectSelectedPricingItems(state, searchId).map(({ id }) => id);
  const isSame =
    chosen[0] === estimateIds[0] &&
    chosen.length === items.length &&
    items.every(({ id }) => chosen.includes(id));
  if (items.length > 0 && !isSame)
    dispatch(searchActions.setSelectedPricingItems({ id: searchId, payload: items }));
}

/** Drivers are asked once more for a ride that has lost its own. */
function askAnew(searchId: string) {
  keepSearchStart(searchId, serverNow());
  dispatch(lookingForRidesActions.searchReset());
  showToast('FindingAnotherDriver', { durationMs: 4000 });
}

/** Brings the rider back to a search for a driver. A search that is on screen already stays as it is. */
export async function resumeSearch({ source, estimateIds = [], ...wanted }: WaitingSearch) {
  const state = store.getState();
  const id = selectToken(state);
  const rider = selectRider(state);
  const searchId = wanted.searchId ?? rider.searchId ?? rider.activeSearchId;
  if (estimateIds.length > 0) acceptPendingBoost(searchId);
  const isShown =
    isWaitingForDriver(state.session.bottomSheetStage) && (!searchId || rider.searchId === searchId);
  if (isShown) return;

  openedBookingId = undefined;
  dispatch(sessionActions.setFindAnotherDriver(false));
  if (searchId) {
    if (rider.searchId !== searchId && rider.activeSearchId === searchId) askAnew(searchId);
    dispatch(userActions.setSearchId({ id, payload: searchId }));
    await restoreSearch(searchId);
    if (selectRider(store.getState()).searchId !== searchId) return;
    chooseAgain(searchId, estimateIds);
  }
  // The last ride's booking may still be known here, when it ended on another device.
  dispatch(userActions.setBookingId({ id, payload: wanted.bookingId ?? null }));
  if (!wanted.bookingId && estimateIds[0])
    dispatch(userActions.setConfirmedEstimateId({ id, payload: estimateIds[0] }));
  gotoLookingForRides(source);
  navigate('homeTab_homeScreen');
}
