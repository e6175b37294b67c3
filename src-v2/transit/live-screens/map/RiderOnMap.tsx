/*
 * Holds two pieces of the live map: a function that turns a leg into its line, and a component
 * that renders nothing but keeps one marker at the rider's latest fix.
 */
import { use, useEffect } from 'react';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import type { LegDrawing } from '@/maps/route/journey-drawing';
import { isFinished, type LiveJourneyLeg } from '../../journey/live-leg';
import { useRiderFix } from '../../live/engine/use-journey';
import { getMmStrokeColor } from '../../modes/modes';

const RIDER = 'live-rider';
const TRAVELLED = '#B9BDC6';
const WALK_DASHES = [5, 5, 5, 5];

/**
 * A finished leg is grey whatever its line. Otherwise the first line colour wins, with the travel
 * mode's colour as the fallback.
 */
export const drawingOf = (leg: LiveJourneyLeg): LegDrawing => ({
  coordinates: leg.staticInfo.filteredRouteWaypoints.map(toLatLng),
  color: isFinished(leg)
    ? TRAVELLED
    : (leg.staticInfo.lineColor?.[0] ?? getMmStrokeColor(leg.staticInfo.travelMode)),
  legMode: leg.staticInfo.travelMode,
  serviceTierName: leg.transitMode,
  lineDashPattern: leg.transitMode === 'WALK' ? WALK_DASHES : undefined,
});

/**
 * Marks the rider's position as the engine knows it. A
 * component of its own, so that a new fix redraws nothing else.
 */
export function RiderOnMap({ journeyId }: { journeyId: string }) {
  const { mapRef } = use(MapContext);
  const fix = useRiderFix(journeyId);
  // The first fix adds the marker; later ones find it by the fixed `RIDER` id and glide it there
  // within a second, so there is one marker and not a trail.
  useEffect(() => {
    const map = mapRef.current;
    if (!map || !fix) return;
    if (map.hasMarkerWithoutRouteId(RIDER))
      map.moveMarker({ markerId: RIDER, newPosition: toLatLng(fix), animationDuration: 1000 });
    else map.addMarker({ id: RIDER, coordinate: toLatLng(fix), iconType: 'you', zIndex: 200 });
  }, [fix, mapRef]);
  return null;
}
