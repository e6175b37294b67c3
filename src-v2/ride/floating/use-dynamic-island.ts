import { useAppSelector } from '@/app/store/hooks';
import { useEachSecond } from '@/app/time/use-each-second';
import { selectDistanceMovedWithRideId, selectPickupDistanceWithid } from '@/booking/ride-selectors';
import { useRide } from '@/booking/use-ride';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { useIsWaitingChargeApplicable } from '../fares/waiting-terms';
import { codeStartOf } from '../stage/code-expiry';
import { silenceOf } from '../stage/last-heard';
import { waitingSince } from '../stage/ride-stage';
import { getDisplayIconData } from '../stage/stage-text';
import { useRideStatus } from '../stage/use-ride-status';

/** What floats over the map about a ride. Its clock ticks, so only small parts of a screen should use it. */
export function useDynamicIsland(bookingId: string) {
  const { booking, ride, rideId, stopCondition } = useRide(bookingId);
  const stage = useRideStatus(bookingId);
  const distanceMoved = useAppSelector(state => selectDistanceMovedWithRideId(state, rideId));
  const pickupDistance = useAppSelector(state => selectPickupDistanceWithid(state, rideId));
  const isWaitingCharged = useIsWaitingChargeApplicable(booking);
  const theme = useThemeColors();
  /**
   * Moves a start by the time in which nobody has told how the wait goes on, so
   * that its clock stands meanwhile.
   */
  const withoutSilence = (start?: string) => {
    const silentMs = silenceOf(bookingId);
    return start && silentMs > 0 ? new Date(Date.parse(start) + silentMs).toISOString() : start;
  };
  const read = () =>
    getDisplayIconData(theme, stage, {
      distanceMoved,
      pickupDistance,
      driverArrivalTime: isWaitingCharged ? withoutSilence(waitingSince(booking, ride)) : undefined,
      codeStart: booking && codeStartOf(booking),
      stopWaitingStart: withoutSilence(stopCondition?.waitingTimeStart),
    });
  return {
    stage,
    displayIconValue: useEachSecond(() => read().displayIconValue),
    displayIconColor: useEachSecond(() => read().displayIconColor),
    currentVehicleServiceTier: booking?.vehicleServiceTierType ?? '',
  };
}
