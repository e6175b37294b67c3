import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { FlowStatus } from '@/api/entities/rides/flow-status';
import { quietly } from '@/app/async/quietly';
import { changeRider } from '@/app/rider/change-rider';
import { selectRideSearch } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { isSearchRunning } from '@/app/session/driver-search';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage, SearchWarningType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { isCancelledAtCost, isUpcomingBooking } from '@/booking/booking-kind';
import { isLongCalledOff, stageOf } from '@/booking/rides';
import type { BookingRecord } from '@/booking/store/booking-record';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { forgetBooking } from '@/booking/store/booking-slice';
import { tellFailure } from '@/design/toast/tell-failure';
import { isFrontTaken } from '../../lead-rider';
import { isFixedFare, type PricingItem } from '../../search/pricing/pricing-item';
import {
  selectPricingItems,
  selectSearch,
  selectSelectedPricingItems,
} from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { doesSearchFit, tripOf } from '../../search/trip-again';
import { searchEndTexts } from '../driver-search/end-search';
import { askFlowStatusBriefly, isNothingUnderWay } from '../flow-status/check-flow-status';
import { resumeFlowStatus } from '../flow-status/resume-flow-status';
import { tellRideNews } from '../news/ride-news';
import { resumeSearch, tellSearchGoesOn } from '../resume-search';
import { keepFollowers, selectRideFollowers } from '../sharing/followers';

// How the search goes on for a ride that has lost its driver.

export const tellDriverCancelled = (booking?: BookingAPIEntity) =>
  tellFailure(
    booking && isCancelledAtCost(booking) ? searchEndTexts.YourDriverCancelledForFee : 'YourDriverCancelled',
    5000,
  );

const isOfType =
  ({ bookingDetails }: BookingRecord) =>
  ({ serviceTierType: tier }: PricingItem) =>
    !!tier && tier === bookingDetails?.vehicleServiceTierType;

/** Chooses the ride type that was booked last, for which drivers are asked. The search may hold another. */
function chooseBookedType(searchId: string, booking: BookingRecord) {
  const state = store.getState();
  if (selectSelectedPricingItems(state, searchId).some(isOfType(booking))) return;
  const booked = selectPricingItems(state, searchId).find(isOfType(booking));
  if (booked) dispatch(searchActions.setSelectedPricingItems({ id: searchId, payload: [booked] }));
}

/** Puts the trip back as it was last changed, so that another ride is one press away. */
export function offerAnotherRide(bookingId: string) {
  const state = store.getState();
  const booking = selectBookingWithId(state, bookingId);
  const { searchId, wishes } = selectRideSearch(state, bookingId) ?? {};
  const trip = tripOf(booking, wishes);
  const followers = selectRideFollowers(state, bookingId);
  resetIds(bookingId);
  if (trip) {
    const isFitting = !!searchId && doesSearchFit(selectSearch(state, searchId), trip);
    dispatch(sessionActions.tripPutBack(trip));
    dispatch(sessionActions.setFollowersToKeep(followers));
    changeRider.setSearchId(isFitting ? searchId : null);
    if (isFitting) chooseBookedType(searchId, booking);
    const hasFee = !!booking.bookingDetails && isCancelledAtCost(booking.bookingDetails);
    const { CancellationFee, None } = SearchWarningType;
    dispatch(sessionActions.setSearchWarning(hasFee ? CancellationFee : None));
  } else {
    tellDriverCancelled(booking.bookingDetails);
  }
  gotoStage(trip ? BottomSheetStage.SearchErrorStates : BottomSheetStage.Home, 'driver_cancelled');
  navigate('homeTab_homeScreen');
}

/** The booking of the next driver, if one has taken the ride already. */
const findNextBooking = (flow: FlowStatus, lostBookingId: string) =>
  flow.status === 'ACTIVE_BOOKINGS'
    ? flow.list?.find(booking => booking.id !== lostBookingId && !isUpcomingBooking(booking))
    : undefined;

/** Goes on as the backend says. Where it still looks for a driver, the followers wait until there is one. */
async function goOnAs(flow: FlowStatus, lostBookingId: string) {
  const { followersToKeep } = store.getState().session;
  await resumeFlowStatus(flow);
  const next = findNextBooking(flow, lostBookingId);
  if (next) keepFollowers(followersToKeep, next.id);
}

