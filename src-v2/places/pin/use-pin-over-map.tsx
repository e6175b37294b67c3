import { use, useEffect, useEffectEvent } from 'react';
import { MapContext } from '@/maps/map-context';
import { MovingMapPin } from '../confirm-pickup/AnimatedPickupMarker';

/**
 * Puts the pin over the middle of the map, which then no longer goes to the rider
 * by itself. `open` is run once.
 */
export function usePinOverMap(open: () => void) {
  const { mapRef } = use(MapContext);
  const onOpen = useEffectEvent(open);
  useEffect(() => {
    const { current: map } = mapRef;
    map?.changeAutoAnimationToCurrentLocation(false);
    map?.setCenterView(() => <MovingMapPin />);
    onOpen();
    return () => {
      map?.changeAutoAnimationToCurrentLocation(true);
      map?.setCenterView(() => null);
    };
  }, [mapRef]);
}
