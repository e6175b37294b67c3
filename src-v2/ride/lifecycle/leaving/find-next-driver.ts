import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { FlowStatus } from '@/api/entities/rides/flow-status';
import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { untilHeard } from '@/app/http/connection/until-heard';
import { selectActiveBookingIds, selectRideSearch } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { isSearchRunning } from '@/app/session/driver-search';
import { sessionActions } from '@/app/session/session-slice';
import { whenInUse } from '@/app/session/when-in-use';
import { dispatch, store } from '@/app/store/store';
import { firstLiveRide, isUpcomingBooking } from '@/booking/booking-kind';
import { stageOf } from '@/booking/rides';
import type { BookingRecord } from '@/booking/store/booking-record';
import {
  selectBookingDetailsWithId,
  selectBookingWithId,
  selectSentAway,
} from '@/booking/store/booking-selectors';
import { forgetBooking } from '@/booking/store/booking-slice';
import { setBookingAndRideDetails } from '@/booking/store/set-booking-and-ride-details';
import { isFrontTaken, leadRider } from '../../lead-rider';
import { isFixedFare } from '../../search/pricing/pricing-item';
import { selectPricingItems, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { tripOf } from '../../search/trip-again';
import { askFlowStatusBriefly } from '../flow-status/check-flow-status';
import { resumeFlowStatus } from '../flow-status/resume-flow-status';
import { learnUnderWay } from '../news/learn-under-way';
import { tellNextDriver, tellRideNews } from '../news/ride-news';
import { goOverTo } from '../reallocation/swap-to-booking';
import { resumeSearch, tellNotCancelled, tellSearchGoesOn } from '../resume-search';
import { selectRideFollowers } from '../sharing/followers';
import { endingOf, isOfBookedType, whatFollowsLostDriver } from './ride-ending';

/**
 * Gives up a ride for which drivers are asked again, and puts its trip back, which is what they are asked
 * for. Its followers wait for the next one.
 */
function makeRoomForSearch(bookingId: string) {
  const state = store.getState();
  const booking = selectBookingWithId(state, bookingId);
  const { searchId, wishes } = selectRideSearch(state, bookingId) ?? {};
  const [item] = searchId ? selectSelectedPricingItems(state, searchId) : [];
  const trip = tripOf(booking, wishes);
  const followers = selectRideFollowers(state, bookingId);
  resetIds(bookingId);
  const isStillOpen = !!booking.bookingDetails && stageOf(booking.bookingDetails) === 'searched';
  // The next driver may take over this booking at a fixed fare, or while it is open. Otherwise
  // it is kept as one that is over.
  const mayBeTakenOver = (!!item && isFixedFare(item)) || isStillOpen;
  if (!item || mayBeTakenOver) dispatch(forgetBooking({ id: bookingId }));
  if (trip) dispatch(sessionActions.tripPutBack(trip));
  dispatch(sessionActions.setFollowersToKeep(followers));
  return { mayBeTakenOver };
}

/**
 * Puts the estimate for which drivers are asked in the place of the search's option of that type, so that it
 * is shown and can be called off. After a change of the ride type only the backend knows it.
 */
function takeAskedEstimate(searchId: string, booking: BookingRecord, estimateId: string) {
  const options = selectPricingItems(store.getState(), searchId);
  const known = options.find(isOfBookedType(booking));
  if (known && !options.some(({ id }) => id === estimateId)) {
    const payload = options.map(option => (option === known ? { ...known, id: estimateId } : option));
    dispatch(searchActions.setPricingItems({ id: searchId, payload }));
  }
}

/**
 * Shows the search for the next driver: the last one, which this phone knows, or another one
 * that the backend has `told` of.
 */
export async function searchOn(bookingId: string, told?: FlowStatus) {
  const state = store.getState();
  const { searchId, estimateId } = selectRideSearch(state, bookingId) ?? {};
  const sentAway = selectSentAway(state, bookingId);
  const isWished = state.session.findAnotherDriver || !!sentAway;
  const isSameSearch =
    !!searchId && told?.status === 'WAITING_FOR_DRIVER_OFFERS' && told.searchRequestId === searchId;
  const askedId = isSameSearch ? told.estimateId : estimateId;
  if (isSameSearch) takeAskedEstimate(searchId, selectBookingWithId(state, bookingId), told.estimateId);
  const { mayBeTakenOver } = makeRoomForSearch(bookingId);
  if (told && !isSameSearch) await resumeFlowStatus(told);
  else
    await resumeSearch({
      source: 'ride_reallocated',
      searchId,
      bookingId: mayBeTakenOver ? bookingId : undefined,
      estimateIds: askedId ? [askedId] : undefined,
      isAskedAnew: true,
    });
  if (!isSearchRunning()) return;
  // While a cancellation waits for its answer, that one tells.
  if (sentAway?.cancellation === 'failed') tellNotCancelled();
  else if (!sentAway?.cancellation) tellSearchGoesOn(isWished);
}

/** The next driver is there already: the ride goes on with them. */
function goOnWith(next: BookingAPIEntity, bookingId: string, isAside: boolean) {
  setBookingAndRideDetails(next);
  if (next.id !== bookingId) goOverTo(next.id, bookingId);
  const isAhead = isUpcomingBooking(next);
  // A ride for later may still lack one. It waits at home.
  if (isAhead && !firstLiveRide(next)) return tellRideNews('lost', next);
  const to = () => navigate('taxiRideTracking', { bookingId: next.id });
  if (!isAside && !isAhead) leadRider('driverFound', { bookingId: next.id, to });
  tellNextDriver(next.id);
}

/** What has just changed may show some seconds later. */
const SHOWS_AFTER_MS = 3000;

/**
 * Asks until there is an answer, since the phone may be in a basement. Nothing
 * once the rider has left the ride.
 */
async function askWhatIsUnderWay(bookingId: string, tellSilence: () => void) {
  const isWanted = () => selectActiveBookingIds(store.getState()).includes(bookingId);
  const ask = async () => {
    await whenInUse();
    const flow = await quietly('What follows for a ride is not known yet:', askFlowStatusBriefly);
    if (!flow) tellSilence();
    return flow;
  };
  const flow = await untilHeard(ask, isWanted);
  return isWanted() ? flow : undefined;
}

/**
 * Asks the backend what follows for a ride that its driver has given back, and goes on so. The ride isn't
 * given up before, since only by it a journey finds its leg. False when nobody else is asked.
 */
export async function goOnAsTold(bookingId: string): Promise<boolean> {
  const isAside = () => endingOf(store.getState(), bookingId, 'reallocated') === 'givenBackAside';
  const state = store.getState();
  const lost = selectBookingDetailsWithId(state, bookingId);
  let isTold = false;
  const tellLost = () => {
    if (lost && !isTold) tellRideNews('lost', lost);
    isTold = true;
  };
  // The next driver's ride may be known by now, as when the phone lay in a
  // pocket. It wasn't searched for here.
  const otherIds = selectActiveBookingIds(state).filter(
    id => id !== bookingId && !!selectRideSearch(state, id),
  );
  if (isAside()) tellLost();
  else if (!isFrontTaken()) navigate('homeTab_homeScreen');

  const ask = async () => {
    const flow = await askWhatIsUnderWay(bookingId, tellLost);
    return flow && { flow, follows: whatFollowsLostDriver(flow, lost, otherIds) };
  };
  let heard = await ask();
  if (heard?.follows === 'nobodyAsked') {
    await wait(SHOWS_AFTER_MS);
    heard = await ask();
  }
  if (!heard) return true;
  const { flow, follows } = heard;
  if (follows === 'nobodyAsked') return false;
  if (typeof follows === 'object') goOnWith(follows.next, bookingId, isAside());
  else if (follows === 'driversAsked' && !isAside()) await searchOn(bookingId, flow);
  else {
    tellLost();
    resetIds(bookingId);
    void learnUnderWay();
  }
  return true;
}
