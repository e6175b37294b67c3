import { selectIsMetroServiceable, selectIsSubwayServiceable } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useEachSecond } from '@/app/time/use-each-second';
import { checkPtServiceable } from '@/places/resolve/transport-hours';

/**
 * Whether a kind of vehicle can be booked where and when the rider is. It can, until the backend
 * says otherwise. The closing hours are looked at all the time: the app may have been opened at
 * night and be in use in the morning.
 */
export function useMetroSubwayServiceability(vehicleType?: string) {
  const hours = useAppSelector(({ session }) => session.ptRestrictedHours);
  const isMetroServed = useAppSelector(selectIsMetroServiceable);
  const isSubwayServed = useAppSelector(selectIsSubwayServiceable);
  const [metro, subway] = useEachSecond(() => {
    const now = checkPtServiceable(hours);
    return [now?.isMetroServiceable ?? isMetroServed, now?.isSubwayServiceable ?? isSubwayServed].join();
  }).split(',');
  const isMetroServiceable = metro !== 'false';
  const isSubwayServiceable = subway !== 'false';
  const isClosed =
    (vehicleType === 'METRO' && !isMetroServiceable) || (vehicleType === 'SUBWAY' && !isSubwayServiceable);
  return { isServiceable: !isClosed, isMetroServiceable, isSubwayServiceable };
}
