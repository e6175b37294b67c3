import { use, useEffect, useEffectEvent } from 'react';
import type { LatLong, LocationObject } from '@/app/session/places';
import { MapContext } from '@/maps/map-context';
import { MovingMapPin } from '../confirm-pickup/AnimatedPickupMarker';
import type { ActiveInput } from '../resolve/autocomplete-session';
import { usePlaceUnderPin } from './use-place-under-pin';

const STREET_ZOOM = 18;

/** For a screen with a map of its own: draws the pin, starts at a point or place, and tells what lies under it. */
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

  const open = useEffectEvent(() => start && goTo(start));
  useEffect(() => {
    const { current: map } = mapRef;
    map?.changeAutoAnimationToCurrentLocation(false);
    map?.setCenterView(() => <MovingMapPin />);
    open();
    return () => {
      map?.changeAutoAnimationToCurrentLocation(true);
      map?.setCenterView(() => null);
    };
  }, [mapRef]);

  return { state, place, retry, goTo };
}

export type MapPin = ReturnType<typeof useMapPin>;
