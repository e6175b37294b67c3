import { type PhaseStatuses, phaseStatuses } from '../phase-statuses';
import { scenarioEngine } from '../scenario-engine';
import { storedRecord } from '../stored-record';

interface Replaced {
  /** The rider isn't told: the old booking looks as if its driver were still coming. */
  isSilent: boolean;
  rideId: string | null;
}

const replaced = storedRecord<{ bookings: Record<string, Replaced> }>('replaced_drivers', { bookings: {} });

/** The driver gives the ride back, and the backend looks for another one under a new booking. */
export function replaceDriver(isSilent = false) {
  const { bookingId, rideId } = scenarioEngine.getState();
  if (bookingId) {
    replaced.update({ bookings: { ...replaced.get().bookings, [bookingId]: { isSilent, rideId } } });
  }
  scenarioEngine.setState('BOOKING_REQUESTED');
}

const reallocated: PhaseStatuses = { flow: 'IDLE', booking: 'REALLOCATED', ride: 'CANCELLED' };

/** What became of a booking whose driver was replaced. */
export function replacementOf(bookingId: string | undefined) {
  const entry = bookingId ? replaced.get().bookings[bookingId] : undefined;
  return entry && { ...entry, statuses: entry.isSilent ? phaseStatuses.DRIVER_ASSIGNED : reallocated };
}
