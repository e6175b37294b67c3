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
