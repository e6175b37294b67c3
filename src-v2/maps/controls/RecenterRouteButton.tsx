/*
 * Connects `RecenterPill` with the map's handle, so that a press fits the camera to the route's
 * points.
 */
import { type RefObject, use } from 'react';
import type { LatLngV2 } from '@/app/session/places';
import { useTranslate } from '@/i18n/translate';
import { MapContext } from '../map-context';
import { mapsLabels } from '../maps-labels';
import { RecenterPill } from './RecenterPill';

interface RecenterRouteButtonProps {
  /**
   * Read at the moment of the press, so the newest route counts although changing a ref renders
   * nothing.
   */
  routeCoordsRef: RefObject<readonly LatLngV2[]>;
  bottomOffset: number;
}

/**
 * Milliseconds that the camera takes to get there.
 */
const FIT_MS = 400;

/** Brings the camera back to the whole route. */
export function RecenterRouteButton({ routeCoordsRef, bottomOffset }: RecenterRouteButtonProps) {
  const t = useTranslate();
  const { mapRef } = use(MapContext);
  return (
    <RecenterPill
      testID="edit_destination_recenter"
      accessibilityLabel={t(mapsLabels.RecenterMapOnRoute)}
      bottomOffset={bottomOffset}
      onRecenter={() =>
        mapRef.current?.fitToCoordinates({ coordinates: routeCoordsRef.current, duration: FIT_MS })
      }
    />
  );
}
