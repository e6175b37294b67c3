import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { FlowStatus } from '@/api/entities/rides/flow-status';
import { quietly } from '@/app/async/quietly';
import { isWaiting } from '@/app/http/connection/pending-requests';
import { logOut } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import {
  selectActiveBookingIds,
  selectAwaitedBookingId,
  selectRideSearch,
  selectSearchId,
} from '@/app/rider/user-selectors';
import { watchRider } from '@/app/rider/watch-rider';
import { navigate } from '@/app/routes/navigate';
import { forgetSearch } from '@/app/session/booking-flow-actions';
import { isSearchRunning } from '@/app/session/driver-search';
import { sessionActions } from '@/app/session/session-slice';
import { onAction } from '@/app/store/device-writes';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isBookingOver, isRideOtpForBooking, isUpcomingBooking } from '@/booking/booking-kind';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { liveActivity } from '@/booking/live-activity';
import { isSoon, selectRidesUnderWay, stageOf } from '@/booking/rides';
import { selectBookingDetailsWithId, selectBookingWithId } from '@/booking/store/booking-selectors';
import { setBookingAndRideDetails } from '@/booking/store/set-booking-and-ride-details';
import { showToast } from '@/design/toast/show-toast';
import { defineTexts } from '@/i18n/define-texts';
import { isFrontTaken, isWhereRidesArePutTogether, leadRider } from '../../lead-rider';
import { TripMode } from '../../search/pricing/pricing-item';
import { selectSearch } from '../../search/record/search-selectors';
import { doesSearchFit, tripOf } from '../../search/trip-again';
import { lookAgain } from '../booked/look-again';
import { depositTexts } from '../deposit/deposit-texts';
import { followPaying, isDepositPutOff, openDeposit } from '../deposit/pay-deposit';
import { endSearch, leaveCalledOff } from '../driver-search/end-search';
import { hasUnheardCancellation } from '../driver-search/lost-bookings';
import { offerLostBoost } from '../driver-search/pending-boost';
import { searchPhase, selectIsUnheard, selectMayBeFound } from '../driver-search/phase';
import { BUFFER_TIME_MS, isTimeUp } from '../driver-search/search-progress';
import { searchStartOf } from '../driver-search/search-start';
import { chooseBookedType } from '../leaving/offer-another-ride';
import { learnRides } from '../news/learn-rides';
import { askUntilItHolds } from '../news/question';
import { isSearchedRide } from '../news/ride-meant';
import { openFoundRide, openRide } from '../open-ride';
import { openScheduledRide } from '../open-scheduled-ride';
import { SURELY_ARRIVED_MS } from '../outcome/request-times';
import { resumeSearch } from '../resume-search';
import { learnJourneys } from './learn-journeys';
import { isTooOldToRate } from './rating-due';

const texts = defineTexts({
  DepositIsDue: 'Another ride of yours waits for its deposit.',
});

function keep(booking: BookingAPIEntity) {
  setBookingAndRideDetails(booking);
  changeRider.addActiveBookingIds(booking.id);
}

const hasRideUnderWay = (state: AppState) => selectRidesUnderWay(state).length > 0;

/** The rider isn't looking for a driver, and has nothing in front that a ride would have to wait for. */
const isIdle = (state: AppState) =>
  !selectMayBeFound(state) && isWhereRidesArePutTogether() && !isFrontTaken();

/** The same, and without a ride. */
const isFree = (state: AppState) => isIdle(state) && !hasRideUnderWay(state);

/**
 * Stores the rides, which home shows, and opens the one whose driver was looked for here. A rider who is free
 * is brought to the nearest ride that is under way.
 */
function resumeBookings(bookings: readonly BookingAPIEntity[]) {
  const state = store.getState();
  const underWay = bookings.filter(booking => !isUpcomingBooking(booking));
  const found = selectMayBeFound(state) ? underWay.find(isSearchedRide) : undefined;
  const isFreeNow = isFree(state);
  for (const booking of bookings) keep(booking);
  const [nearest] = selectRidesUnderWay(store.getState());
  if (found) openFoundRide(found.id, 'flow_status');
  else if (isFreeNow && nearest) openRide(nearest);
  return underWay.length > 0;
}

