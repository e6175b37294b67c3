import { skipToken } from '@reduxjs/toolkit/query';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectNearbyDriversConfig } from '@/config/selectors';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { useGetNearbyDriversQuery } from '@/maps/nearby/nearby-drivers-endpoint';
import { useNearbyBusAnnouncement } from '@/transit/bus-tracking/nearby/use-nearby-bus-announcement';
import { useSeenPosition } from '../seen-position';
import { BusTrackingToggle } from './BusTrackingToggle';
import { liveBusTrackingToggled, selectIsLiveBusTracking } from './live-buses-slice';

/** Room for the button that leads back to the rider. */
const ABOVE_RECENTER = 56;

/**
 * Reads out which buses the map shows, once they are switched on. It shares the
 * map's answer and asks for none.
 */
function useSpokenBuses() {
  const enabled = useAppSelector(selectIsLiveBusTracking);
  const rider = useSeenPosition();
  const { radius } = useAppSelector(selectNearbyDriversConfig);
  const { currentData: nearbyDrivers } = useGetNearbyDriversQuery(
    enabled && rider
      ? { location: { lat: rider.latitude, lon: rider.longitude }, radius, travelMode: 'Bus' }
      : skipToken,
  );
  useNearbyBusAnnouncement({ enabled, nearbyDrivers });
}

/** The switch for the live buses, in its place above the home sheet. */
export function LiveBuses() {
  const { sheetAnimatedIndex, sheetAnimatedPosition } = useAnimatedContextValues();
  useSpokenBuses();
  return (
    <BusTrackingToggle
      sheetAnimatedIndex={sheetAnimatedIndex}
      sheetAnimatedPosition={sheetAnimatedPosition}
      additionalOffset={ABOVE_RECENTER}
      onLiveTrackingToggle={() => dispatch(liveBusTrackingToggled())}
    />
  );
}
