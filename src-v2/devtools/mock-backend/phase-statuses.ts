/*
 * Translates each phase of a mock ride into the statuses that the backend would give for the
 * rider's flow, the booking, the ride and the driver's arrival. The table is keyed by every phase,
 * so a new phase doesn't compile until it has a row.
 */
import type { MockPhase } from './scenarios';

/**
 * IDLE covers the time before a booking as well as a ride that is done or cancelled.
 */
type FlowStatus = 'IDLE' | 'WAITING_FOR_DRIVER' | 'ACTIVE_BOOKINGS' | 'FEEDBACK_PENDING';

export interface PhaseStatuses {
  /** What the rider is in the middle of. */
  flow: FlowStatus;
  /**
   * NEW when a row names none, even in phases without a booking.
   */
  booking: string;
  /** Missing while no driver has the ride. */
  ride?: string;
  driverArrival?: string;
}

/**
 * Arguments left out at the end stay undefined: a cancelled ride has a ride status but no driver
 * arrival.
 */
const row = (flow: FlowStatus, booking = 'NEW', ride?: string, driverArrival?: string): PhaseStatuses => ({
  flow,
  booking,
  ride,
  driverArrival,
});

/** What the backend says in each phase of a ride. */
export const phaseStatuses: Record<MockPhase, PhaseStatuses> = {
  IDLE: row('IDLE'),
  AUTHENTICATED: row('IDLE'),
  SEARCHING: row('IDLE'),
  ESTIMATES_READY: row('IDLE'),
  BOOKING_REQUESTED: row('WAITING_FOR_DRIVER'),
  DRIVER_ASSIGNED: row('ACTIVE_BOOKINGS', 'TRIP_ASSIGNED', 'NEW', 'DRIVER_ON_THE_WAY'),
  DRIVER_EN_ROUTE: row('ACTIVE_BOOKINGS', 'TRIP_ASSIGNED', 'NEW', 'DRIVER_REACHING'),
  DRIVER_ARRIVED: row('ACTIVE_BOOKINGS', 'TRIP_ASSIGNED', 'NEW', 'DRIVER_REACHED'),
  RIDE_IN_PROGRESS: row('ACTIVE_BOOKINGS', 'TRIP_ASSIGNED', 'INPROGRESS', 'DRIVER_REACHED'),
  RIDE_COMPLETED: row('FEEDBACK_PENDING', 'COMPLETED', 'COMPLETED', 'DRIVER_REACHED'),
  RATING_PENDING: row('FEEDBACK_PENDING', 'COMPLETED', 'COMPLETED', 'DRIVER_REACHED'),
  DONE: row('IDLE', 'COMPLETED', 'COMPLETED', 'DRIVER_REACHED'),
  NO_DRIVERS_FOUND: row('IDLE'),
  DRIVER_CANCELLED: row('IDLE', 'CANCELLED', 'CANCELLED'),
  RIDER_CANCELLED: row('IDLE', 'CANCELLED', 'CANCELLED'),
  PAYMENT_FAILED: row('FEEDBACK_PENDING', 'COMPLETED', 'COMPLETED', 'DRIVER_REACHED'),
};
