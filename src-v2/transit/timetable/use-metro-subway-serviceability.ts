import { selectIsMetroServiceable, selectIsSubwayServiceable } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';

/** Whether a kind of vehicle can be booked where and when the rider is. It can, until the backend says otherwise. */
export function useMetroSubwayServiceability(vehicleType?: string) {
  const isMetroServiceable = useAppSelector(selectIsMetroServiceable);
  const isSubwayServiceable = useAppSelector(selectIsSubwayServiceable);
  const isClosed =
    (vehicleType === 'METRO' && isMetroServiceable === false) ||
    (vehicleType === 'SUBWAY' && isSubwayServiceable === false);
  return { isServiceable: !isClosed, isMetroServiceable, isSubwayServiceable };
}