/** Asks the backend how the search goes on for a ride that wasn't searched for on this phone, or was for later. */
async function findSearch(lostBookingId: string) {
  if (!isFrontTaken()) navigate('homeTab_homeScreen');
  try {
    const status = await askFlowStatusBriefly();
    await goOnAs(status, lostBookingId);
    if (isSearchRunning()) tellSearchGoesOn();
    else if (!findNextBooking(status, lostBookingId)) tellFailure('YourDriverCancelled', 5000);
  } catch {
    // The flow status is asked for again as soon as there is a connection.
    dispatch(sessionActions.setRecallFlowStatus(true));
  }
}

/**
 * Puts the estimate for which drivers are asked in the place of the search's option of that type, so that it is shown
 * and can be called off. After a change of the ride type only the backend knows it.
 */
function takeAskedEstimate(searchId: string, booking: BookingRecord, estimateId: string) {
  const options = selectPricingItems(store.getState(), searchId);
  const known = options.find(isOfType(booking));
  if (known && !options.some(({ id }) => id === estimateId)) {
    const payload = options.map(option => (option === known ? { ...known, id: estimateId } : option));
    dispatch(searchActions.setPricingItems({ id: searchId, payload }));
  }
}

/** The ride lost its driver hours ago, behind a locked phone. By now the next one has come, or nobody will. */
async function learnWhatCameOf(booking: BookingAPIEntity) {
  if (!isFrontTaken()) navigate('homeTab_homeScreen');
  const flow = await quietly('What came of a ride is unknown:', askFlowStatusBriefly);
  if (!flow) return void dispatch(sessionActions.setRecallFlowStatus(true));
  if (isNothingUnderWay(flow)) tellRideNews('cancelled', booking);
  await resumeFlowStatus(flow);
}

/** The ride has lost its driver, and the search for one goes on. */
export async function findNextDriver(bookingId: string) {
  const state = store.getState();
  const search = selectRideSearch(state, bookingId);
  const booking = selectBookingWithId(state, bookingId);
  const trip = tripOf(booking, search?.wishes);
  const followers = selectRideFollowers(state, bookingId);
  resetIds(bookingId);
  const { bookingDetails } = booking;
  if (bookingDetails && isLongCalledOff(bookingDetails)) return learnWhatCameOf(bookingDetails);
  const items = search?.searchId ? selectSelectedPricingItems(state, search.searchId) : [];
  const [item] = items;
  const isFixed = !!item && isFixedFare(item);
  const isStillOpen = !!booking.bookingDetails && stageOf(booking.bookingDetails) === 'searched';
  // The next driver may take over this booking at a fixed fare, or while it is open. Otherwise it is kept as one that is over.
  const mayBeTakenOver = isFixed || isStillOpen;
  if (!item || mayBeTakenOver) dispatch(forgetBooking({ id: bookingId }));
  if (trip) dispatch(sessionActions.tripPutBack(trip));
  dispatch(sessionActions.setFollowersToKeep(followers));
  if (!search?.searchId) return void findSearch(bookingId);
  const isTypeChanged =
    !!item?.serviceTierType && !isFixed && !!booking.bookingDetails && !items.some(isOfType(booking));
  if (isTypeChanged && !isFrontTaken()) navigate('homeTab_homeScreen');
  const flow = isTypeChanged
    ? await quietly('No look for the next driver’s estimate:', askFlowStatusBriefly)
    : undefined;
  if (flow && (flow.status === 'WAITING_FOR_DRIVER_ASSIGNMENT' || findNextBooking(flow, bookingId)))
    return goOnAs(flow, bookingId);
  const asked = flow?.status === 'WAITING_FOR_DRIVER_OFFERS' ? flow.estimateId : undefined;
  if (asked) takeAskedEstimate(search.searchId, booking, asked);
  const estimateId = asked ?? search.estimateId;
  await resumeSearch({
    source: 'ride_reallocated',
    searchId: search.searchId,
    bookingId: mayBeTakenOver ? bookingId : undefined,
    estimateIds: estimateId ? [estimateId] : undefined,
    isAskedAnew: true,
  });
}
