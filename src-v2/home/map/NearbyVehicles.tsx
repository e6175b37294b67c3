/*
 * Decides which vehicles the map marks and when, then leaves the drawing to
 * `useNearbyVehicleMarkers`. Outside the `Home` stage the markers are switched off, whatever the
 * other settings say.
 */
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectNearbyDriversConfig } from '@/config/selectors';
import { useNearbyVehicleMarkers } from '@/maps/nearby/use-nearby-vehicle-markers';
import { selectSearchesTransit } from '@/places/search/start/open-transit-search';
import { selectIsLiveBusTracking, selectShowsLiveBuses } from '../nearby-bus/live-buses-slice';
import { useSeenPosition } from '../seen-position';
import { openBus } from './open-bus';

/**
 * The cars that drive near the rider, or in a transit edition the buses, while the
 * rider has yet to say where to go.
 */
export function NearbyVehicles() {
  const isHome = useAppSelector(selectBottomSheetStage) === BottomSheetStage.Home;
  const { enabled, androidEnabled } = useAppSelector(selectNearbyDriversConfig);
  // Either reason is enough for buses to take the place of cars; the two are never marked
  // together.
  const showsBuses = useAppSelector(state => selectSearchesTransit(state) || selectShowsLiveBuses(state));
  const isTracking = useAppSelector(selectIsLiveBusTracking);
  // Buses depend on live tracking alone, so the drivers' config can't hide them. Cars need both of
  // its flags, and a missing flag counts as off.
  useNearbyVehicleMarkers({
    enabled: isHome && (showsBuses ? isTracking : !!enabled && !!androidEnabled),
    travelMode: showsBuses ? 'Bus' : 'Taxi',
    center: useSeenPosition(),
    adjustsZoom: true,
    onBusPress: openBus,
  });
  return null;
}
