/*
 * Gives a lookup from a kind of vehicle to the distance of its nearest stop, worked out from the
 * rider's position and the network's stations.
 */
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { findNearbyStations } from '@/transit/network/nearby-stations';
import { usePublicTransportData } from '@/transit/network/use-public-transport-data';

/** How far, in kilometres, the nearest stop of a kind of vehicle is. */
export function useNearestStops() {
  const { data } = usePublicTransportData();
  const rider = useAppSelector(selectCurrentLocationCoords)?.coords;
  return (vehicleType: string | undefined) => {
    if (!data || !rider || !vehicleType) return undefined;
    const { latitude, longitude } = rider;
    const [nearest] = findNearbyStations(latitude, longitude, data.stations, undefined, vehicleType, 1);
    // From metres to kilometres: 1250 becomes 1.25. If no station was found, `nearest` is
    // undefined and is passed on as such.
    return nearest && nearest.distance / 1000;
  };
}
