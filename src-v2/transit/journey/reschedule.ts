import type { LegInfo } from '@/api/entities/transit/journeys';
import { busExtrasOf } from '../legs/leg-extras';
import { extractCategories } from '../legs/passengers/selections';

export interface PassengerCount {
  category: string;
  count: number;
}

/** The booked trip that the rider is moving to another time. */
export interface RescheduleContext {
  legOrder: number;
  routeCode: string;
  sourceStopCode: string;
  destinationStopCode: string;
  currentTripId: string;
  originalTripEpochMs?: number;
  quantity: number;
  categories?: PassengerCount[];
}

/** Hands the chosen seats out to the passengers, category by category, as far as they reach. */
export function buildRescheduleOffered(
  categories: readonly PassengerCount[] | undefined,
  seatIds: readonly string[],
) {
  const free = [...seatIds];
  const rows = (categories ?? [])
    .map(({ category, count }) => ({ category, seatIds: free.splice(0, count) }))
    .filter(row => row.seatIds.length > 0);
  return rows.length > 0 ? rows : undefined;
}

/** The trip that a leg is booked on. Without seats, everyone sits where they like. */
export interface BookedSeats {
  legOrder: number;
  tripId: string;
  offered?: ReturnType<typeof buildRescheduleOffered>;
}

/** Whether a journey's leg is already as the rider wants it. */
export function hasMoved(legs: readonly LegInfo[], { legOrder, tripId, offered = [] }: BookedSeats) {
  const leg = legs.find(({ order }) => order === legOrder);
  const seats = leg ? extractCategories(leg).flatMap(({ seatIds }) => seatIds ?? []) : [];
  const wanted = offered.flatMap(({ seatIds }) => seatIds);
  return !!leg && busExtrasOf(leg)?.tripId === tripId && wanted.every(id => seats.includes(id));
}
