/*
 * Finds the stations within `WALKABLE_METRES` of the rider and hands their pins to the map as one
 * marker group. It draws nothing itself, and does nothing until both the network data and a
 * position are there.
 */
import { use, useEffect } from 'react';
import { MapContext } from '@/maps/map-context';
import { MODES, modeOfVehicle } from '@/transit/modes/modes';
import { findNearbyStations, type NearbyStation } from '@/transit/network/nearby-stations';
import { usePublicTransportData } from '@/transit/network/use-public-transport-data';
import { useSeenPosition } from '../seen-position';

const GROUP = 'home-stations';
const WALKABLE_METRES = 1000;

const pinOf = ({ name, lat, lon, vehicleType }: NearbyStation) => ({
  id: name,
  coordinate: { latitude: lat, longitude: lon },
  iconType: 'station',
  multimodalVariant: (modeOfVehicle(vehicleType) ?? MODES.bus).nearbyPin,
  zIndex: 1,
});

/**
 * Marks the stops and stations in walking distance. Those of one name, as on
 * both sides of a road, share a pin.
 */
export function NearbyStations() {
  const { mapRef } = use(MapContext);
  const { data } = usePublicTransportData();
  const rider = useSeenPosition();

  useEffect(() => {
    if (!data || !rider) return;
    const { latitude, longitude } = rider;
    const stations = findNearbyStations(latitude, longitude, data.stations, WALKABLE_METRES);
    // For a repeated name the last station wins, so the shared pin stands at its place. An unknown
    // vehicle type gets the bus pin.
    const byName = new Map(stations.map(station => [station.name, pinOf(station)]));
    mapRef.current?.syncMarkers(GROUP, [...byName.values()]);
  }, [data, rider, mapRef]);

  // Kept apart from the effect above, so the pins are cleared only on leaving and don't vanish at
  // each new position.
  useEffect(() => () => mapRef.current?.syncMarkers(GROUP, []), [mapRef]);
  return null;
}
