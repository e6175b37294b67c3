/*
 * Feeds the home map and draws nothing itself. While the screen is focused and the app is active,
 * live buses are enabled, and a press on one goes to the bus tracking code. The stops travel
 * another path: the rider's coordinates, the configured radius and the loaded stations yield a
 * thinned list, which the effect hands to the map under one key and withdraws again.
 */
import { useIsFocused } from '@react-navigation/native';
import { use, useEffect } from 'react';
import { navigate } from '@/app/routes/navigate';
import type { LatLngV2 } from '@/app/session/places';
import { selectAppState, selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { MapContext } from '@/maps/map-context';
import { useNearbyVehicleMarkers } from '@/maps/nearby/use-nearby-vehicle-markers';
import { findNearbyStations } from '@/transit/data/nearby-stations';
import { usePublicTransportData } from '@/transit/data/use-public-transport-data';
import { selectDruskHomeShowBusStops } from '../drusk-home-slice';
import { pickDistinctStops } from './distinct-stops';

const MOST_STOPS = 30;
const STOP_SPACING_METRES = 25;
const STOPS = 'drusk-stops';

/**
 * The tracking module is loaded on a press, so the map doesn't have to wait for it.
 */
async function openBus(...bus: [routeCode: string, vehicleNumber: string, isPremium: boolean]) {
  (await import('@/transit/bus-tracking/open-bus-tracking')).handleBusPress(...bus);
}

/** Pins the bus stops around the rider while the switch is on. A press shows the buses towards that stop. */
function useStopPins(rider: LatLngV2 | undefined) {
  const { mapRef } = use(MapContext);
  const isOn = useAppSelector(selectDruskHomeShowBusStops);
  const radius = useAppSelector(selectAppConfig).flowConfig.nearByBusConfig.nearbyBusCircleRadius;
  const stations = usePublicTransportData().data?.stations;
  useEffect(() => {
    // Without a switch, rider or stations nothing is placed. Pins from an earlier run are gone by
    // then, since its cleanup runs first.
    if (!isOn || !rider || !stations) return undefined;
    const near = findNearbyStations(rider.latitude, rider.longitude, stations, radius, 'BUS');
    // Of two stops that clash the earlier one stays, so the order of `near` decides which gets the
    // pin.
    const pins = pickDistinctStops(near, MOST_STOPS, STOP_SPACING_METRES).map((stop, index) => ({
      id: `intro-stop-${stop.code}`,
      coordinate: { latitude: stop.lat, longitude: stop.lon },
      iconType: 'multimodal',
      multimodalVariant: 'BusStop',
      title: stop.name,
      zIndex: 2 + index,
      markerOnPress: () => navigate('busStopRouteTracking', { stopCode: stop.code }),
    }));
    // Held here so that the cleanup empties the same map that was given the pins.
    const { current: map } = mapRef;
    map?.syncMarkers(STOPS, pins);
    return () => map?.syncMarkers(STOPS, []);
  }, [isOn, rider, stations, radius, mapRef]);
}

/** The live buses and the stops on the home map. */
export function HomeMapScene() {
  const isFocused = useIsFocused();
  const isAppActive = useAppSelector(selectAppState) === 'active';
  useNearbyVehicleMarkers({ enabled: isFocused && isAppActive, travelMode: 'Bus', onBusPress: openBus });
  useStopPins(useAppSelector(selectCurrentLocationCoords)?.coords);
  return null;
}
