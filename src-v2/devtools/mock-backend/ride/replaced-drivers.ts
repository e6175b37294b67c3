import { scenarioEngine } from '../scenario-engine';
import { mockBookings, statusesOf } from './mock-bookings';
import { mockTrip } from './mock-trip';

/**
 * The driver, if there is one, gives the ride back, and the backend looks for
 * another one under a new booking.
 */
export function replaceDriver(isSilent = false) {
  const booking = mockBookings.current();
  if (statusesOf(booking).flow !== 'ACTIVE_BOOKINGS') return;
  if (booking.state.bookingId) mockBookings.keep({ ...booking, replaced: isSilent ? 'silently' : 'openly' });
  mockTrip.update({ hasHadDriver: true });
  scenarioEngine.setState('BOOKING_REQUESTED');
}
