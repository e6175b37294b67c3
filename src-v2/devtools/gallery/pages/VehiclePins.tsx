/*
 * Places sample vehicles on the context's map around one fixed point. The component draws nothing
 * itself: its effect moves the camera, hands over the buses, adds two cars and then names the one
 * that belongs to the captions.
 */
import { use, useEffect } from 'react';
import { MapContext } from '@/maps/map-context';
import { MAJESTIC } from '../../mock-backend/city/mock-places';

const ZOOM = 16;
/**
 * Offsets are in degrees, negative ones going south and west; 0.0008 north is about 89 metres.
 */
const at = (north: number, east: number) => ({ lat: MAJESTIC.lat + north, lon: MAJESTIC.lon + east });

const bucket = (serviceType: string, shortName: string, east: number, serviceSubTypes?: string[]) => {
  const bus = {
    vehicleNumber: shortName,
    shortName,
    serviceSubTypes,
    bearing: 60,
    currentLocation: at(0.0008, east),
  };
  return { vehicleInfo: { tag: 'PublicTransport', contents: { serviceType, vehicles: [bus] } } };
};
const vehicleDataBuckets = [
  bucket('ORDINARY', '201', -0.002),
  bucket('AC', '500D', 0, ['EV']),
  bucket('EXPRESS', '335E', 0.002),
];

/**
 * Single buses, and two cars: the one in the list of captions keeps its callout,
 * the other wears an advertisement.
 */
export function VehiclePins() {
  const { mapRef } = use(MapContext);
  useEffect(() => {
    const { current: map } = mapRef;
    if (!map) return;
    // A duration of 0 moves the camera without a glide. The cluster update gets the same zoom, so
    // both work from one value.
    map.animateCamera({ ...MAJESTIC, zoom: ZOOM, duration: 0 });
    map.updateNearbyClusterMarkers(
      { buckets: [], vehicleDataBuckets },
      { zoom: ZOOM, allowsClusters: false },
    );
    for (const [id, east] of [
      ['AUTO_RICKSHAW', -0.0012],
      ['SUV', 0.0012],
    ] as const) {
      // `addMarker` takes the long names of the coordinates, while `at` returns the short ones.
      const { lat: latitude, lon: longitude } = at(-0.0012, east);
      map.addMarker({
        id,
        coordinate: { latitude, longitude },
        iconType: 'vehicle',
        vehicleVariant: id,
        title: '2 min away',
      });
    }
    map.setCaptionMarkerIds(['AUTO_RICKSHAW']);
  }, [mapRef]);
  return null;
}
