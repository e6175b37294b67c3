import { selectIsMetroServiceable, selectIsSubwayServiceable } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useEachSecond } from '@/app/time/use-each-second';
import { checkPtServiceable } from '@/places/resolve/transport-hours';

/**
 * Whether a kind of vehicle can be booked where and when the rider is. It can, until the backend says otherwise. The
 * closing hours are looked at all the time: the app may have been opened at night and be in use in the morning.
 */
export function useMetroSubwayServiceability(vehicleType?: string) {
  const hours = useAppSelector(({ session }) => session.ptRestrictedHours);
  const isMetroServed = useAppSelector(selectIsMetroServiceable);
  const isSubwayServed = useAppSelector(selectIsSubwayServiceable);
  const isMetroServiceable = useEachSecond(
    () => checkPtServiceable(hours)?.isMetroServiceable ?? isMetroServed,
  );
  const isSubwayServiceable = useEachSecond(
    () => checkPtServiceable(hours)?.isSubwayServiceable ?? isSubwayServed,
  );
  const isClosed =
    (vehicleType === 'METRO' && isMetroServiceable === false) ||
    (vehicleType === 'SUBWAY' && isSubwayServiceable === false);
  return { isServiceable: !isClosed, isMetroServiceable, isSubwayServiceable };
}
