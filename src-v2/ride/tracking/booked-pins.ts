import { use, useEffect } from 'react';
import { MapContext } from '@/maps/map-context';
import { ROUTE_START_MARKER_ID } from '@/maps/route/route-ids';
import type { MapHandle } from '@/maps/scene/map-handle';
import { useRide } from '../trip/use-ride';
import { pointsOf } from './drive-target';

const GROUP = 'bookedPlaces';

export const removeBookedPins = (map: MapHandle | null) => map?.syncMarkers(GROUP, []);

/** Shows a ride's pickup and destination until its driver's road is drawn, which takes two answers of the backend. */
export function useBookedPins(bookingId: string) {
  const { mapRef } = use(MapContext);
  const { ride, source, stops } = useRide(bookingId);
  const status = ride?.status;
  useEffect(() => {
    const { current: map } = mapRef;
    if (!map || !source || !status || map.getMarkers().has(ROUTE_START_MARKER_ID)) return;
    const places = [source, ...stops.slice(-1)];
    const pins = pointsOf({ places }).map((coordinate, i) => {
      const iconType = i === 0 ? 'pickup' : 'dropoff';
      return { id: `booked-${iconType}`, iconType, coordinate, title: places[i]?.title };
    });
    map.syncMarkers(GROUP, pins);
    map.fitToCoordinates({
      coordinates: pins.slice(0, status === 'NEW' ? 1 : 2).map(pin => pin.coordinate),
      duration: 0,
    });
  }, [mapRef, source, stops, status]);
}
