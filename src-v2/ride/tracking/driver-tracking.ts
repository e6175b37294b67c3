import type { RouteInfo } from '@/api/entities/rides/ride-search';
import { logger } from '@/app/log/logger';
import type { LatLngV2 } from '@/app/session/places';
import { store } from '@/app/store/store';
import type { GetDriverLocResp } from '@/booking/endpoints/driver-location-endpoint';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { selectAppConfig } from '@/config/selectors';
import { COORD_ON_PATH_THRESHOLD_IN_M } from '@/config/shared-constants';
import { computeLength, getClosestPointOnPath, getDistanceBtwPoints } from '@/maps/geometry/path-proximity';
import { fromLatLng, toLatLng } from '@/maps/geometry/spherical-geometry';
import type { useMapRoute } from '@/maps/route/use-map-route';
import { onEditDestinationClick, selectCanChange } from '../shared/changes/change-rules';
import { createDistanceAnnouncer } from './announce-distance';
import { type DriveTarget, keyOfTarget, pointsOf, selectDriveTarget } from './drive-target';
import type { FleetEngineRoute } from './fleet-engine/fleet-engine-slice';
import { type CarPosition, planMovement } from './movement';
import { noteRoadAhead } from './road-ahead';
import { selectTrafficSpans } from './route-traffic';
import { type TrackedRoute, trackedRouteOf } from './tracked-route';

type Drawing = ReturnType<typeof useMapRoute>;

interface TrackingHost {
  drawing: Pick<
    Drawing,
    | 'drawTrackingRoute'
    | 'redrawRouteWOTrackingMarker'
    | 'moveTrackingMarker'
    | 'updateTrackingRoute'
    | 'cancelTrackingAnimation'
  >;
  fetchRoute(driverLocation: LatLngV2, target: DriveTarget): Promise<RouteInfo | undefined>;
  /** The road that is still ahead of the car, told after each route and each movement. */
  onProgress(ahead: readonly LatLngV2[], isNewRoute: boolean): void;
  /** What Fleet Engine tells of the ride, as far as it is fresh. */
  fleetEngine?(): { route?: FleetEngineRoute; movementMs?: number };
  situation(): { mapReady: boolean; isScreenFocused: boolean };
}

export const MOVEMENT_MS = 1800;
/** Routes for one target are asked for no more often than this. */
const ROUTE_GAP_MS = 5000;
const REDRAW_MS = 500;
/** So near to the pickup no road is asked for. */
const THERE_METRES = 60;
/** Positions of a standing car differ by this much. */
const STANDING_METRES = 3;

/** A road of Fleet Engine's is another one when it starts or ends this far from the drawn one. */
const NEW_ROAD_METRES = { start: 20, end: 30 };
/** A road that ends farther than this from the target leads to an earlier one. */
const OFF_TARGET_METRES = 300;

const gap = (a?: LatLngV2, b?: LatLngV2) => (a && b ? getDistanceBtwPoints(a, b) : Number.POSITIVE_INFINITY);

