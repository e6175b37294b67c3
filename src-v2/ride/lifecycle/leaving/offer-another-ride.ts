import { changeRider } from '@/app/rider/change-rider';
import { selectRideSearch } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage, SearchWarningType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { isCancelledAtCost } from '@/booking/booking-kind';
import type { BookingRecord } from '@/booking/store/booking-record';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import {
  selectPricingItems,
  selectSearch,
  selectSelectedPricingItems,
} from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { doesSearchFit, tripOf } from '../../search/trip-again';
import { selectRideFollowers } from '../sharing/followers';
import { isOfBookedType } from './ride-ending';

/** Chooses the ride type that was booked last, for which drivers are asked. The search may hold another. */
export function chooseBookedType(searchId: string, booking: BookingRecord) {
  const state = store.getState();
  if (selectSelectedPricingItems(state, searchId).some(isOfBookedType(booking))) return;
  const booked = selectPricingItems(state, searchId).find(isOfBookedType(booking));
  if (booked) dispatch(searchActions.setSelectedPricingItems({ id: searchId, payload: [booked] }));
}

/** Leads home, where the trip is put back as it was last changed, so that another ride is one press away. */
export function offerAnotherRide(bookingId: string) {
  const state = store.getState();
  const booking = selectBookingWithId(state, bookingId);
  const { searchId, wishes } = selectRideSearch(state, bookingId) ?? {};
  const trip = tripOf(booking, wishes);
  const followers = selectRideFollowers(state, bookingId);
  resetIds(bookingId);
  if (trip) {
    const isFitting = !!searchId && doesSearchFit(selectSearch(state, searchId), trip);
    // Of a ride that was booked on another phone nobody knows here whether its pickup was chosen,
    // or just where the rider stood.
    const mayFollowRider = !wishes && !booking.bookingDetails?.isScheduled;
    dispatch(sessionActions.tripPutBack(mayFollowRider ? { ...trip, pickupFollowsRider: true } : trip));
    dispatch(sessionActions.setFollowersToKeep(followers));
    changeRider.setSearchId(isFitting ? searchId : null);
    if (isFitting) chooseBookedType(searchId, booking);
    const hasFee = !!booking.bookingDetails && isCancelledAtCost(booking.bookingDetails);
    const { CancellationFee, None } = SearchWarningType;
    dispatch(sessionActions.setSearchWarning(hasFee ? CancellationFee : None));
  }
  gotoStage(trip ? BottomSheetStage.SearchErrorStates : BottomSheetStage.Home, 'driver_cancelled');
  navigate('homeTab_homeScreen');
}
