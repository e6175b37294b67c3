import { use } from 'react';
import { store } from '@/app/store/store';
import { MapContext } from '@/maps/map-context';

const RIDER_ZOOM = 16.5;

/** Brings the map back to the rider. */
export function useRecenter() {
  const { mapRef } = use(MapContext);
  return () => {
    const { coords } = store.getState().session.currentLocationCoords ?? {};
    if (coords)
      mapRef.current?.animateCamera({ lat: coords.latitude, lon: coords.longitude, zoom: RIDER_ZOOM });
  };
}
