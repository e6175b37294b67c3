import { useState } from 'react';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { type AppState, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isUpcomingBooking } from '@/booking/booking-kind';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { SHOW_RIDE_ASSIGNED_TIME_IN_MIN } from '@/config/shared-constants';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { selectSearch } from '../../search/record/search-selectors';
import { selectTimeAhead } from '../time/use-schedule-ride';
import { checkOverlap } from './check-overlap';
import { OverLapBanner } from './OverLapBanner';

const FOLLOWED_AHEAD_MS = SHOW_RIDE_ASSIGNED_TIME_IN_MIN * 60_000;

const bookedRides = (state: AppState) =>
  selectActiveBookingIds(state).flatMap(id => selectBookingDetailsWithId(state, id) ?? []);

/** How long the ride on screen takes, in milliseconds. */
function selectDuration(state: AppState): number {
  const { rentalDuration, fareProductType } = state.session;
  const seconds =
    fareProductType === 'RENTAL' ? rentalDuration : selectSearch(state).searchRequest?.routeInfo?.duration;
  return (seconds || 60) * 1000;
}

/** Lets a time be taken unless the rider has a ride then, of which `notice` tells. */
export function useFreeTime() {
  const [overLapBookingTime, setOverLapBookingTime] = useState<string>();
  const { overlappingRideExistModalRef, dateTimePickerBottomSheetModalRef } = useRefsContext();

  const isFreeOf = (rides: readonly BookingAPIEntity[], from: Date, to: Date, aheadMs: number): boolean => {
    const { overLapping, overLappedBookingTime } = checkOverlap({
      rideStartTime: from.toISOString(),
      rideEndTime: to.toISOString(),
      activeBookingDetails: rides,
      overlappingPollingTime: aheadMs,
    });
    if (!overLapping || !overLappedBookingTime) return true;
    setOverLapBookingTime(overLappedBookingTime);
    dateTimePickerBottomSheetModalRef.current?.dismiss();
    overlappingRideExistModalRef.current?.present();
    return false;
  };
  return {
    isFree: (from: Date, to: Date) => isFreeOf(bookedRides(store.getState()), from, to, FOLLOWED_AHEAD_MS),
    /** Whether the ride on screen can be had. One for now beside a ride that is under way is for the backend to decide. */
    isFreeForSearch() {
      const state = store.getState();
      const time = selectTimeAhead(state);
      const rides = bookedRides(state).filter(ride => time || isUpcomingBooking(ride));
      const from = time ? Date.parse(time) : serverNow();
      return isFreeOf(rides, new Date(from), new Date(from + selectDuration(state)), 0);
    },
    notice: <OverLapBanner overLapBookingTime={overLapBookingTime} />,
  };
}
