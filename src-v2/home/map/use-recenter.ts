/*
 * Gives a function that moves the map camera to a place or, without one, to the rider's stored
 * position.
 */
import { use } from 'react';
import type { LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { MapContext } from '@/maps/map-context';
import { selectBusesZoom } from '../nearby-bus/live-buses-slice';

const RIDER_ZOOM = 16.5;

/** Brings the map back to the rider, or to a given place. */
export function useRecenter() {
  const { mapRef } = use(MapContext);
  const homeZoom = useAppSelector(selectBusesZoom) ?? RIDER_ZOOM;
  return (zoom = homeZoom, place?: LocationObject | null) => {
    // Read when the function is called, so it uses the newest position without rendering its owner
    // on each move.
    const { coords } = store.getState().session.currentLocationCoords ?? {};
    const lat = place?.lat ?? coords?.latitude;
    const lon = place?.lng ?? coords?.longitude;
    // Compared with undefined because 0 is a valid coordinate.
    if (lat !== undefined && lon !== undefined) mapRef.current?.animateCamera({ lat, lon, zoom });
  };
}
