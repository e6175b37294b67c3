import { use, useEffect, useEffectEvent, useRef } from 'react';
import type { LatLngV2 } from '@/app/session/places';
import { COORD_ON_PATH_THRESHOLD_IN_M } from '@/config/shared-constants';
import { computeHeading, findNearestPoint } from '@/maps/geometry/path-proximity';
import { MapContext } from '@/maps/map-context';
import type { MapHandle } from '@/maps/scene/map-handle';
import type { MarkerInput } from '@/maps/scene/marker-operations';
import type { PolylineInput } from '@/maps/scene/polyline-operations';

type Path = readonly LatLngV2[];
type MarkerConfig = Omit<MarkerInput, 'id' | 'coordinate'>;
type PolylineConfig = Omit<PolylineInput, 'id' | 'coordinates'>;

export interface MapRouteTrackingConfig {
  /** When it changes, the pins are drawn and the camera is fitted anew. */
  trackingId: string;
  routeCoordinates: Path;
  polylineConfig: PolylineConfig;
  sourceLocation?: LatLngV2;
  sourceMarkerConfig: MarkerConfig;
  destinationLocation: LatLngV2;
  destinationMarkerConfig: MarkerConfig;
  /** The stops on the way. */
  waypointMarkersConfig?: { points: Path };
  /** The stations' outlines. */
  sourceArea?: Path;
  destinationArea?: Path;
  liveVehicleLocation?: LatLngV2;
  /** `way` leads from the vehicle to the rider's stop, and `passed` to the vehicle. */
  vehicleMarkerConfig?: {
    vehicleId: string;
    way: Path;
    passed: Path;
    polylineConfig: PolylineConfig;
    getCalloutText(): string;
  };
  /** The camera shows the vehicle's way in place of the route. */
  autoFitMapToVehicle: boolean;
  /** How long the vehicle takes to glide to a new position, in milliseconds. */
  animationPollingInterval: number;
  topPadding: number;
  bottomPadding: number;
}

const VEHICLE = 'tracked-vehicle';
const MOST_STEPS = 5;
const AREA_LOOK = { strokeColor: '#016ACD', strokeWidth: 1, fillColor: 'rgba(1, 106, 205, 0.12)' };

/**
 * The points through which a vehicle glides along its way to a new position. If that lies
 * off the route, it goes straight there; if it lies behind the vehicle, the vehicle stays.
 */
export function stepsTo(location: LatLngV2, way: Path, passed: Path = []) {
  const { index, distance } = findNearestPoint(way, location);
  if (distance > COORD_ON_PATH_THRESHOLD_IN_M) {
    const isBehind = findNearestPoint(passed, location).distance <= COORD_ON_PATH_THRESHOLD_IN_M;
    return isBehind ? [] : [{ newPosition: location, rotation: 0 }];
  }
  const count = index === 0 ? 0 : Math.min(Math.max(Math.round(index / 2), 1), MOST_STEPS);
  return Array.from({ length: count }, (_, step) => {
    const at = Math.ceil((index * (step + 1)) / count);
    const [from = location, newPosition = location] = [way[at - 1], way[at]];
    return { newPosition, rotation: computeHeading(from, newPosition) };
  });
}

function animate(map: MapHandle, steps: ReturnType<typeof stepsTo>, totalMs: number) {
  const animationDuration = totalMs / steps.length;
  const timers = steps.map((step, i) =>
    setTimeout(
      () => map.moveMarker({ markerId: VEHICLE, animationDuration, ...step }),
      i * animationDuration,
    ),
  );
  return () => timers.forEach(clearTimeout);
}

function draw(map: MapHandle, config: MapRouteTrackingConfig) {
  const { trackingId, sourceLocation, vehicleMarkerConfig: vehicle } = config;
  const line = (id: string, coordinates: Path = [], look?: PolylineConfig) =>
    map.addPolyline({ id, coordinates, visible: coordinates.length > 1, ...look });
  line('vehicle-way', vehicle?.way, vehicle?.polylineConfig);
  line('leg-route', config.routeCoordinates, config.polylineConfig);

  const pin = (name: string | number, coordinate: LatLngV2, look: MarkerConfig) => ({
    id: `${trackingId}-${name}`,
    coordinate,
    ...look,
  });
  map.addMarkersFromArray({
    markersArray: [
      ...(config.waypointMarkersConfig?.points.map((point, i) => pin(i, point, { iconType: 'stops' })) ?? []),
      ...(sourceLocation ? [pin('source', sourceLocation, config.sourceMarkerConfig)] : []),
      pin('destination', config.destinationLocation, config.destinationMarkerConfig),
    ],
  });
  for (const id of ['sourceArea', 'destinationArea'] as const) {
    const coordinates = config[id];
    if (coordinates) map.addPolygon({ id, coordinates, ...AREA_LOOK });
    else if (map.hasPolygonWithoutRouteId(id)) map.removePolygon({ polygonId: id });
  }
}

/**
 * Draws one leg with its pins and stations, and moves its vehicle
 * along the road. Returns a function that brings the leg into view.
 */
export function useMapRouteTracking(config: MapRouteTrackingConfig) {
  const {
    trackingId,
    liveVehicleLocation: location,
    vehicleMarkerConfig: vehicle,
    topPadding,
    bottomPadding,
  } = config;
  const { mapRef } = use(MapContext);
  const shownVehicle = useRef(vehicle);

  useEffect(() => {
    if (mapRef.current) draw(mapRef.current, config);
  }, [mapRef, config]);
  useEffect(() => {
    const map = mapRef.current;
    return () => {
      for (const id of map?.getMarkers().keys() ?? []) if (id.startsWith(trackingId)) map?.removeMarker(id);
    };
  }, [mapRef, trackingId]);

  const moveVehicle = useEffectEvent((_at: string) => {
    const [map, before] = [mapRef.current, shownVehicle.current];
    const isDrawn = map?.hasMarkerWithoutRouteId(VEHICLE);
    if (map && isDrawn && location && before && before.vehicleId === vehicle?.vehicleId) {
      const steps = stepsTo(location, before.way, before.passed);
      // If the marker doesn't move, its next position is still looked up on the old way.
      if (steps.length > 0) shownVehicle.current = vehicle;
      return animate(map, steps, config.animationPollingInterval);
    }
    shownVehicle.current = vehicle;
    if (isDrawn) map?.removeMarker(VEHICLE);
    if (location)
      map?.addMarker({
        id: VEHICLE,
        coordinate: location,
        title: vehicle?.getCalloutText(),
        multimodalVariant: 'Bus',
        zIndex: 150,
      });
    return undefined;
  });
  const vehicleAt = JSON.stringify([vehicle?.vehicleId, location]);
  useEffect(() => moveVehicle(vehicleAt), [vehicleAt]);

  const recenter = () => {
    mapRef.current?.addMapPadding({ top: topPadding, bottom: bottomPadding });
    mapRef.current?.fitToCoordinates({
      coordinates: config.autoFitMapToVehicle && vehicle ? vehicle.way : config.routeCoordinates,
    });
  };
  const fitMapToRouteOnLoad = useEffectEvent((_trackingId: string, _bottomPadding: number) => recenter());
  useEffect(() => fitMapToRouteOnLoad(trackingId, bottomPadding), [trackingId, bottomPadding]);
  return recenter;
}
