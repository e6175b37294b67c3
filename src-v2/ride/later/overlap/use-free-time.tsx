import { useState } from 'react';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { SHOW_RIDE_ASSIGNED_TIME_IN_MIN } from '@/config/shared-constants';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { checkOverlap } from './check-overlap';
import { OverLapBanner } from './OverLapBanner';

const FOLLOWED_AHEAD_MS = SHOW_RIDE_ASSIGNED_TIME_IN_MIN * 60_000;

/** Lets a time be taken unless the rider has a ride then, of which `notice` tells. */
export function useFreeTime() {
  const [overLapBookingTime, setOverLapBookingTime] = useState<string>();
  const { overlappingRideExistModalRef, dateTimePickerBottomSheetModalRef } = useRefsContext();

  const isFree = (from: Date, to: Date): boolean => {
    const state = store.getState();
    const { overLapping, overLappedBookingTime } = checkOverlap({
      rideStartTime: from.toISOString(),
      rideEndTime: to.toISOString(),
      activeBookingDetails: selectActiveBookingIds(state).flatMap(
        id => selectBookingDetailsWithId(state, id) ?? [],
      ),
      overlappingPollingTime: FOLLOWED_AHEAD_MS,
    });
    if (!overLapping || !overLappedBookingTime) return true;
    setOverLapBookingTime(overLappedBookingTime);
    dateTimePickerBottomSheetModalRef.current?.dismiss();
    overlappingRideExistModalRef.current?.present();
    return false;
  };
  return { isFree, notice: <OverLapBanner overLapBookingTime={overLapBookingTime} /> };
}
