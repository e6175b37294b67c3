/*
 * Two components that render nothing and instead draw on the map from MapContext: one keeps a
 * group of stop markers around the centre, the other a dashed line to a stop. Both draw in
 * effects, since they reach the map through a ref, and both take their drawing away when they
 * unmount.
 */
import { use, useEffect, useEffectEvent } from 'react';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LatLong } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { findNearbyStations } from '../../network/nearby-stations';

const GROUP = 'shuttle-stops';
const MOST_STOPS = 60;

interface ShuttleStopsMapLayerProps {
  stops: readonly TransportStation[];
  /** The middle of the map. */
  center?: LatLong;
  onStopTap(stop: TransportStation): void;
}

/** Marks the stops around the middle of the map. */
export function ShuttleStopsMapLayer({ stops, center, onStopTap }: ShuttleStopsMapLayerProps) {
  const { mapRef } = use(MapContext);
  const radius = useAppSelector(state => selectAppConfig(state).flowConfig.shuttleStopPlotRadiusMeters);
  const { lat, lon } = center ?? {};
  // As an effect event, this reads the current onStopTap without making a new callback a reason to
  // plot all markers again.
  const plot = useEffectEvent(() => {
    // Without a centre, or with a coordinate of 0, the empty list clears the group.
    const near = lat && lon ? findNearbyStations(lat, lon, stops, radius, undefined, MOST_STOPS) : [];
    mapRef.current?.syncMarkers(
      GROUP,
      near.map(stop => ({
        id: `shuttle-stop-${stop.code}`,
        coordinate: toLatLng(stop),
        iconType: 'multimodal',
        multimodalVariant: 'BusStop',
        zIndex: 1,
        onClick: () => onStopTap(stop),
      })),
    );
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these changes which stops are near
  useEffect(() => plot(), [lat, lon, stops, radius]);
  useEffect(() => () => mapRef.current?.syncMarkers(GROUP, []), [mapRef]);
  return null;
}

const WALK_LINE = 'shuttle-walk-line';

/** The way on foot from the pin to the stop that serves it. */
export function WalkToStop({ walkLine }: { walkLine?: readonly LatLong[] }) {
  const { mapRef } = use(MapContext);
  // The picker builds a new array for the line when it renders, so the text of its points serves
  // as the dependency, and equal points leave the line alone. Without a line the key is undefined
  // and nothing is drawn.
  const key = JSON.stringify(walkLine?.map(toLatLng));
  useEffect(() => {
    const map = mapRef.current;
    const coordinates = key ? JSON.parse(key) : undefined;
    if (coordinates) {
      map?.addPolyline({
        id: WALK_LINE,
        coordinates,
        strokeColor: '#8E8B8F',
        strokeWidth: 3,
        lineDashPattern: [2, 8],
      });
    }
    return () => map?.hidePolyline(WALK_LINE);
  }, [mapRef, key]);
  return null;
}
