import { use, useEffect, useEffectEvent } from 'react';
import { MapContext } from '@/maps/map-context';
import { findNearbyStations, type NearbyStation } from '@/transit/data/nearby-stations';
import { usePublicTransportData } from '@/transit/data/use-public-transport-data';
import { useSeenPosition } from '../seen-position';

const GROUP = 'home-stations';
const WALKABLE_METRES = 1000;

const pinOf = ({ name, lat, lon, vehicleType }: NearbyStation) => ({
  id: name,
  coordinate: { latitude: lat, longitude: lon },
  iconType: 'station',
  multimodalVariant: vehicleType === 'METRO' ? 'MetroNearby' : 'BusStopNearby',
  zIndex: 1,
});

/** Marks the stops and stations in walking distance. Those of one name, as on both sides of a road, share a pin. */
export function NearbyStations() {
  const { mapRef } = use(MapContext);
  const { data } = usePublicTransportData();
  const rider = useSeenPosition();

  const show = useEffectEvent((stations: NearbyStation[]) => {
    const byName = new Map(stations.map(station => [station.name, pinOf(station)]));
    mapRef.current?.syncMarkers(GROUP, [...byName.values()]);
  });
  useEffect(() => {
    if (!data || !rider) return undefined;
    const { latitude, longitude } = rider;
    const stations = findNearbyStations(latitude, longitude, data.stations, WALKABLE_METRES);
    // Waits until home has cleared the last ride's route, which it does on opening: these pins would go, too.
    const timer = setTimeout(() => show(stations));
    return () => clearTimeout(timer);
  }, [data, rider]);

  useEffect(() => () => mapRef.current?.syncMarkers(GROUP, []), [mapRef]);
  return null;
}
