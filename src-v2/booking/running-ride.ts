import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectActiveBookingIds, selectBookingId } from '@/app/rider/user-selectors';
import { navigationRef } from '@/app/routes/navigation-ref';
import { type AppState, store } from '@/app/store/store';
import { isUpcomingBooking } from './booking-kind';
import { selectBookingDetailsWithId } from './store/booking-selectors';

/** A booking with a status that only newer apps know has none here. Then its rides tell. */
const isOn = ({ status, rideList }: BookingAPIEntity) =>
  status
    ? status === 'TRIP_ASSIGNED' || status === 'CONFIRMED'
    : rideList.some(ride => ride.status === 'NEW' || ride.status === 'INPROGRESS');

/** The booking has a driver, or a code with which the rider boards any car of the zone, and is not over yet. */
const isRunning = (booking?: BookingAPIEntity) => !!booking && isOn(booking) && !isUpcomingBooking(booking);

/** All rides that are under way, the one in front first. */
export function runningBookingIdsOf(state: AppState): string[] {
  const front = selectBookingId(state);
  const running = selectActiveBookingIds(state).filter(id =>
    isRunning(selectBookingDetailsWithId(state, id)),
  );
  return front && running.includes(front) ? [front, ...running.filter(id => id !== front)] : running;
}

/** The first of `wantedIds` that is still active; without one, the ride under way. */
export function selectRunningBookingId(state: AppState, ...wantedIds: (string | null | undefined)[]) {
  const active = selectActiveBookingIds(state);
  return wantedIds.find(id => id && active.includes(id)) ?? runningBookingIdsOf(state)[0];
}

/** Whether the rider is looking at this ride. The trips tab may also show a journey. */
export function isRideOnScreen(bookingId: string): boolean {
  const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
  const showsJourney = !!route?.params && 'showsJourney' in route.params && !!route.params.showsJourney;
  return (
    route?.name === 'liveTab_homeScreen' && !showsJourney && selectBookingId(store.getState()) === bookingId
  );
}
