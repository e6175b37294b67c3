import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { RecentBooking } from '../../booking/recents/recent-bookings';

type Ride = Pick<RecentBooking, 'fromStopCode' | 'toStopCode' | 'fromStopName' | 'toStopName'>;

/**
 * Turns rides between platforms, which tickets name, into rides between
 * stations, which riders choose. Rides in other cities are left out.
 */
export function ridesBetweenStations<T extends Ride>(
  rides: readonly T[],
  stops: readonly Pick<TransportStation, 'code' | 'parentStopCode'>[],
): T[] {
  const find = (code: string | undefined | null) => stops.find(stop => stop.code === code);
  const stationOf = (code: string) => find(find(code)?.parentStopCode)?.code ?? code;
  const moved = rides.map(ride => ({
    ...ride,
    fromStopCode: stationOf(ride.fromStopCode),
    toStopCode: stationOf(ride.toStopCode),
  }));
  return moved.filter(
    (ride, at) =>
      find(ride.fromStopCode) &&
      find(ride.toStopCode) &&
      at ===
        moved.findIndex(
          other => other.fromStopCode === ride.fromStopCode && other.toStopCode === ride.toStopCode,
        ),
  );
}

/** The rides that begin at a station. One that ended there is offered as the way back, whose fare isn't known. */
export function ridesFrom<T extends Ride & Pick<RecentBooking, 'price'>>(
  station: string,
  rides: readonly T[],
): T[] {
  const isKnown = (to: string) => rides.some(ride => ride.fromStopCode === station && ride.toStopCode === to);
  const begun = rides.flatMap(ride => {
    if (ride.fromStopCode === station) return ride;
    if (ride.toStopCode !== station || isKnown(ride.fromStopCode)) return [];
    return {
      ...ride,
      price: 0,
      fromStopCode: ride.toStopCode,
      fromStopName: ride.toStopName,
      toStopCode: ride.fromStopCode,
      toStopName: ride.fromStopName,
    };
  });
  return begun.filter((ride, at) => at === begun.findIndex(each => each.toStopCode === ride.toStopCode));
}
