import type { VehicleType } from '../../modes/modes';

type Stop = { name?: string; code?: string } | undefined;

/** Prefers the name: the code may be the station's in a quote, and the platform's in a journey. */
const keyOfStop = (stop: Stop) => (stop?.name || stop?.code)?.trim().toLowerCase();

/** Names a ride, the same whether it is sold on its own or within a journey. */
export const rideKey = (mode: VehicleType | undefined, from: Stop, to: Stop, tripId?: string) =>
  [mode, keyOfStop(from), keyOfStop(to), tripId].join();

const BETWEEN_RIDES = '|';

/** Names what one payment buys. */
export const tripKeyOf = (rides: readonly string[]) => rides.join(BETWEEN_RIDES);

/** Whether two payments buy a ride in common. */
export function sharesRide(tripKey: string, another: string) {
  const rides = another.split(BETWEEN_RIDES);
  return tripKey.split(BETWEEN_RIDES).some(ride => rides.includes(ride));
}
