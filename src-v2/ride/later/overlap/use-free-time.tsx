import { useState } from 'react';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { quietly } from '@/app/async/quietly';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { type AppState, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isUpcomingBooking } from '@/booking/booking-kind';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { SHOW_RIDE_ASSIGNED_TIME_IN_MIN } from '@/config/shared-constants';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { learnRides } from '../../follower/learn-rides';
import { selectSearch } from '../../search/record/search-selectors';
import { selectTimeAhead } from '../time/use-schedule-ride';
import { checkOverlap, startOf } from './check-overlap';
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

  const tellOf = (time?: string) => {
    setOverLapBookingTime(time);
    dateTimePickerBottomSheetModalRef.current?.dismiss();
    overlappingRideExistModalRef.current?.present();
  };
  const isFreeOf = (rides: readonly BookingAPIEntity[], from: Date, to: Date, aheadMs: number): boolean => {
    const { overLapping, overLappedBookingTime } = checkOverlap({
      rideStartTime: from.toISOString(),
      rideEndTime: to.toISOString(),
      activeBookingDetails: rides,
      overlappingPollingTime: aheadMs,
    });
    if (!overLapping || !overLappedBookingTime) return true;
    tellOf(overLappedBookingTime);
    return false;
  };
  return {
    isFree: (from: Date, to: Date) => isFreeOf(bookedRides(store.getState()), from, to, FOLLOWED_AHEAD_MS),
    /**
     * Whether the ride on screen meets no booked ride. A ride for now is compared only with those ahead:
     * whether it can be had beside a ride that is under way is left to the backend.
     */
    isFreeForSearch() {
      const state = store.getState();
      const time = selectTimeAhead(state);
      const rides = bookedRides(state).filter(ride => time || isUpcomingBooking(ride));
      const from = time ? Date.parse(time) : serverNow();
      return isFreeOf(rides, new Date(from), new Date(from + selectDuration(state)), 0);
    },
    /** The backend has refused a ride because of one for later, which may have been booked on another phone. */
    async tellOfRideAhead() {
      await quietly('The ride in the way could not be fetched:', learnRides);
      const state = store.getState();
      const wanted = Date.parse(selectTimeAhead(state) ?? '') || serverNow();
      const distance = (time: string) => Math.abs(Date.parse(time) - wanted);
      const times = bookedRides(state).flatMap(ride => (isUpcomingBooking(ride) && startOf(ride)) || []);
      tellOf(times.sort((a, b) => distance(a) - distance(b))[0]);
    },
    notice: <OverLapBanner overLapBookingTime={overLapBookingTime} />,
  };
}
