/*
 * Puts pins on a booking's pickup and last stop and turns the camera to them, as long as the map
 * has no route start marker. The pins are synced as one named group, which removeBookedPins
 * empties.
 */
import { use, useEffect } from 'react';
import { useRide } from '@/booking/use-ride';
import { MapContext } from '@/maps/map-context';
import { DEFAULT_ROUTE_ID, ROUTE_START_MARKER_ID } from '@/maps/route/route-ids';
import type { MapHandle } from '@/maps/scene/map-handle';
import { pointsOf } from './drive-target';
import { SHEET_MEASURED_MS } from './ride-camera';

const GROUP = 'bookedPlaces';

export const removeBookedPins = (map: MapHandle | null) => map?.syncMarkers(GROUP, []);

/**
 * Shows a ride's pickup and destination until its driver's road is drawn, which
 * takes two answers of the backend, and again once the rider has sent that driver away.
 */
export function useBookedPins(bookingId: string) {
  const { mapRef } = use(MapContext);
  const { ride, isDriverSentAway, source, stops } = useRide(bookingId);
  // A ride without its driver counts as new again, so the camera turns to the pickup alone.
  const status = isDriverSentAway ? 'NEW' : ride?.status;
  useEffect(() => {
    const { current: map } = mapRef;
    // The old road has to go before the next check, which ends the effect while a start marker is
    // there.
    if (isDriverSentAway && map?.hasRoute(DEFAULT_ROUTE_ID)) map.removeRoute(DEFAULT_ROUTE_ID);
    if (!map || !source || !status || map.getMarkers().has(ROUTE_START_MARKER_ID)) return undefined;
    const places = [source, ...stops.slice(-1)];
    const pins = pointsOf({ places }).map((coordinate, i) => {
      const iconType = i === 0 ? 'pickup' : 'dropoff';
      return { id: `booked-${iconType}`, iconType, coordinate, title: places[i]?.title };
    });
    map.syncMarkers(GROUP, pins);
    const coordinates = pins.slice(0, status === 'NEW' ? 1 : 2).map(pin => pin.coordinate);
    map.fitToCoordinates({ coordinates, duration: 0 });
    const timer = setTimeout(() => {
      // By now the road may have been drawn or the rider may have moved the map; the camera then
      // stays put.
      if (map.getMarkers().has(ROUTE_START_MARKER_ID) || map.currentRegion.current.isGesture) return;
      map.fitToCoordinates({ coordinates });
    }, SHEET_MEASURED_MS);
    return () => clearTimeout(timer);
  }, [mapRef, source, stops, status, isDriverSentAway]);
}
