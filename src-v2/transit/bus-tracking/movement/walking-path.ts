/*
 * Follows the rider in a loop: look up the position, ask for the way on foot if the old one no
 * longer serves, draw both, then wait and begin again. The rider, the paths and the time of the
 * last request live in the closure of `followRiderTo` and carry over from round to round. A failed
 * round is logged and falls back to a straight line. The caller must keep the returned function,
 * since it is what ends the loop and clears the drawing.
 */
import { logger } from '@/app/log/logger';
import type { LatLngV2 } from '@/app/session/places';
import { dispatch } from '@/app/store/store';
import { getDistanceBtwPoints } from '@/maps/geometry/path-proximity';
import { fromLatLng, toLatLng } from '@/maps/geometry/spherical-geometry';
import { routeApi } from '@/maps/route/route-endpoints';
import type { MapHandle } from '@/maps/scene/map-handle';
import { getBestPossibleLocation } from '@/places/location/current-position';
import { createStaticLayer, USER_MARKER_ID } from './static-layer';
import type { TrackedPath } from './tracked-records';

const ASK_AGAIN = { metres: 15, ms: 120_000 };
/**
 * The limit itself still counts: 2,000 m gives a line, 2,001 m gives an empty path, which the
 * static layer doesn't draw.
 */
const LONGEST_STRAIGHT_METRES = 2000;
const MOVE_MS = 1600;

export interface WalkingTarget extends LatLngV2 {
  /** Seconds between two looks at the rider's position. */
  updateInterval?: number;
  routingMode?: 'api' | 'straight-line';
  enableUpdate?: boolean;
}

const createStraightLinePath = (from: LatLngV2, to: LatLngV2) =>
  getDistanceBtwPoints(from, to) > LONGEST_STRAIGHT_METRES ? [] : [from, to];

const dotted = (coordinates: LatLngV2[], gap: number): TrackedPath => ({
  id: 'user-to-source-dotted',
  coordinates,
  style: { strokeColor: '#0080FF', strokeWidth: 5, lineDashPattern: [1, gap] },
});

async function wayOnFoot(from: LatLngV2, to: WalkingTarget) {
  if (to.routingMode === 'straight-line') return createStraightLinePath(from, to);
  const body = { calcPoints: true, mode: 'FOOT', waypoints: [fromLatLng(from), fromLatLng(to)] } as const;
  // `unwrap` throws when the request fails, which leads to the catch in the loop below.
  const [route] = await dispatch(
    routeApi.endpoints.tripRoutePost.initiate({ body }, { track: false }),
  ).unwrap();
  return route?.points?.length ? route.points.map(toLatLng) : createStraightLinePath(from, to);
}

/** Shows the rider and their way on foot to a point, until the returned function is called. */
export function followRiderTo(map: MapHandle, target: WalkingTarget) {
  const { updateInterval = target.routingMode ? 5 : 10, enableUpdate = true } = target;
  const layer = createStaticLayer(map, 'walk-to-stop');
  let isOn = true;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let rider: LatLngV2 | undefined;
  let paths: TrackedPath[] = [];
  let askedAt = 0;

  async function updateUserLocationAndRoute() {
    try {
      const { latitude, longitude } = (await getBestPossibleLocation()).coords;
      const before = rider;
      // Set before the route is asked for, so that a failed request can still draw from the new
      // position.
      rider = { latitude, longitude };
      if (
        !before ||
        getDistanceBtwPoints(before, rider) >= ASK_AGAIN.metres ||
        Date.now() - askedAt >= ASK_AGAIN.ms
      ) {
        paths = [dotted(await wayOnFoot(rider, target), 40)];
        askedAt = Date.now();
      }
    } catch (error) {
      logger.error('Error updating user location and route:', error);
      const coordinates = rider ? createStraightLinePath(rider, target) : [];
      paths = [
        { id: 'user-to-source-solid', coordinates, style: { strokeColor: '#5FB9FF', strokeWidth: 8 } },
        dotted(coordinates, 30),
      ];
      // Zero makes the age test pass in the next round, so a failure is tried again then and not
      // two minutes later.
      askedAt = 0;
    }
    // The stop function may have run during an await. Going on would draw again what it has
    // cleared and start another timer.
    if (!isOn) return;
    layer.show(
      paths,
      rider ? [{ id: USER_MARKER_ID, location: rider, style: { iconType: 'you' } }] : [],
      MOVE_MS,
    );
    // The wait begins once a round is over, so a slow answer can't make two rounds overlap.
    if (enableUpdate) timer = setTimeout(updateUserLocationAndRoute, updateInterval * 1000);
  }

  void updateUserLocationAndRoute();
  return () => {
    isOn = false;
    clearTimeout(timer);
    layer.clear();
  };
}
