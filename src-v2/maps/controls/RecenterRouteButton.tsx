import { type RefObject, use } from 'react';
import type { LatLngV2 } from '@/app/session/places';
import { MapContext } from '../map-context';
import { RecenterPill } from './RecenterPill';

interface RecenterRouteButtonProps {
  routeCoordsRef: RefObject<readonly LatLngV2[]>;
  bottomOffset: number;
}

const FIT_MS = 400;

/** Brings the camera back to the whole route. */
export function RecenterRouteButton({ routeCoordsRef, bottomOffset }: RecenterRouteButtonProps) {
  const { mapRef } = use(MapContext);
  return (
    <RecenterPill
      testID="edit_destination_recenter"
      accessibilityLabel="Recenter map on route"
      bottomOffset={bottomOffset}
      onRecenter={() =>
        mapRef.current?.fitToCoordinates({ coordinates: routeCoordsRef.current, duration: FIT_MS })
      }
    />
  );
}
