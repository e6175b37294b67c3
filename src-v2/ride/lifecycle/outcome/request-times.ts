/** For so long after the press, its rider still waits for the ride, and the same request is made again. */
export const REPEATED_FOR_MS = 2 * 60_000;
/** After this time a request for a ride has reached the backend, or never will. */
export const SURELY_ARRIVED_MS = 15_000;
