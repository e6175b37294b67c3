import type { NearbyDriversRes } from './nearby-drivers-res';

type VehicleBucket = NonNullable<NearbyDriversRes['vehicleDataBuckets']>[number];

const isPublicTransport = ({ vehicleInfo }: VehicleBucket) => vehicleInfo.tag === 'PublicTransport';

/** All public-transport vehicles of an answer, each with the service type of its group. */
export const busesOf = ({ vehicleDataBuckets = [] }: NearbyDriversRes) =>
  vehicleDataBuckets
    .filter(isPublicTransport)
    .flatMap(({ vehicleInfo: { contents } }) =>
      contents.vehicles.map(vehicle => ({ vehicle, serviceType: contents.serviceType })),
    );

/** The answer with only its nearest buses. Those without a distance count as the farthest. */
export function filterNearbyPublicTransport(answer: NearbyDriversRes, limit?: number): NearbyDriversRes {
  const nearest = busesOf(answer)
    .map(({ vehicle }) => vehicle)
    .sort((a, b) => (a.distance ?? Number.MAX_VALUE) - (b.distance ?? Number.MAX_VALUE))
    .slice(0, limit);
  const vehicleDataBuckets = (answer.vehicleDataBuckets ?? []).flatMap(bucket => {
    if (!isPublicTransport(bucket)) return [bucket];
    const { tag, contents } = bucket.vehicleInfo;
    const vehicles = nearest.filter(vehicle => contents.vehicles.includes(vehicle));
    return vehicles.length > 0 ? [{ vehicleInfo: { tag, contents: { ...contents, vehicles } } }] : [];
  });
  return { ...answer, vehicleDataBuckets };
}

interface BusZooms {
  defaultZoom: number;
  zoomInLevel: number;
  zoomOutLevel: number;
  highBusCountZoomLevel: number;
  busCountThreshold: number;
  highBusCountThreshold: number;
}

/** The more buses there are, the closer the map goes. */
export function zoomForBusCount(count: number, zooms: BusZooms): number {
  if (count >= zooms.highBusCountThreshold) return zooms.highBusCountZoomLevel;
  if (count === zooms.busCountThreshold) return zooms.defaultZoom;
  return count > zooms.busCountThreshold ? zooms.zoomInLevel : zooms.zoomOutLevel;
}
