import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { logger } from '@/app/log/logger';
import { changeRider } from '@/app/rider/change-rider';
import { selectRider, selectSearchId } from '@/app/rider/user-selectors';
import { endDriverSearch, gotoLookingForRides } from '@/app/session/booking-flow-actions';
import { driverSearch, isWaitingForDriver } from '@/app/session/driver-search';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage, SearchWarningType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { findActiveBooking } from '@/booking/endpoints/find-active-booking';
import { liveActivity } from '@/booking/live-activity';
import { kindOf } from '@/booking/rides';
import { bookingActions, PENDING_BOOKING_ID } from '@/booking/store/booking-slice';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { tellCardsUnknown } from '@/payments/cards/saved-cards';
import { promptForDues } from '@/payments/dues/clear-dues';
import { returnToJourney } from '../../journey-leg';
import { laterBookingTexts } from '../../lifecycle/booked/booking-texts';
import { leadToBooking } from '../../lifecycle/booked/lead-to-booking';
import { lookingForRidesActions } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { acceptPendingBoost, notePendingBoost } from '../../lifecycle/driver-search/pending-boost';
import { searchPhase } from '../../lifecycle/driver-search/phase';
import { buildSearchSeed } from '../../lifecycle/driver-search/search-seed';
import { keepSearchStart } from '../../lifecycle/driver-search/search-start';
import { isRideOpenOf, returnToRide } from '../../lifecycle/open-ride';
import { selectDoFaresFitTrip } from '../../lifecycle/resume-search';
import { areShownFaresValid, isPickupGoneByNow } from '../../search/flow/fares-valid';
import { isAmbulance } from '../../search/options/service-tiers';
import { isFixedFare } from '../../search/pricing/pricing-item';
import type { Boost } from '../../search/record/search-record';
import { selectIsSearchBoosted, selectTripDistance } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { selectIsScheduled } from '../../search/time/use-schedule-ride';
import { tellNoAmbulance } from '../call-ambulance';
import { askForRide, type Selected, type Selection } from './ask-for-ride';
import { refusalOf } from './booking-refusal';
import { logQuoteRequestedEvents, noteBooked } from './confirm-events';
import { selectWanted } from './open-request';

/** Shows the search for a driver. Nothing has been heard of it until the backend has answered its request. */
function showSearch() {
  dispatch(sessionActions.setSearchWarning(SearchWarningType.None));
  dispatch(lookingForRidesActions.searchStarted(buildSearchSeed(store.getState())));
  gotoStage(BottomSheetStage.LookingForRides, 'asked');
}

/** Drivers are asked, as the backend says, for the booking if there is one already. */
export function beginSearch({ searchId, items, customerTip, isBoost }: Selection, bookingId?: string) {
  const state = store.getState();
  const [first] = items;
  liveActivity.startSearch(first.tripCategory);
  if (!isBoost) logQuoteRequestedEvents(items, selectTripDistance(state, searchId));
  acceptPendingBoost(searchId);
  if (bookingId) {
    changeRider.setAwaitedBookingId(bookingId);
  } else if (customerTip) {
    dispatch(searchActions.setIsSearchBoosted({ id: searchId, payload: true }));
  }
  showSearch();
  if (selectIsSearchBoosted(store.getState(), searchId)) dispatch(lookingForRidesActions.searchBoosted());
  gotoLookingForRides(isBoost ? 'boostCard_onSuccess' : undefined);
}

/** Leads back to the choice of ride and searches for new fares, since the old ones can't be booked. */
export function renewFares(searchId: string | null) {
  // If this stayed open, the choice of ride would look for a booking from before a restart.
  dispatch(driverSearch.answered({ searchId }));
  endDriverSearch();
  notePendingBoost(searchId, undefined);
  // A search of its own would have nothing to do with the journey.
  if (returnToJourney('expired')) return;
  dispatch(sessionActions.setRetrySearch(true));
  gotoStage(BottomSheetStage.ChooseRide, 'booking_refused');
}

export function renewExpiredFares(searchId = selectSearchId(store.getState())) {
  renewFares(searchId);
  showToast('Updatingfarestogetyouthelatestprices', { tone: 'info' });
}

/** Whoever asks for an ambulance mustn't take another driver for it. */
const isWrongKind = ({ items }: Selection, booking: BookingAPIEntity) =>
  isAmbulance(items[0]) && kindOf(booking) !== 'ambulance';

export const tellNotBooked = ({ isBoost }: Selection) =>
  isBoost ? tellFailure('FailedtochangenPleaseretry', 1500) : tellFailure('CouldNotBookRide');

/** Says that a ride for later is in the way. */
export type TellOfOtherRide = () => unknown;

const tellInPassing = () => showToast(laterBookingTexts.ActiveBookingAlreadyPresent, { tone: 'info' });