/** Follows a driver on the map: along the road, and with a new road where the driver takes one. */
export function createDriverTracking(bookingId: string, host: TrackingHost) {
  const { drawing } = host;
  const announceDriverDistance = createDistanceAnnouncer();
  let route: TrackedRoute | undefined;
  let car: CarPosition = { index: 0 };
  /** The target of the road, and the one for which a road was last asked. */
  let targetKey = '';
  let asked = { key: '', at: 0 };
  let lastUpdate = Number.NEGATIVE_INFINITY;
  let isDrawn = false;
  let isFleetEngineRoad = false;
  let isMoving = false;
  let isOn = true;

  const targetNow = () => selectDriveTarget(store.getState(), bookingId);

  /** Tells the operators why a car has no road on the map. */
  function report(problem: string, { rideId, isPickup }: DriveTarget, facts: Record<string, unknown> = {}) {
    const { bookedSource, bookedStops } = selectBookingWithId(store.getState(), bookingId);
    logger.logWarnWithPayload(problem, 'driver_tracking', {
      rideId,
      status: isPickup ? 'NEW' : 'INPROGRESS',
      hasSource: !!bookedSource,
      hasDestination: bookedStops.length > 0,
      ...facts,
    });
  }

  function noteDistance(target: DriveTarget, road: TrackedRoute, metres: number) {
    const { isFollowed } = selectBookingWithId(store.getState(), bookingId);
    if (target.isPickup && !isFollowed) announceDriverDistance(target.rideId, metres);
    return noteRoadAhead(target, road, metres);
  }

  /** Fleet Engine's road, when it is fresh and leads to the target. */
  function fleetEngineRoad(target: DriveTarget) {
    const told = host.fleetEngine?.().route;
    if (!told) return undefined;
    const info = { points: told.points.map(({ lat, lng }) => ({ lat, lon: lng })), snappedWaypoints: [] };
    const path = info.points.map(toLatLng);
    const leadsThere = gap(path.at(-1), pointsOf(target).at(-1)) < OFF_TARGET_METRES;
    return leadsThere
      ? { info, path, traffic: told.traffic, remainingMetres: told.remainingDistanceMeters }
      : undefined;
  }

  function drawRoute(target: DriveTarget, { points, strokeColors }: TrackedRoute, srcText: string) {
    // All pins call the same press handler, so editing is offered only if the destination is the only pin.
    const canEdit =
      !target.isPickup &&
      target.places.length === 1 &&
      selectCanChange(store.getState(), bookingId, 'destination');
    const look = {
      coordinates: points,
      isPickup: target.isPickup,
      destinationPoints: pointsOf(target),
      destinationTitles: target.places.map(({ title }) => title),
      destAddress: target.places.at(-1)?.title,
      driverPrevRideDest: target.previousDrop,
      passedStops: target.passedStops,
      strokeColors,
      showEditIcon: canEdit,
      onDestClick: canEdit ? () => onEditDestinationClick(bookingId) : undefined,
    };
    if (isDrawn) {
      drawing.redrawRouteWOTrackingMarker(look);
      drawing.moveTrackingMarker({ route: points, currIdx: 0, calloutText: srcText, duration: REDRAW_MS });
    } else {
      const { mapReady } = host.situation();
      if (!mapReady) report('draw_noop', target, { mapReady, coordsCount: points.length });
      drawing.drawTrackingRoute({ ...look, srcText, vehicleVariant: target.vehicleVariant });
      isDrawn = mapReady;
    }
  }

  /** Follows the driver on another road from now on. Movements on the old one end. */
  function handleRouteChange(
    target: DriveTarget,
    found: RouteInfo,
    fleetEngineTraffic?: FleetEngineRoute['traffic'],
  ) {
    const { enableRouteTrafficColors } = selectAppConfig(store.getState()).flowConfig;
    const spans = selectTrafficSpans({
      fleetEngineTraffic,
      routeTrafficSegments: found.trafficSegments,
      enableRouteTrafficColors,
    });
    const tracked = trackedRouteOf(found, spans);
    if (tracked.points.length === 0) return;
    if (isMoving) drawing.cancelTrackingAnimation();
    route = tracked;
    car = { index: 0 };
    targetKey = keyOfTarget(target);
    isFleetEngineRoad = fleetEngineTraffic !== undefined;
    drawRoute(target, tracked, noteDistance(target, tracked, tracked.length));
    host.onProgress(tracked.points, true);
  }

  async function askForRoute(driverLocation: LatLngV2, target: DriveTarget) {
    const key = keyOfTarget(target);
    const at = Date.now();
    if (key === asked.key && Math.abs(at - asked.at) < ROUTE_GAP_MS) return;
    asked = { key, at };
    const told = fleetEngineRoad(target);
    if (told) return handleRouteChange(target, told.info, told.traffic);
    // A rental without a next stop has a car, but no road.
    if (target.places.length === 0)
      return handleRouteChange(target, { points: [fromLatLng(driverLocation)], snappedWaypoints: [] });
    const pickup = target.isPickup && !target.previousDrop ? pointsOf(target)[0] : undefined;
    const isThere = pickup && getDistanceBtwPoints(driverLocation, pickup) < THERE_METRES;
    const found = isThere
      ? { points: [driverLocation, pickup].map(fromLatLng), snappedWaypoints: [] }
      : await host.fetchRoute(driverLocation, target).catch(() => undefined);
    if (!found) report('fetch_route_failed', target, { isScreenFocused: host.situation().isScreenFocused });
    else if (found.points.length === 0) report('route_points_empty', target);
    const current = targetNow();
    if (isOn && found && current && keyOfTarget(current) === key) handleRouteChange(target, found);
  }

  /**
   * Moves the car along the road. A position that comes meanwhile is left out: the next one is there soon.
   */
  async function animateVehicle(to: CarPosition, target: DriveTarget) {
    const road = route;
    if (isMoving || !road) return;
    isMoving = true;
    const ahead = [...(to.coordinate ? [to.coordinate] : []), ...road.points.slice(to.index + 1)];
    const calloutText = noteDistance(
      target,
      road,
      fleetEngineRoad(target)?.remainingMetres ?? computeLength(ahead),
    );
    const movementMs = host.fleetEngine?.().movementMs || MOVEMENT_MS;
    for (const { duration, ...stop } of planMovement(car, to, movementMs)) {
      await drawing.updateTrackingRoute({
        isPickup: target.isPickup,
        route: road.points,
        startIdx: stop.index,
        preciseCoord: stop.coordinate,
        animationDuration: duration,
        strokeColors: road.strokeColors,
        calloutText: targetNow()?.isWaiting ? '' : calloutText,
      });
      if (!isOn || route !== road) break;
      car = stop;
    }
    isMoving = false;
    if (isOn && route === road) host.onProgress(ahead, false);
  }

  async function follow(driverLocation: LatLngV2) {
    const target = targetNow();
    if (!isOn || !target) return;
    const isStale = isFleetEngineRoad && !fleetEngineRoad(target);
    if (!route || route.points.length < 2 || isStale || keyOfTarget(target) !== targetKey)
      return askForRoute(driverLocation, target);
    const { segmentIndex, distance, location } = getClosestPointOnPath(driverLocation, route.points);
    if (distance > COORD_ON_PATH_THRESHOLD_IN_M) return askForRoute(driverLocation, target);
    const stands =
      car.coordinate && location && getDistanceBtwPoints(car.coordinate, location) < STANDING_METRES;
    if (!stands) await animateVehicle({ index: segmentIndex, coordinate: location }, target);
  }

  return {
    /** Takes a place that the backend told. Only one that is newer than the last moves the car. */
    takePosition({ lat, lon, lastUpdate: time }: GetDriverLocResp): Promise<void> | undefined {
      const updatedAt = Date.parse(time);
      if (updatedAt <= lastUpdate) return undefined;
      // A position that is left out counts when it is told again: the car may have stopped there.
      if (Number.isFinite(updatedAt) && !isMoving) lastUpdate = updatedAt;
      return follow({ latitude: lat, longitude: lon });
    },
    /** Changes to Fleet Engine's road if that differs from the drawn one. */
    redrawFromFleetEngineRoute() {
      const target = targetNow();
      const path = target && fleetEngineRoad(target)?.path;
      if (!isOn || !target || !path?.[0]) return;
      const drawn = route?.points ?? [];
      const isSame =
        isFleetEngineRoad &&
        gap(path.at(-1), drawn.at(-1)) < NEW_ROAD_METRES.end &&
        getClosestPointOnPath(path[0], drawn).distance < NEW_ROAD_METRES.start;
      if (!isSame) void askForRoute(path[0], target);
    },
    /** Moves the car to a place that didn't come from the backend. */
    follow,
    roadAhead: (): readonly LatLngV2[] => {
      const rest = route?.points.slice(car.index + 1) ?? [];
      return car.coordinate ? [car.coordinate, ...rest] : rest;
    },
    stop() {
      isOn = false;
      if (isMoving) drawing.cancelTrackingAnimation();
    },
  };
}
