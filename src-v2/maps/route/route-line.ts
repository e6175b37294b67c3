import type { LatLngV2 } from '@/app/session/places';
import { getTranslationString } from '@/i18n/translate';
import { isCoordinateOnPath } from '../geometry/path-proximity';
import type { MapHandle } from '../scene/map-handle';
import {
  AFTER_PREVIOUS_DROP_ID,
  DEFAULT_ROUTE_POLYLINE_ID,
  PREVIOUS_DROP_MARKER_ID,
  ROUTE_STROKE_COLOR,
  TO_PREVIOUS_DROP_ID,
} from './route-ids';

type Path = readonly LatLngV2[];

const NEW_DROP_TOLERANCE = 50;
const KNOWN_DROP_TOLERANCE = 150;
const NOT_THE_RIDERS = '#9AA7B8';

const drawLine = (
  map: MapHandle,
  id: string,
  coordinates: Path,
  strokeColor: string,
  strokeColors?: readonly string[],
) => map.addPolyline({ id, coordinates, strokeColor, strokeColors });

function clearSplit(map: MapHandle) {
  map.hidePolyline(TO_PREVIOUS_DROP_ID);
  map.hidePolyline(AFTER_PREVIOUS_DROP_ID);
}

/** The way to the previous rider's drop in grey, the way from there in the route's colour. */
function drawSplit(map: MapHandle, route: Path, split: number, start: number) {
  map.hidePolyline(DEFAULT_ROUTE_POLYLINE_ID);
  if (start < split) drawLine(map, TO_PREVIOUS_DROP_ID, route.slice(start, split + 1), NOT_THE_RIDERS);
  else map.hidePolyline(TO_PREVIOUS_DROP_ID);
  drawLine(map, AFTER_PREVIOUS_DROP_ID, route.slice(Math.max(start, split)), ROUTE_STROKE_COLOR);
}

function drawWhole(map: MapHandle, path: Path, strokeColors?: readonly string[]) {
  clearSplit(map);
  const colors = strokeColors?.length === path.length ? strokeColors : undefined;
  if (path.length > 1) drawLine(map, DEFAULT_ROUTE_POLYLINE_ID, path, ROUTE_STROKE_COLOR, colors);
}

/**
 * Draws a new route, split where the driver first drops another rider. Gives that
 * rider's marker when there is one.
 */
export function drawRouteLine(
  map: MapHandle,
  route: Path,
  previousDrop?: LatLngV2,
  colors?: readonly string[],
) {
  const split = previousDrop ? isCoordinateOnPath(route, previousDrop, NEW_DROP_TOLERANCE) : -1;
  const coordinate = route[split];
  if (!coordinate) {
    drawWhole(map, route, colors);
    return undefined;
  }
  drawSplit(map, route, split, 0);
  return {
    id: PREVIOUS_DROP_MARKER_ID,
    coordinate,
    iconType: 'lastDrop',
    title: getTranslationString('CompletingDropOffNearby'),
    zIndex: 3,
  };
}

/**
 * Draws what is left of a route for a vehicle that has passed vertex `start`.
 * `rest` begins at the vehicle itself.
 */
export function drawRestOfRoute(
  map: MapHandle,
  route: Path,
  start: number,
  rest: Path,
  options: { isPickup: boolean; strokeColors?: readonly string[] },
) {
  const previousDrop = options.isPickup ? map.getMarkers().get(PREVIOUS_DROP_MARKER_ID) : undefined;
  const split = previousDrop ? isCoordinateOnPath(route, previousDrop.coordinate, KNOWN_DROP_TOLERANCE) : -1;
  if (split >= 0) {
    drawSplit(map, route, split, start);
    return;
  }
  const { strokeColors } = options;
  drawWhole(map, rest, strokeColors?.length === route.length ? strokeColors.slice(start) : undefined);
}
