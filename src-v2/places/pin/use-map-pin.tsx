import { use } from 'react';
import type { LatLong, LocationObject } from '@/app/session/places';
import { MapContext } from '@/maps/map-context';
import type { ActiveInput } from '../resolve/autocomplete-session';
import { usePinOverMap } from './use-pin-over-map';
import { usePlaceUnderPin } from './use-place-under-pin';

const STREET_ZOOM = 18;

/**
 * For a screen with a map of its own: draws the pin, starts at a point or
 * place, and tells what lies under it.
 */
export function useMapPin(input: ActiveInput, start?: LatLong | LocationObject) {
  const { mapRef } = use(MapContext);
  const { state, place, retry, pinAt, setPlace } = usePlaceUnderPin({ input });

  /** Moves the map there. A bare point is looked up; a place is taken as it is. */
  const goTo = (target: LatLong | LocationObject) => {
    const isPoint = 'lon' in target;
    mapRef.current?.animateCamera({
      lat: target.lat,
      lon: isPoint ? target.lon : target.lng,
      zoom: STREET_ZOOM,
    });
    if (isPoint) void pinAt(target);
    else setPlace(target);
  };

  usePinOverMap(() => start && goTo(start));
  return { state, place, retry, goTo };
}

export type MapPin = ReturnType<typeof useMapPin>;
