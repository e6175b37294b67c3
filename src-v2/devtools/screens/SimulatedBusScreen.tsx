/*
 * Drives a made-up bus along a fixed route on a map, with a timer in place of a server. Each tick
 * raises a step number, createDummyVehicleData turns that step into a position and a heading, and
 * useLiveTracking receives them together with the route and its stops.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Screen } from '@/design/screen/Screen';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapProvider } from '@/maps/MapProvider';
import { useLiveTracking } from '@/transit/bus-tracking/movement/use-live-tracking';
import {
  createDummyVehicleData,
  DUMMY_CONFIG,
  dummyBusStops,
  vehicleSimulationPoints,
} from './simulated-bus';

/**
 * Ties the vehicle to its line: the tracked entity's pathId has to equal the id of the path it
 * moves along.
 */
const PATH_ID = 'simulated-route';
const paths = [
  { id: PATH_ID, coordinates: vehicleSimulationPoints, style: { strokeColor: '#FFAA00', strokeWidth: 6 } },
];
const staticMarkers = dummyBusStops.map(stop => ({
  id: `stop_${stop.stopCode}`,
  location: toLatLng(stop),
  title: stop.stopName,
  style: { iconType: 'multimodal', multimodalVariant: 'BusStop' },
}));

function SimulatedBus() {
  // Grows without a limit. The wrap to the start of the route happens in createDummyVehicleData.
  const [step, setStep] = useState(0);
  useEffect(() => {
    // The effect runs once, so the updater form is needed to count on from the latest step instead
    // of the first.
    const timer = setInterval(() => setStep(before => before + 1), DUMMY_CONFIG.ANIMATION_INTERVAL);
    return () => clearInterval(timer);
  }, []);
  const trackedEntities = createDummyVehicleData(step).vehicleTrackingInfo.map(
    ({ vehicleId, vehicleInfo: { latitude, longitude, rotation } }) => ({
      id: `vehicle_${vehicleId}`,
      pathId: PATH_ID,
      location: { latitude, longitude },
      captionText: 'Simulated Bus',
      style: { iconType: 'multimodal', multimodalVariant: 'Bus', rotation },
    }),
  );
  // The animation lasts as long as the pause between two ticks, so one glide ends about when the
  // next position arrives.
  useLiveTracking({
    paths,
    staticMarkers,
    trackedEntities,
    animationDuration: DUMMY_CONFIG.ANIMATION_INTERVAL,
  });
  return null;
}

/** Shows smooth movement without any backend. */
export const SimulatedBusScreen = () => (
  <Screen title="Simulated bus" testID="simulated-bus" scrolls={false} isPadded={false}>
    <View style={{ flex: 1 }}>
      <MapProvider mapId="SimulatedBus" initialCoordinate={vehicleSimulationPoints[6]} zoomLevel={13}>
        <SimulatedBus />
      </MapProvider>
    </View>
  </Screen>
);
