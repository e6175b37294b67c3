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
