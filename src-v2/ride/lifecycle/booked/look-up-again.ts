import { navigate } from '@/app/routes/navigate';
import { forgetSearch } from '@/app/session/booking-flow-actions';
import { isSearchRunning } from '@/app/session/driver-search';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { isFarOff } from '@/booking/booking-kind';
import type { BookingRecord } from '@/booking/store/booking-record';
import { markNewSearch } from '@/places/search/start/newest-search';
import { tripOf } from '../../search/trip-again';

/**
 * Whether another ride for the same trip is a press away. The trip of a search that is on can't be changed.
 */
export const canLookUpAgain = (booking: BookingRecord) => !isSearchRunning() && !!tripOf(booking);

/**
 * Looks up fares for the trip of a booked ride: for its time, as long as that is far off, otherwise for now.
 */
export function lookUpAgain(booking: BookingRecord) {
  const trip = tripOf(booking);
  if (trip && !isSearchRunning()) {
    const time = booking.bookingDetails?.rideScheduledTime;
    const isOutOfTown = trip.fareProductType === 'INTERCITY';
    markNewSearch();
    forgetSearch();
    dispatch(sessionActions.tripPutBack(trip));
    // Where the fares of another trip are open already, nothing else would look for those of this one.
    dispatch(sessionActions.setRetrySearch(true));
    if (time && isFarOff(time)) dispatch(sessionActions.setPickupTime(time));
    // On the details of a trip out of town, the rider sees whether the way back is still as they want it.
    const stage = isOutOfTown ? BottomSheetStage.IntercitySearchDetails : BottomSheetStage.ChooseRide;
    gotoStage(stage, 'booked_ride_again');
  }
  navigate('homeTab_homeScreen');
}