/**
 * Brings a rider who is free to a ride that is under way, though the status names something else, and tells
 * whether there is one. A ride for later may have got its driver while the app was closed.
 */
export async function showRideFirst(rides: Promise<unknown>): Promise<boolean> {
  const state = store.getState();
  const soon = selectActiveBookingIds(state).filter(id => isSoon(selectBookingDetailsWithId(state, id)));
  await Promise.all([rides, ...soon.map(lookAgain)]);
  const now = store.getState();
  const [running] = selectRidesUnderWay(now);
  // On a bad line the answers take a while, in which the rider may have turned to something else.
  if (running && !hasRideUnderWay(state) && isIdle(now)) openRide(running);
  return !!running;
}

/** A ride goes before the deposit for another one, to which home's card leads. */
async function askForDeposit(bookingId: string, rides: Promise<unknown>) {
  const isSameRider = watchRider();
  const isRideFirst = await showRideFirst(rides);
  if (!isSameRider() || isDepositPutOff(bookingId)) return;
  if (!isRideFirst) return openDeposit({ bookingId, requiredAmount: null, isBookedBefore: true });
  if (await followPaying(bookingId)) return;
  showToast(texts.DepositIsDue, {
    tone: 'info',
    durationMs: 10_000,
    action: {
      textKey: depositTexts.SeeDeposit,
      onPress: () => openScheduledRide(bookingId),
      opensScreen: true,
    },
  });
}

async function resumeWaitingBooking(bookingId: string, isAside: boolean) {
  const booking = await askUntilItHolds(() =>
    dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId)).unwrap(),
  );
  // The rider may have called the drivers off meanwhile.
  if (isBookingOver(booking.status)) return;
  const hasStartCode = isRideOtpForBooking(booking.tripCategory);
  // `learnRides` has stored it, and no driver is asked.
  if (hasStartCode && isAside) return;
  liveActivity.leaveSearchToApp();
  const state = store.getState();
  const trip = tripOf(selectBookingWithId(state, bookingId));
  const isOfSearch =
    !!selectSearchId(state) && (selectMayBeFound(state) || !trip || doesSearchFit(selectSearch(state), trip));
  // Who has signed in anew lacks the search, and may have begun the next one already.
  if (!isOfSearch) {
    forgetSearch();
    if (trip) dispatch(sessionActions.tripPutBack(trip));
  }
  if (hasStartCode)
    return selectMayBeFound(store.getState()) ? openFoundRide(bookingId, 'flow_status') : openRide(bookingId);
  // The rider may have chosen another one since: no answer had told them that this one is booked.
  const searchId = selectSearchId(store.getState());
  if (searchId) chooseBookedType(searchId, selectBookingWithId(state, bookingId));
  return resumeSearch({ bookingId, source: 'waitDriverAssign', isAside });
}

/**
 * Shows the search for which the backend asks drivers, if there is one. With `mayStay`, a rider who has
 * something else in front isn't led to it.
 */
async function resumeAsking(flow: FlowStatus, { mayStay = false } = {}) {
  const isAside = mayStay && !isFree(store.getState());
  if (flow.status === 'WAITING_FOR_DRIVER_ASSIGNMENT') return resumeWaitingBooking(flow.bookingId, isAside);
  if (flow.status !== 'WAITING_FOR_DRIVER_OFFERS') return;
  const { searchRequestId: searchId, estimateId, otherSelectedEstimates = [] } = flow;
  const state = store.getState();
  // The ride that came of it has lost its driver. `followRide` sees so in a moment, and
  // leads to the search for the next.
  if (selectRidesUnderWay(state).some(id => selectRideSearch(state, id)?.searchId === searchId)) return;
  const estimateIds = [estimateId, ...otherSelectedEstimates];
  // Its time is up, and its drivers couldn't be called off. The rider has seen
  // it, and may be elsewhere by now.
  const isKnown = selectMayBeFound(state) && selectSearchId(state) === searchId;
  await resumeSearch({ searchId, estimateIds, source: 'waitDriverOffers', isAside: isAside || isKnown });
}

let ratedBookingId: string | undefined;
onAction(logOut, () => {
  ratedBookingId = undefined;
});

/**
 * Asks for the rating of the last ride once, soon after it, and not while another one is being booked. One
 * that comes or is on goes first: then the stars wait for a later start of the app.
 */
