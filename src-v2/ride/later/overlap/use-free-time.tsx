import { useState } from 'react';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { quietly } from '@/app/async/quietly';
import { watchPress } from '@/app/async/watch-press';
import { store } from '@/app/store/store';
import { isUpcomingBooking, isWaitInVain } from '@/booking/booking-kind';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { lookAgain } from '../../lifecycle/booked/look-again';
import { selectBookingOnHome } from '../../lifecycle/deposit/deposit-slice';
import { learnRides } from '../../lifecycle/news/learn-rides';
import { lookForBooking, tellMayBeBooked } from '../booking/book-quote';
import { bookedTimeOf } from './check-overlap';
import { OverLapBanner } from './OverLapBanner';
import { ReplaceRideSheet } from './ReplaceRideSheet';
import {
  bookedRides,
  type RideWish,
  rideInTheWay,
  selectIsRentalForNow,
  selectWish,
  timeOfPickup,
} from './ride-in-the-way';

/** Gives the ride for which the rider has no time for another one, as the backend knows it now. */
async function findInTheWay(wish: RideWish): Promise<BookingAPIEntity | undefined> {
  if (!rideInTheWay(store.getState(), wish)) return undefined;
  // Behind one that has ended elsewhere may stand another one.
  await Promise.all(bookedRides(store.getState()).map(({ id }) => lookAgain(id)));
  return rideInTheWay(store.getState(), wish)?.ride;
}

interface Replacement {
  ride: BookingAPIEntity;
  settle(isReplaced: boolean): void;
}

/** Lets a ride be put together and booked unless the rider has another one then, of which `notice` tells. */
export function useFreeTime() {
  const [overLapBookingTime, setOverLapBookingTime] = useState<string>();
  const [replacement, setReplacement] = useState<Replacement>();
  const { overlappingRideExistModalRef, dateTimePickerBottomSheetModalRef } = useRefsContext();

  const tellOf = (time?: string) => {
    setOverLapBookingTime(time);
    dateTimePickerBottomSheetModalRef.current?.dismiss();
    overlappingRideExistModalRef.current?.present();
  };
  /** Whether the ride can be booked later on: one that nobody has taken can still give way to it then. */
  const isFree = async (wish: RideWish): Promise<boolean> => {
    const isStillMeant = watchPress();
    const ride = await findInTheWay(wish);
    if (!isStillMeant()) return false;
    if (!ride || isWaitInVain(ride)) return true;
    tellOf(bookedTimeOf(ride));
    return false;
  };
  const isFreeForSearch = async () => {
    const state = store.getState();
    return selectIsRentalForNow(state) || isFree(selectWish(state));
  };
  /** Asked right before booking. The rider may put the new ride in the place of one that nobody has taken. */
  const isFreeToBook = async (): Promise<boolean> => {
    const isStillMeant = watchPress();
    // One whose booking got no answer comes first: it may be what the rider wants, or be in the way.
    const isBooked = await quietly('No look for a booking:', lookForBooking);
    if (isBooked || !isStillMeant()) return false;
    if (isBooked === undefined && selectBookingOnHome(store.getState())) {
      // Nobody can tell yet what became of this very trip.
      tellMayBeBooked();
      return false;
    }
    const wish = selectWish(store.getState());
    if (!(await isFreeForSearch())) return false;
    const ride = rideInTheWay(store.getState(), wish)?.ride;
    if (!ride || !isWaitInVain(ride)) return true;
    const isReplaced = await new Promise<boolean>(settle => setReplacement({ ride, settle }));
    setReplacement(undefined);
    return isReplaced && isFreeToBook();
  };
  return {
    isFree,
    isFreeForSearch,
    isFreeToBook,
    /**
     * The backend has refused a ride because of one for later, which may have been booked on another phone.
     */
    async tellOfRideAhead() {
      await quietly('The ride in the way could not be fetched:', learnRides);
      const state = store.getState();
      const wanted = timeOfPickup(selectWish(state).pickup);
      const distance = (time: string) => Math.abs(Date.parse(time) - wanted);
      const times = bookedRides(state).flatMap(ride => (isUpcomingBooking(ride) && bookedTimeOf(ride)) || []);
      tellOf(times.sort((a, b) => distance(a) - distance(b))[0]);
    },
    notice: (
      <>
        <OverLapBanner overLapBookingTime={overLapBookingTime} />
        {replacement && <ReplaceRideSheet key={replacement.ride.id} {...replacement} />}
      </>
    ),
  };
}
