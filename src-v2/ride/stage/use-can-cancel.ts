import { useRide } from '@/booking/use-ride';
import { mapToModernRideStatus } from './stage-table';
import { useRideStatus } from './use-ride-status';

/**
 * A ride can be cancelled until it is over, but not on the road. A rental or a trip out of town always can.
 */
export function useCanCancel(bookingId: string) {
  const { ride } = useRide(bookingId);
  const isEnRoute = mapToModernRideStatus(useRideStatus(bookingId)) === 'enroute';
  return !isEnRoute && ride?.status !== 'COMPLETED';
}
