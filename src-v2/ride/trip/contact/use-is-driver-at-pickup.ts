import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { useAppSelector } from '@/app/store/hooks';
import { isDriverAtPickupByArrival } from '@/booking/booking-kind';
import { selectPickupDistanceWithid } from '@/booking/ride-selectors';

/** From here on the rider can see the car. */
const AT_PICKUP_METRES = 50;

const isDriverAtPickupByDistance = (metres?: number) => metres !== undefined && metres <= AT_PICKUP_METRES;

/** Whether the driver is at the pickup, also before saying so. */
export function useIsDriverAtPickup(ride: RideAPIEntity) {
  const isNear = useAppSelector(state =>
    isDriverAtPickupByDistance(selectPickupDistanceWithid(state, ride.id)),
  );
  return ride.status === 'NEW' && (isNear || isDriverAtPickupByArrival(ride));
}
