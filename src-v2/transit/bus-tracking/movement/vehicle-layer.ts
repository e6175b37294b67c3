/*
 * Keeps a record for each vehicle id and brings the map's markers in line with every new report.
 * `show` first ages or removes the vehicles that the report lacks, then goes through the reported
 * ones: a known vehicle is moved in steps by `play`, a new one comes back as a marker and is added
 * in one batch with the others. The records in `shown` tie this together, as they hold the latest
 * entity, the time it was last seen and the timer of a running glide.
 */
import type { MapHandle } from '@/maps/scene/map-handle';
import { type MoveStep, type MoveTiming, placeVehicle, planMove } from './plan-move';
import { setCaption } from './static-layer';
import type { TrackedEntity, TrackedPath } from './tracked-records';

const RETAINED_MS = 180_000;
const Z_INDEX = 100;

interface Shown {
  entity: TrackedEntity;
  lastSeenAt: number;
  /** Waits for the next step of a glide. */
  timer?: ReturnType<typeof setTimeout>;
}

/** Equal for two reports that would look the same on the map. */
const fingerprintOf = ({ location, pathId, style }: TrackedEntity) =>
  [
    location.latitude.toFixed(5),
    location.longitude.toFixed(5),
    Math.round((style.rotation ?? 0) / 5),
    pathId,
  ].join();

/**
 * Rounds down: 59,999 ms gives 59s, 60,000 ms gives 1m and 150,000 ms gives 2m.
 */
function lastSeenCaption(agoMs: number) {
  const seconds = Math.floor(agoMs / 1000);
  return seconds < 60 ? `Updated ${seconds}s ago` : `Updated ${Math.floor(seconds / 60)}m ago`;
}

/** Shows moving vehicles on a map. A marker moves only when its vehicle's report has changed. */
export function createVehicleLayer(map: MapHandle) {
  const shown = new Map<string, Shown>();

  // Takes one step and leaves the rest to a timer that fires when the step's duration is over. The
  // old timer is cleared first, so a new plan replaces the steps still waiting and the two don't
  // pull the marker in turns.
  function play(vehicle: Shown, [step, ...rest]: readonly MoveStep[]) {
    clearTimeout(vehicle.timer);
    if (!step) return;
    const { position: newPosition, rotation, duration } = step;
    map.moveMarker({
      markerId: vehicle.entity.id,
      newPosition,
      rotation,
      animationDuration: duration,
      rotationDuration: duration,
      useShortestRotation: true,
    });
    if (rest.length > 0) vehicle.timer = setTimeout(() => play(vehicle, rest), duration);
  }

  // The timer has to go with the record, or a waiting step would move a marker that is gone. An id
  // without a record never reaches the map.
  function remove(id: string) {
    clearTimeout(shown.get(id)?.timer);
    if (shown.delete(id) && map.hasMarkerWithoutRouteId(id)) map.removeMarker(id);
  }

  function markerFor(entity: TrackedEntity, path: TrackedPath) {
    const { id, style, captionText: title, serviceSubTypes } = entity;
    const { position: coordinate, rotation } = placeVehicle(entity, path.coordinates);
    const { iconType, multimodalVariant, opacity, flat, iconScale: markerScale } = style;
    // Looks the entity up at the press, so a marker added long ago still calls the handler of the
    // latest report.
    const markerOnPress = () => shown.get(id)?.entity.onClick?.();
    return {
      id,
      coordinate,
      rotation,
      title,
      serviceSubTypes,
      iconType,
      multimodalVariant,
      opacity,
      flat,
      markerScale,
      markerOnPress,
      onClick: markerOnPress,
      zIndex: Z_INDEX,
      calloutTextProps: { numberOfLines: 2 },
    };
  }

  /** Moves a vehicle that is on the map. For any other it gives the marker to add. */
  function processEntity(entity: TrackedEntity, path: TrackedPath, timing: MoveTiming) {
    const { id, style } = entity;
    // Android copies a marker's picture once, so another size needs another marker.
    if (shown.get(id)?.entity.style.iconScale !== style.iconScale) remove(id);
    // Read after the possible removal, so a vehicle whose size has changed counts as new and gets
    // a fresh marker.
    const vehicle = shown.get(id);
    if (!vehicle) {
      shown.set(id, { entity, lastSeenAt: Date.now() });
      return markerFor(entity, path);
    }
    const before = vehicle.entity;
    // The record is changed in place because a waiting timer holds on to this same object, and
    // `play` must find that timer in it.
    Object.assign(vehicle, { entity, lastSeenAt: Date.now() });
    if (style.opacity !== before.style.opacity) map.setMarkerOpacity(id, style.opacity ?? 1);
    setCaption(map, id, entity.captionText);
    // Small jitter starts no new glide: five decimals are about a metre, and rotations of 11 and
    // 12 degrees both round to 2.
    if (fingerprintOf(before) !== fingerprintOf(entity))
      play(vehicle, planMove(before.location, entity, path.coordinates, timing));
    return undefined;
  }

  return {
    show(entities: readonly TrackedEntity[], paths: readonly TrackedPath[], timing: MoveTiming) {
      for (const [id, { entity, lastSeenAt }] of shown) {
        if (entities.some(each => each.id === id)) continue;
        const agoMs = Date.now() - lastSeenAt;
        if (entity.style.blur || agoMs >= RETAINED_MS) remove(id);
        else setCaption(map, id, lastSeenCaption(agoMs));
      }
      const markersArray = entities.flatMap(entity => {
        const path = paths.find(({ id }) => id === entity.pathId);
        return (path && processEntity(entity, path, timing)) ?? [];
      });
      map.addMarkersFromArray({ markersArray, forceUpdate: true });
    },
    clear() {
      for (const id of shown.keys()) remove(id);
    },
  };
}
