import { isOpen, isWithin, returnWindow } from '../../search/time/pickup-window';
import { type Pickup, timeOfPickup } from '../overlap/ride-in-the-way';

const HOUR_MS = 3_600_000;

export interface TripTimes {
  pickup: Pickup;
  /** When the rider is to be back from a round trip, once that is chosen. */
  back?: Date;
}

const returnsFor = (pickup: Pickup, drivingMs: number) =>
  returnWindow(new Date(timeOfPickup(pickup)), drivingMs);

/** The times after the rider has chosen another pickup. A return that doesn't fit it is dropped. */
export const withPickup = (pickup: Pickup, { back }: TripTimes, drivingMs: number): TripTimes => ({
  pickup,
  back: back && isWithin(returnsFor(pickup, drivingMs), back) ? back : undefined,
});

/** How long the ride itself takes. */
export const rideMs = ({ pickup, back }: TripTimes, drivingMs: number) =>
  back ? back.getTime() - timeOfPickup(pickup) : drivingMs;

/**
 * For how long the rider has no time for another ride. Without a chosen return,
 * the shortest round trip counts.
 */
export const awayMs = (times: TripTimes, drivingMs: number) =>
  rideMs(times, times.back ? drivingMs : 2 * drivingMs + HOUR_MS);

/**
 * Whether the rider can be back by then. The hour at the destination grows shorter while
 * they put a trip for now together.
 */
export const isReturnPossible = (times: TripTimes, drivingMs: number) =>
  !!times.back && rideMs(times, drivingMs) >= 2 * drivingMs;

export const canReturn = (drivingMs: number) => isOpen(returnsFor('now', drivingMs));

/** When the way back has to begin. */
export const leaveBy = (back: Date, drivingMs: number) => new Date(back.getTime() - drivingMs);
