import { store } from '@/app/store/store';
import { isOwnRide } from '@/booking/who-rides';
import { selectSos } from '@/safety/sos/sos-slice';
import { callFaults } from '../call-faults';
import { mockClock } from '../mock-clock';
import { networkSwitch, wasJustOffline } from '../network/network-switch';
import { mockBookings, statusesOf } from '../ride/mock-bookings';
import type { MockBooking } from '../ride/mock-trip';
import { storedRecord } from '../stored-record';

const noted = storedRecord<{ rideIds: string[] }>('ridesOfSos', { rideIds: [] });

/**
 * The rides that an SOS may name: those that the rider had when they raised their last one, which
 * comes later than that. None if there was no connection then or a moment before: the phone couldn't
 * know which ones were still on.
 */
export const ridesOfSos = () => noted.get().rideIds;

const JUST_LEFT_MS = 15 * 60_000;
/** A phone needs so long to hear of a ride that was booked on another one: longer while calls fail. */
const unheardMs = () => (callFaults.each() ? 40_000 : 10_000);

/** The ride has just ended, or the rider sat in it when another driver took over. */
const isJustLeft = ({ state: { phaseTimes }, replaced }: MockBooking) =>
  replaced
    ? !!phaseTimes.RIDE_IN_PROGRESS
    : mockClock.now() - (phaseTimes.RIDE_COMPLETED ?? 0) < JUST_LEFT_MS;

/** Some drivers come long before the booked time. */
const hasSetOut = (booking: MockBooking) =>
  !booking.replaced &&
  statusesOf(booking).flow === 'ACTIVE_BOOKINGS' &&
  !!booking.state.phaseTimes.DRIVER_EN_ROUTE;

/**
 * Beside the rides that are on, the rider may need help with one that they have just left. A mere start code
 * is no ride yet, and while all rides are booked for somebody far away, an SOS needn't name any.
 */
function ridesNow(): MockBooking[] {
  const underWay = mockBookings.underWay().filter(booking => statusesOf(booking).ride);
  const all = [mockBookings.current(), ...mockBookings.others()];
  const hasOwn = underWay.some(
    ({ state }) =>
      isOwnRide(store.getState(), state.bookingId ?? undefined) &&
      mockClock.now() - (state.phaseTimes.DRIVER_ASSIGNED ?? 0) > unheardMs(),
  );
  return hasOwn ? [...underWay, ...all.filter(booking => hasSetOut(booking) || isJustLeft(booking))] : [];
}

const isUnsent = () => !!selectSos(store.getState()).unsent;
let stopWatching = () => {};

export function noteRidesOfSos() {
  stopWatching();
  let wasUnsent = isUnsent();
  stopWatching = store.subscribe(() => {
    if (isUnsent() && !wasUnsent) {
      const isOffline = networkSwitch.get() === 'broken' || wasJustOffline();
      const rides = isOffline ? [] : ridesNow();
      noted.set({ rideIds: rides.flatMap(({ state }) => state.rideId ?? []) });
    }
    wasUnsent = isUnsent();
  });
}
