import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isDriverOverdue } from '@/booking/booking-kind';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { selectSearch } from '../../search/record/search-selectors';
import { selectTimeAhead } from '../../search/time/use-schedule-ride';
import { selectIsAskedRide } from '../booking/asked-booking';
import { checkOverlap, timeTakenBy } from './check-overlap';

/** When a ride is to start. "now" is no time that can be chosen: it goes on with the clock. */
export type Pickup = Date | 'now';

export const timeOfPickup = (pickup: Pickup) => (pickup === 'now' ? serverNow() : pickup.getTime());

/** A ride that the rider wants: when it starts, and how long they are away with it. */
export interface RideWish {
  pickup: Pickup;
  awayMs: number;
}

/** The rider needs a moment to get from one ride into the next. */
const BETWEEN_RIDES_MS = 10 * 60_000;

/** Until its fares are there, nobody knows how long a ride in town takes. */
const UNKNOWN_SECONDS = 60;

/** The ride that is being put together. */
export function selectWish(state: AppState): RideWish {
  const { rentalDuration, rideDuration, fareProductType } = state.session;
  const time = selectTimeAhead(state);
  const ownSeconds = { RENTAL: rentalDuration, INTERCITY: rideDuration }[fareProductType ?? ''];
  const seconds = ownSeconds ?? selectSearch(state).searchRequest?.routeInfo?.duration;
  return { pickup: time ? new Date(time) : 'now', awayMs: (seconds || UNKNOWN_SECONDS) * 1000 };
}

/** Whether a rental for now can be had beside another ride is for the backend to say. */
export const selectIsRentalForNow = (state: AppState) =>
  state.session.fareProductType === 'RENTAL' && !selectTimeAhead(state);

export const bookedRides = (state: AppState) =>
  selectActiveBookingIds(state).flatMap(id => selectBookingDetailsWithId(state, id) ?? []);

/**
 * The ride for which the rider has no time for another one, and from when on they have; nothing if they are
 * free. One that nobody has taken can give way, so it is named only where no other ride is in the way.
 */
export function rideInTheWay(state: AppState, { pickup, awayMs }: RideWish) {
  // One of them may be the very ride that was asked for here.
  let rides = bookedRides(state).filter(ride => !selectIsAskedRide(state, ride));
  const metFrom = (start: number): BookingAPIEntity | undefined => {
    const met = rides.filter(
      ride =>
        checkOverlap({
          rideStartTime: new Date(start).toISOString(),
          rideEndTime: new Date(start + awayMs).toISOString(),
          activeBookingDetails: [ride],
          overlappingPollingTime: BETWEEN_RIDES_MS,
        }).overLapping,
    );
    return met.find(ride => !isDriverOverdue(ride)) ?? met[0];
  };
  const ride = metFrom(timeOfPickup(pickup));
  if (!ride) return undefined;
  let freeFrom = 0;
  // Another one may begin right after it.
  for (let met: typeof ride | undefined = ride; met; met = metFrom(freeFrom)) {
    const last = met;
    freeFrom = Math.max(freeFrom, timeTakenBy(last)?.until ?? 0);
    rides = rides.filter(other => other !== last);
  }
  return { ride, freeFrom: new Date(freeFrom) };
}
