import type { LatLngV2 } from '@/app/session/places';
import { toLatLng } from '../geometry/spherical-geometry';
import type { MapHandle } from '../scene/map-handle';
import type { MarkerInput } from '../scene/marker-operations';
import type { PolylineInput } from '../scene/polyline-operations';

export interface LegDrawing {
  coordinates: LatLngV2[];
  color: string;
  legMode: string;
  stops?: readonly { lat?: number; lon?: number; name?: string }[];
  serviceTierName?: string;
  lineDashPattern?: readonly number[];
}

const JOURNEY = 'defaultRoute';
const LINE_WIDTH = 7;
const DASHED_WIDTH = 4;
const TOP_MARKER = 99;
const MOVE_MS = 500;

function variantOf({ legMode, serviceTierName }: LegDrawing) {
  const tier = legMode === 'Taxi' ? serviceTierName?.toLowerCase() : undefined;
  if (tier?.includes('auto')) return 'AutoBeforeRide';
  return tier?.includes('bike') ? 'BikeBeforeRide' : `${legMode}BeforeRide`;
}

/**
 * Draws a whole journey in place of the one before: a line for each entry of each
 * leg, its two ends, and its stops. The first and last stop have their names.
 */
export function multiModelDrawRoute(
  map: MapHandle,
  legs: Readonly<Record<number, readonly LegDrawing[] | undefined>>,
  { startTitle = '', endTitle = '', showStops = false } = {},
) {
  const lines: PolylineInput[] = [];
  const markers: MarkerInput[] = [];
  // Where the rider changes, two lines have the same stop.
  const named = new Set<string>();
  // Whole numbers as keys come in ascending order.
  for (const [position, entries = []] of Object.values(legs).entries()) {
    for (const [index, entry] of entries.entries()) {
      const { coordinates, color, lineDashPattern, stops = [] } = entry;
      const name = `${position}-${index}`;
      const addEnd = (id: string, coordinate: LatLngV2 | undefined, title: string, zIndex: number) => {
        const look = {
          iconType: 'multimodal',
          multimodalVariant: variantOf(entry),
          title: showStops ? '' : title,
        };
        if (coordinate) markers.push({ id, coordinate, zIndex, ...look });
      };
      addEnd(`routeStart-${name}`, coordinates[0], startTitle, TOP_MARKER - position - 1);
      addEnd(`routeEnd-${name}`, coordinates.at(-1), endTitle, 3);
      for (const [place, { lat, lon, name: title = '' }] of (showStops ? stops : []).entries()) {
        if (!lat || !lon) continue;
        const isNamed = (place === 0 || place === stops.length - 1) && !named.has(title);
        if (isNamed) named.add(title);
        markers.push({
          id: `stop-${name}-${place}`,
          coordinate: toLatLng({ lat, lon }),
          iconType: 'stops',
          title: isNamed ? title : '',
        });
      }
      const strokeWidth = lineDashPattern ? DASHED_WIDTH : LINE_WIDTH;
      lines.push({ id: `polyline-${name}`, coordinates, strokeColor: color, strokeWidth, lineDashPattern });
    }
  }
  if (lines.length === 0) return;
  if (map.hasRoute(JOURNEY)) map.removeRoute(JOURNEY);
  for (const line of lines) map.addPolyline(line);
  map.addMarkersFromArray({ markersArray: markers });
  map.buildRoute(
    JOURNEY,
    lines.map(({ id }) => id),
    markers.map(({ id }) => id),
  );
}

export interface LegTracking {
  routeId: string;
  /** The leg is over: all of it leaves the map. */
  removeDataFlag?: boolean;
  polyline: readonly PolylineInput[];
  marker: readonly MarkerInput[];
  /** Pins that stand where their vehicle is. A bus's `markerKey` names its vehicle. */
  vehicleMarker: readonly Omit<MarkerInput, 'coordinate'>[];
  travelMode: string;
  trackingPositionLatLng: readonly { vehicleId: string; position: { lat: number; lon: number } }[];
  calloutText?: string;
}

/**
 * A vehicle's pin that is still to be drawn, the id of one that is drawn and glides on,
 * or nothing without a position.
 */
function addTrackingPositionMarker(
  map: MapHandle,
  leg: LegTracking,
  pin: LegTracking['vehicleMarker'][number],
): MarkerInput | string | [] {
  const { routeId, trackingPositionLatLng: positions, calloutText: title = '' } = leg;
  const tracked =
    leg.travelMode === 'Bus' ? positions.find(each => each.vehicleId === pin.markerKey) : positions[0];
  const isDrawn = map.hasMarker(routeId, pin.id);
  if (!tracked?.position.lat) return isDrawn ? pin.id : [];
  const coordinate = toLatLng(tracked.position);
  if (!isDrawn) return { zIndex: TOP_MARKER, ...pin, title, coordinate };
  map.addMarker({ zIndex: TOP_MARKER, ...pin, title, coordinate });
  map.moveMarker({ markerId: pin.id, newPosition: coordinate, animationDuration: MOVE_MS });
  return pin.id;
}

/**
 * Keeps the lines, pins and vehicles of one leg current while it is followed.
 * @public No screen uses it: the live journey draws its own legs.
 */
export function updateMultiModalTrackingRoute(map: MapHandle, leg: LegTracking) {
  const { routeId, polyline } = leg;
  if (leg.removeDataFlag) return map.hasRoute(routeId) ? map.removeRoute(routeId) : undefined;
  for (const line of polyline) map.addPolyline(line);

  const vehicles = leg.vehicleMarker.flatMap(pin => addTrackingPositionMarker(map, leg, pin));
  map.syncMarkers(routeId, [...leg.marker, ...vehicles]);
  map.buildRoute(
    routeId,
    polyline.map(({ id }) => id),
    map.getMarkerArray(routeId),
  );
}
