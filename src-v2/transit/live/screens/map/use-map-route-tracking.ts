/*
 * Keeps the map in step with the leg that is shown. One effect draws lines, pins and outlines, one
 * clears what belonged to the former leg, one moves the vehicle and one fits the camera. They
 * share the map handle from the context and do nothing while there is none. The vehicle's last
 * drawn state is held in a ref, since a glide needs the way from the former position. Callers get
 * `recenter` to bring everything into view again.
 */
import { use, useEffect, useEffectEvent, useRef } from 'react';
import type { LatLngV2 } from '@/app/session/places';
import { COORD_ON_PATH_THRESHOLD_IN_M } from '@/config/shared-constants';
import { computeHeading, findNearestPoint } from '@/maps/geometry/path-proximity';
import { MapContext } from '@/maps/map-context';
import type { MapHandle } from '@/maps/scene/map-handle';
import type { MarkerInput } from '@/maps/scene/marker-operations';
import type { PolylineInput } from '@/maps/scene/polyline-operations';

export interface MapRouteTrackingConfig {
  /** The camera is fitted anew when this changes. */
  trackingId: string;
  polylines: readonly PolylineInput[];
  markers: readonly MarkerInput[];
  /** The stations' outlines. */
  areas: readonly (readonly LatLngV2[] | undefined)[];
  /** `way` leads from where the vehicle is to the rider's stop. */
  liveVehicle?: { id: string; title: string; location: LatLngV2; way: readonly LatLngV2[] };
  fitTo: readonly LatLngV2[];
  topPadding: number;
  bottomPadding: number;
}

const VEHICLE = 'tracked-vehicle';
const ANIMATION_MS = 2000;
const MOST_STEPS = 5;
const AREA_LOOK = { strokeColor: '#016ACD', strokeWidth: 1, fillColor: 'rgba(1, 106, 205, 0.12)' };

/** The points of its way through which a vehicle glides to a new position. Off the way, it goes straight there. */
export function stepsTo(location: LatLngV2, way: readonly LatLngV2[]) {
  // The way's nearest point stands for the new position. At index 12 there are five steps, to the
  // points 3, 5, 8, 10 and 12. At index 1 there is one, and at index 0 none, as the vehicle is
  // still at the start of its way.
  const { index, distance } = findNearestPoint(way, location);
  if (distance > COORD_ON_PATH_THRESHOLD_IN_M) return [{ newPosition: location, rotation: 0 }];
  const count = index === 0 ? 0 : Math.min(Math.max(Math.round(index / 2), 1), MOST_STEPS);
  return Array.from({ length: count }, (_, step) => {
    const at = Math.ceil((index * (step + 1)) / count);
    // The heading is taken from the point just before the target and not from the last step's
    // target, so that the vehicle faces along the road where it arrives.
    const [from = location, newPosition = location] = [way[at - 1], way[at]];
    return { newPosition, rotation: computeHeading(from, newPosition) };
  });
}

function animate(map: MapHandle, location: LatLngV2, way: readonly LatLngV2[]) {
  const steps = stepsTo(location, way);
  // The steps share the two seconds: five take 400 ms each and start at 0, 400, 800, 1200 and 1600
  // ms. Without steps the division gives Infinity, which no timer uses.
  const animationDuration = ANIMATION_MS / steps.length;
  const timers = steps.map((step, i) =>
    setTimeout(
      () => map.moveMarker({ markerId: VEHICLE, animationDuration, ...step }),
      i * animationDuration,
    ),
  );
  return () => timers.forEach(clearTimeout);
}

/** Draws one leg with its pins and stations, and moves its vehicle along the road. The answer brings it all into view. */
export function useMapRouteTracking({
  trackingId,
  polylines,
  markers,
  areas,
  liveVehicle,
  fitTo,
  topPadding,
  bottomPadding,
}: MapRouteTrackingConfig) {
  const { mapRef } = use(MapContext);
  const shownVehicle = useRef(liveVehicle);

  useEffect(() => {
    const map = mapRef.current;
    // A line needs two points to be seen, so a shorter one is added hidden.
    for (const line of polylines) map?.addPolyline({ ...line, visible: line.coordinates.length > 1 });
    map?.addMarkersFromArray({ markersArray: markers });
    for (const [i, coordinates] of areas.entries())
      if (coordinates) map?.addPolygon({ id: `area-${i}`, coordinates, ...AREA_LOOK });
  }, [mapRef, polylines, markers, areas]);

  // The former id comes in as an argument, because an effect event reads the props of the latest
  // render. `areas` is therefore the new list, and the outlines that go are those with no entry in
  // it any more.
  const clear = useEffectEvent((ofTracking: string) => {
    const map = mapRef.current;
    for (const id of map?.getMarkers().keys() ?? []) if (id.startsWith(ofTracking)) map?.removeMarker(id);
    for (const [i, area] of areas.entries()) if (!area) map?.removePolygon({ polygonId: `area-${i}` });
  });
  // React runs this cleanup before the effects of the new render, so the old leg's pins are gone
  // before the new ones are added.
  useEffect(() => () => clear(trackingId), [trackingId]);

  const moveVehicle = useEffectEvent((_at: string) => {
    const [map, before] = [mapRef.current, shownVehicle.current];
    shownVehicle.current = liveVehicle;
    const isDrawn = map?.hasMarkerWithoutRouteId(VEHICLE);
    // The glide follows the former way, which starts at the former position. The new way starts
    // where the vehicle is now, so its nearest point would be the first and nothing would move. A
    // vehicle with another id is taken off and drawn anew instead. The returned cleanup stops
    // steps still to come once a newer position arrives.
    if (map && isDrawn && liveVehicle && before?.id === liveVehicle.id)
      return animate(map, liveVehicle.location, before.way);
    if (isDrawn) map?.removeMarker(VEHICLE);
    if (liveVehicle)
      map?.addMarker({
        id: VEHICLE,
        coordinate: liveVehicle.location,
        title: liveVehicle.title,
        multimodalVariant: 'Bus',
        zIndex: 150,
      });
    return undefined;
  });
  // As text, the id and position compare by value. A new object with the same content doesn't
  // start the glide again, and neither does a change of the way alone.
  const vehicleAt = JSON.stringify([liveVehicle?.id, liveVehicle?.location]);
  useEffect(() => moveVehicle(vehicleAt), [vehicleAt]);

  const recenter = () => {
    mapRef.current?.addMapPadding({ top: topPadding, bottom: bottomPadding });
    mapRef.current?.fitToCoordinates({ coordinates: fitTo });
  };
  // The parameters only name what sets off a new fit. `fitTo` and `topPadding` are read as they
  // are at that moment, but a change of them alone doesn't move the camera.
  const fitMapToRouteOnLoad = useEffectEvent((_trackingId: string, _bottomPadding: number) => recenter());
  useEffect(() => fitMapToRouteOnLoad(trackingId, bottomPadding), [trackingId, bottomPadding]);
  return recenter;
}
