/*
 * Keeps the map's bus stop pins in step with a centre, the configured radius and the loaded
 * stations. One effect places the pins and another takes them away, so that a new centre hands
 * over a new list without emptying the old one first. Both have to use the same marker key.
 */
import { use, useEffect } from 'react';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { navigate } from '@/app/routes/navigate';
import type { LatLngV2 } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { MapContext } from '@/maps/map-context';
import { findNearbyStations } from '@/transit/network/nearby-stations';
import { usePublicTransportData } from '@/transit/network/use-public-transport-data';
import { selectDruskHomeShowBusStops } from '../drusk-home-slice';
import { pickDistinctStops } from './distinct-stops';

const MOST_STOPS = 30;
const STOP_SPACING_METRES = 25;
const STOPS = 'drusk-stops';

/** A press on the pin shows the buses towards that stop. */
const buildStopMarker = ({ code, name, lat, lon }: TransportStation, index: number) => ({
  id: `intro-stop-${code}`,
  coordinate: { latitude: lat, longitude: lon },
  iconType: 'multimodal',
  multimodalVariant: 'BusStop',
  title: name,
  zIndex: 2 + index,
  appearAnimation: 'pop' as const,
  // The stop's code goes along as the route parameter, which tells the tracking screen which stop
  // was pressed.
  markerOnPress: () => navigate('busStopRouteTracking', { stopCode: code }),
});

/** Pins the bus stops around a point while the switch is on. */
export function useStopPins(centre: LatLngV2 | undefined) {
  const { mapRef } = use(MapContext);
  const isOn = useAppSelector(selectDruskHomeShowBusStops);
  const radius = useAppSelector(selectAppConfig).flowConfig.nearByBusConfig.nearbyBusCircleRadius;
  const stations = usePublicTransportData().data?.stations;
  useEffect(() => {
    // Leaves the pins as they are: if the centre or the stations go missing while the switch is
    // on, the last ones stay.
    if (!isOn || !centre || !stations) return;
    const near = findNearbyStations(centre.latitude, centre.longitude, stations, radius, 'BUS');
    const stops = pickDistinctStops(near, MOST_STOPS, STOP_SPACING_METRES);
    mapRef.current?.syncMarkers(STOPS, stops.map(buildStopMarker));
  }, [isOn, centre, stations, radius, mapRef]);
  // Clears the pins when the switch goes off or the component unmounts. It doesn't depend on the
  // centre, since its cleanup would then empty the map at each move.
  useEffect(() => {
    if (!isOn) return undefined;
    return () => mapRef.current?.syncMarkers(STOPS, []);
  }, [isOn, mapRef]);
}
