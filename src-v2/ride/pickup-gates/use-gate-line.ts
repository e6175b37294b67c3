import { use, useEffect } from 'react';
import { useWindowDimensions } from 'react-native';
import type { LocationObject, PickupGate } from '@/app/session/places';
import { useTheme } from '@/design/theme/theme';
import { distanceMetres, toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';

const LINE_ID = 'chooseTripModeGateLine';
const PIN_ID = 'chooseTripModeGate';
/** A rider further away than this books ahead, and has no walk to be shown. */
const LONGEST_WALK_METRES = 2000;
/** How much of the map is shown around the gate at least. */
const AROUND_DEGREES = 0.0005;

/** Shows the gate on the map, with the rider's way to it. */
export function useGateLine(rider: LocationObject | null | undefined, gate?: PickupGate) {
  const { mapRef } = use(MapContext);
  const { height } = useWindowDimensions();
  const { inverse } = useTheme();
  const { lat, lng: lon } = rider ?? {};
  useEffect(() => {
    const { current: map } = mapRef;
    if (!map || !gate) return undefined;
    const { point } = gate;
    const isNear =
      lat !== undefined && lon !== undefined && distanceMetres({ lat, lon }, point) < LONGEST_WALK_METRES;
    const way = isNear ? [{ lat, lon }, point].map(toLatLng) : [];
    const around = [-AROUND_DEGREES, AROUND_DEGREES].map(by =>
      toLatLng({ lat: point.lat + by, lon: point.lon + by }),
    );
    if (isNear)
      map.addPolyline({
        id: LINE_ID,
        coordinates: way,
        strokeColor: inverse,
        strokeWidth: 3,
        lineDashPattern: [2, 6],
      });
    map.addMarker({ id: PIN_ID, coordinate: toLatLng(point), iconType: 'pickup', title: gate.name });
    const edgePadding = { top: 130, left: 90, right: 90, bottom: height * 0.56 };
    map.fitToCoordinates({ coordinates: [...way, ...around], edgePadding });
    return () => {
      map.removePolyline(LINE_ID);
      map.removeMarker(PIN_ID);
    };
  }, [mapRef, gate, lat, lon, height, inverse]);
}