/** Brings the rider to the ride that the backend says they have already. */
async function onActiveBookingExists(selection: Selection, tellOfOther: TellOfOtherRide): Promise<boolean> {
  // A driver who accepts while the search is boosted is in the way of the boost.
  if (isRideOpenOf(selection.searchId)) return true;
  const booking = await findActiveBooking();
  if (isAmbulance(selection.items[0]) && (!booking || isWrongKind(selection, booking))) {
    tellNoAmbulance('NoAmbulanceWasBooked');
    return false;
  }
  if (booking) returnToRide(booking.id);
  else if (selection.isBoost) tellNotBooked(selection);
  else await tellOfOther();
  return !!booking;
}

/** Leads on from what was booked. */
export async function goOnFrom(selection: Selection, selected: Selected) {
  const { bookingId } = selected;
  const [first] = selection.items;
  if (bookingId) noteBooked({ ...selected, bookingId }, first);
  if (isRideOpenOf(selection.searchId)) return;
  // The search for a driver begins now, unless the ride is for later or a deposit has to be paid first.
  const isSearched = !selected.bookingFeePending && !selectIsScheduled(store.getState());
  if (!bookingId || isSearched) return beginSearch(selection, bookingId);
  // Where the answer had got lost, the search shows. It would go on asking, and nobody is looked for yet.
  if (searchPhase(store.getState()) === 'looking') {
    endDriverSearch();
    gotoStage(BottomSheetStage.ChooseRide, 'booked');
  }
  await leadToBooking({ ...selected, bookingId }, first.fareBreakup);
}

/** Says what follows from a refusal. True when there is a ride to wait for, or may be one. */
export async function goOnWithout(error: unknown, selection: Selection, tellOfOther = tellInPassing) {
  logger.warn('The ride was not booked:', error);
  switch (refusalOf(error)) {
    case 'active-booking':
      return onActiveBookingExists(selection, tellOfOther);
    case 'cards-unknown':
      tellCardsUnknown();
      return false;
    case 'expired':
      renewExpiredFares(selection.searchId);
      return false;
    case 'dues':
      if (!(await promptForDues())) tellNotBooked(selection);
      return false;
    case 'refused':
      if (!selection.isBoost) renewFares(selection.searchId);
      tellNotBooked(selection);
      return false;
    case 'unsure':
      if (!isRideOpenOf(selection.searchId)) showSearch();
      return true;
  }
}

/** Sends the request and leads on from its answer. True when there is a ride to wait for, or may be one. */
async function book(selection: Selection, tellOfOther: TellOfOtherRide): Promise<boolean> {
  try {
    // A search that goes on keeps its pickup.
    const isRaised = isWaitingForDriver(store.getState().session.bottomSheetStage);
    if (!isRaised && (await isPickupGoneByNow())) {
      renewFares(selection.searchId);
      return false;
    }
    await goOnFrom(selection, await askForRide(selection));
    return true;
  } catch (error) {
    return goOnWithout(error, selection, tellOfOther);
  }
}

let running: Promise<boolean> | undefined;

async function confirmOnce(boost: Boost | undefined, tellOfOther: TellOfOtherRide): Promise<boolean> {
  const state = store.getState();
  const searchId = selectSearchId(state);
  const selection = selectWanted(state, boost);
  if (!selection) {
    // The trip has changed since its fares were looked up.
    endDriverSearch();
    gotoStage(BottomSheetStage.ChooseRide, 'fares_wanted');
    return false;
  }

  const isSearchedAgain = searchPhase(state) === 'over';
  if (
    isSearchedAgain &&
    (isFixedFare(selection.items[0]) || !areShownFaresValid() || !selectDoFaresFitTrip(state))
  ) {
    // A fixed fare can’t be booked twice, and others only for their own places.
    renewExpiredFares(searchId);
    return false;
  }

  dispatch(driverSearch.asked({ searchId }));
  notePendingBoost(searchId, boost, true);
  keepSearchStart(searchId, serverNow());
  // Otherwise what was asked for earlier would be taken for what is asked for here.
  changeRider.setAwaitedBookingId(null);
  changeRider.setConfirmedEstimateId(null);
  // Kept under a placeholder id, since the booking may exist only once a driver has accepted.
  const { specialAssistance } = selectRider(state);
  dispatch(
    bookingActions.setBookingSpecialAssistance({ id: PENDING_BOOKING_ID, payload: specialAssistance }),
  );
  try {
    return await book(selection, tellOfOther);
  } catch (error) {
    logger.warn('Nobody knows whether the rider has another ride:', error);
    showSearch();
    return true;
  } finally {
    dispatch(driverSearch.answered({ searchId }));
  }
}

/**
 * Books what the rider has chosen, or a boost of it, and tells whether there is a ride to wait for. Pressed
 * again while that is under way, it is the same booking.
 */
export function confirmRide(boost?: Boost, tellOfOther: TellOfOtherRide = tellInPassing): Promise<boolean> {
  running ??= confirmOnce(boost, tellOfOther).finally(() => {
    running = undefined;
  });
  return running;
}
