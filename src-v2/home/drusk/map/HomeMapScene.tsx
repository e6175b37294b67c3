import { useIsFocused } from '@react-navigation/native';
import { useNearbyVehicleMarkers } from '@/maps/nearby/use-nearby-vehicle-markers';

async function openBus(...bus: [routeCode: string, vehicleNumber: string, isPremium: boolean]) {
  (await import('@/transit/bus-tracking/open-bus-tracking')).handleBusPress(...bus);
}

/** The live buses on the home map. */
export function HomeMapScene() {
  useNearbyVehicleMarkers({ enabled: useIsFocused(), travelMode: 'Bus', onBusPress: openBus });
  return null;
}