async function askForRating(booking: BookingAPIEntity, rides: Promise<unknown>) {
  if (
    stageOf(booking) === 'rated' ||
    isTooOldToRate(booking) ||
    ratedBookingId === booking.id ||
    isWaiting('rateRide')
  )
    return;
  ratedBookingId = booking.id;
  const isSameRider = watchRider();
  const isRideFirst = await showRideFirst(rides);
  if (!isSameRider()) return;
  if (isRideFirst) {
    ratedBookingId = undefined;
    return;
  }
  keep(booking);
  const bookingId = booking.id;
  leadRider('ratingDue', { bookingId, to: () => navigate('reviewAndFeedback', { bookingId }) });
}

function askAgain() {
  if (isSearchRunning()) dispatch(sessionActions.setRecallFlowStatus(true));
}

/** When drivers were asked for the search on this phone, if the backend is to go on asking them. */
function lookingSince() {
  const state = store.getState();
  if (searchPhase(state) !== 'looking') return undefined;
  return searchStartOf(selectSearchId(state)) ?? 0;
}

/**
 * Ends the search on this phone when the backend asks no drivers for it. Too
 * early to tell, it asks once more.
 */
async function endIdleSearch() {
  // What became of a request without an answer, the search itself finds out.
  if (selectIsUnheard(store.getState())) return;
  offerLostBoost();
  const startedAt = lookingSince();
  if (startedAt === undefined) return;
  const rest = startedAt + SURELY_ARRIVED_MS - serverNow();
  if (rest > 0) return void setTimeout(askAgain, rest);
  // `watchSearch` tells the rider of it.
  if (await hasUnheardCancellation().catch(() => false)) return;
  if (lookingSince() !== startedAt) return;
  // A boost has called the drivers off, and no answer said so. Its rider still wants a
  // ride, and has that boost at hand.
  if (selectSearch(store.getState()).pendingBoost) endSearch({ type: 'expired' }, TripMode.DynamicOffer);
  else leaveCalledOff('flowStatusIdle');
}

/**
 * Ends a search that was called off while the rider was away: the results of an estimate don't tell that.
 * `watchSearch` sees what became of a booking, and that nobody has come in time.
 */
function endGoneSearch() {
  const state = store.getState();
  if (selectAwaitedBookingId(state) || isTimeUp(selectSearchId(state), serverNow() + BUFFER_TIME_MS)) return;
  void endIdleSearch();
}

/**
 * Brings the search on this phone into line with what the backend says, while the rider stays where they are.
 */
export async function updateSearch(flow: FlowStatus) {
  // A driver may have come after the search had ended here, and nobody looks any more.
  if (flow.status === 'ACTIVE_BOOKINGS' && selectMayBeFound(store.getState()))
    resumeBookings(flow.list ?? []);
  else if (!isSearchRunning()) await resumeAsking(flow, { mayStay: true });
  // Any other status may hide a search that goes on.
  else if (flow.status === 'IDLE') endGoneSearch();
}

/** Brings the rider back to what the backend says is under way. */
export async function resumeFlowStatus(flow: FlowStatus): Promise<void> {
  if (flow.status === 'ACTIVE_BOOKINGS') {
    const hasRide = resumeBookings(flow.list ?? []);
    const journeys = quietly('No journeys:', () => learnJourneys(flow, { mayOpen: !hasRide }));
    // The splash stays until a journey is open, and doesn't keep the rider from their ride.
    if (!hasRide) await journeys;
    return;
  }
  // The status names one thing. The rider may have rides and a journey besides.
  const rides = quietly('No look for other rides:', learnRides);
  void quietly('No journeys:', () => learnJourneys(flow, { mayOpen: flow.status === 'ACTIVE_JOURNEYS' }));
  switch (flow.status) {
    case 'IDLE':
      return void endIdleSearch();
    case 'FEEDBACK_PENDING':
      return askForRating(flow.info, rides);
    case 'WAITING_FOR_DRIVER_ASSIGNMENT':
    case 'WAITING_FOR_DRIVER_OFFERS':
      return resumeAsking(flow);
    case 'WAITING_FOR_BOOKING_FEE_PAYMENT':
      return askForDeposit(flow.bookingId, rides);
  }
}
