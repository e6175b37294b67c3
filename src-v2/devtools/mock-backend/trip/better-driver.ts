/*
 * Answers a search for a better driver at once and may hand the ride to another driver five
 * seconds later. The request only sets the timer; whether the ride changes hands is decided when
 * it fires, from the booking and the switch as they are by then.
 */
import { mockClock } from '../mock-clock';
import { createRoute } from '../mock-routes';
import { sendPush } from '../pushes/send-push';
import { mockBookings } from '../ride/mock-bookings';
import { mockTrip } from '../ride/mock-trip';
import { newMockId, scenarioEngine } from '../scenario-engine';
import { noBetterDriver } from './trip-switches';

const FOUND_AFTER_MS = 5000;

/** Gives the ride to another driver under a new booking, unless the first one has arrived meanwhile. */
function supersede(bookingId: string | undefined) {
  const booking = mockBookings.current();
  const isComing = ['DRIVER_ASSIGNED', 'DRIVER_EN_ROUTE'].includes(booking.state.currentPhase);
  if (booking.state.bookingId !== bookingId || !isComing || noBetterDriver.get()) return;
  const ids = { bookingId: newMockId('booking'), rideId: newMockId('ride'), driverId: newMockId('driver') };
  // The old booking is kept with a pointer to its successor before the state moves to the new ids.
  // The push names the old booking and goes out last, when the new one is already in place.
  mockBookings.keep({ ...booking, replaced: 'openly', supersededBy: ids.bookingId });
  mockTrip.update({ turn: undefined, offer: undefined });
  scenarioEngine.setState('DRIVER_ASSIGNED', ids);
  sendPush({ type: 'CANCELLED_PRODUCT', entityIds: bookingId });
}

export const betterDriverRoute = createRoute(
  'POST',
  '/rideBooking/:rideBookingId/betterDriverSearch',
  ({ params }) => {
    mockClock.after(FOUND_AFTER_MS, () => supersede(params.rideBookingId));
    return { result: 'Success' };
  },
);
