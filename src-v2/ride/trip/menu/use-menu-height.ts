import { useRide } from '@/booking/use-ride';
import { RideStatus } from '../../stage/ride-status';
import { mapToModernRideStatus } from '../../stage/stage-table';
import { useRideStatus } from '../../stage/use-ride-status';

const MENU_HEIGHT = 72;

/**
 * How much of the ride's sheet the floating menu covers. It is there while there is a
 * driver, but not during the drive.
 */
export function useMenuHeight(bookingId: string) {
  const { ride } = useRide(bookingId);
  const stage = useRideStatus(bookingId);
  const isThere = ride && stage !== RideStatus.NONE && mapToModernRideStatus(stage) !== 'enroute';
  return isThere ? MENU_HEIGHT : 0;
}
