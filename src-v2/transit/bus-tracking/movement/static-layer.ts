/*
 * Draws paths as polylines and fixed points as markers on one map. The layer remembers the line
 * ids of its last `show`, so that the next one can take away those that are gone, while markers
 * are handed over as a whole list under the group's id. Paths first pass through `linesOf`, which
 * may drop one or split it in two. Captions go last, through a helper that other layers can use
 * too.
 */
import { areCoordsEqual, getClosestPointOnPath } from '@/maps/geometry/path-proximity';
import type { MapHandle } from '@/maps/scene/map-handle';
import { calculateMovementRotation, directMoveMs } from './plan-move';
import type { StaticMarker, TrackedPath } from './tracked-records';

export const USER_MARKER_ID = 'user-location';
const USER_Z_INDEX = 100_101;
const GREYED = '#AAA9A8';

function linesOf({ id, coordinates, style, highlightUntil }: TrackedPath) {
  const line = { id, coordinates, strokeColor: '#000000', strokeWidth: 3, ...style };
  if (line.strokeWidth === 0 || coordinates.length < 2) return [];
  if (!highlightUntil) return [line];
  // Both pieces keep vertex `at`, so they join without a gap: with five points and `at` 2, the
  // first gets points 0 to 2 and the grey one 2 to 4.
  const { segmentIndex: at } = getClosestPointOnPath(highlightUntil, coordinates);
  return [
    { ...line, coordinates: coordinates.slice(0, at + 1) },
    { ...line, id: `${id}-greyed`, coordinates: coordinates.slice(at), strokeColor: GREYED },
  ];
}

export function setCaption(map: MapHandle, id: string, caption: string) {
  if (map.getMarkers().get(id)?.title !== caption) map.updateCalloutText(id, caption);
}

/** Keeps lines and stops on a map. It touches only what has changed, and only what it drew itself. */
export function createStaticLayer(map: MapHandle, groupId: string) {
  let lineIds: string[] = [];

  function show(paths: readonly TrackedPath[], markers: readonly StaticMarker[], animationDuration = 0) {
    const lines = paths.flatMap(linesOf);
    for (const id of lineIds) if (!lines.some(line => line.id === id)) map.removePolyline(id);
    for (const line of lines) map.addPolyline(line);
    lineIds = lines.map(line => line.id);

    // The old position is read from the map, so this loop must run before the sync hands over the
    // new one. A marker not yet on the map has nothing to glide from and is left to the sync.
    for (const { id: markerId, location } of markers) {
      const before = map.getMarkers().get(markerId)?.coordinate;
      if (!before || areCoordsEqual(before, location)) continue;
      const isSignificant = calculateMovementRotation(before, location) !== undefined;
      map.moveMarker({
        markerId,
        newPosition: location,
        animationDuration: directMoveMs(isSignificant, animationDuration),
      });
    }
    map.syncMarkers(
      groupId,
      markers.map(({ location, style, ...marker }, i) => ({
        ...marker,
        ...style,
        coordinate: location,
        zIndex: marker.id === USER_MARKER_ID ? USER_Z_INDEX : i + 1,
      })),
    );
    map.updateMarkersEta(markers);
    for (const { id, title = '' } of markers) setCaption(map, id, title);
  }

  return { show, clear: () => show([], []) };
}
