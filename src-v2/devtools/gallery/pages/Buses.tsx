/*
 * Shows the map's vehicle markers, bus labels and route callouts on two small maps around one
 * fixed place. The maps have different `mapId`s, and what is drawn on them is passed as children
 * of their `MapProvider`.
 */
import { View } from 'react-native';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapProvider } from '@/maps/MapProvider';
import { useNearbyVehicleMarkers } from '@/maps/nearby/use-nearby-vehicle-markers';
import { CustomCallout } from '@/maps/spare/CustomCallout';
import { MAJESTIC } from '../../mock-backend/city/mock-places';
import { Specimens } from '../Specimens';
import { VehiclePins } from './VehiclePins';

/**
 * Computed once, so the marker hook and both maps get the same object at every render.
 */
const center = toLatLng(MAJESTIC);
const ring = { center, radius: 300, color: '#2F6FDE', fadeStartFill: 1, fadeEndFill: 3 };

/**
 * A component of its own that draws nothing: the hook has to run below `MapProvider`, and `Buses`
 * itself stands above it.
 */
function NearbyBuses() {
  useNearbyVehicleMarkers({ enabled: true, travelMode: 'Bus', center, busLimit: 20, adjustsZoom: true });
  return null;
}

export const Buses = () => (
  <>
    <Specimens title="Buses around Majestic">
      <View testID="buses-around" style={{ height: 300, borderRadius: 16, overflow: 'hidden' }}>
        <MapProvider mapId="GalleryMap" initialCoordinate={center} animatedCircle={ring}>
          <NearbyBuses />
        </MapProvider>
      </View>
    </Specimens>
    <Specimens title="Bus labels, a list of captions and an advertisement">
      <View style={{ height: 260, borderRadius: 16, overflow: 'hidden' }}>
        <MapProvider mapId="GalleryPinsMap" initialCoordinate={center}>
          <VehiclePins />
        </MapProvider>
      </View>
    </Specimens>
    <Specimens title="Callouts of a route" inRows>
      <CustomCallout routeId="routeStart" description="" pickupDistance={1800} distanceMoved={1240} />
      <CustomCallout routeId="routeEnd" description="Koramangala 5th Block" />
    </Specimens>
  </>
);
