import { isOpen, isWithin, returnWindow } from '../time/pickup-window';

const HOUR_MS = 3_600_000;

export interface TripTimes {
  pickup: Date;
  /** Of a round trip, once it is chosen. */
  back?: Date;
}

/** The times after the rider has chosen another pickup. A return that doesn't fit it is dropped. */
export const withPickup = (pickup: Date, { back }: TripTimes, drivingMs: number): TripTimes => ({
  pickup,
  back: back && isWithin(returnWindow(pickup, drivingMs), back) ? back : undefined,
});

/** When the rider is free for another ride. Without a chosen return, the shortest round trip counts. */
export const awayUntil = ({ pickup, back }: TripTimes, drivingMs: number) =>
  back ?? new Date(pickup.getTime() + 2 * drivingMs + HOUR_MS);

/** When the ride itself ends. */
export const endOfRide = ({ pickup, back }: TripTimes, drivingMs: number) =>
  back ?? new Date(pickup.getTime() + drivingMs);

export const canReturn = (pickup: Date, drivingMs: number) => isOpen(returnWindow(pickup, drivingMs));
