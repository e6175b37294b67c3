import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectNearbyDriversConfig } from '@/config/selectors';
import { useNearbyVehicleMarkers } from '@/maps/nearby/use-nearby-vehicle-markers';

/** The cars that drive near the rider, while the rider has yet to say where to go. */
export function NearbyVehicles() {
  const isHome = useAppSelector(selectBottomSheetStage) === BottomSheetStage.Home;
  const { enabled, androidEnabled } = selectNearbyDriversConfig();
  useNearbyVehicleMarkers({ enabled: isHome && !!enabled && !!androidEnabled, travelMode: 'Taxi' });
  return null;
}
