import { dispatch } from '@/app/store/store';
import { rideActions } from '@/booking/ride-slice';
import { computeLength, getClosestPointOnPath } from '@/maps/geometry/path-proximity';
import { distanceAwayText } from '@/maps/route/display-distance';
import { type DriveTarget, pointsOf } from './drive-target';
import type { TrackedRoute } from './tracked-route';

/** How much of a road lies beyond the next stop; nothing when the destination comes next. */
function metresBeyondStop(target: DriveTarget, { points }: TrackedRoute) {
  const [stop, ...later] = pointsOf(target);
  if (!stop || later.length === 0) return undefined;
  return computeLength(points.slice(getClosestPointOnPath(stop, points).segmentIndex + 1));
}

/**
 * Puts the road that is still ahead into the ride store, and gives the text of the car's callout. The sheet
 * and the map both take their distance from here, so they agree.
 */
export function noteRoadAhead(target: DriveTarget, road: TrackedRoute, metres: number): string {
  const id = target.rideId;
  const minutesFor = (part: number) =>
    road.duration && road.length > 0
      ? Math.max(1, Math.round((road.duration * part) / road.length / 60))
      : undefined;
  const beyond = metresBeyondStop(target, road);
  const toNextPlace = Math.max(0, metres - (beyond ?? 0));

  if (target.isPickup) dispatch(rideActions.setPickupDistance({ id, payload: metres }));
  else {
    dispatch(rideActions.setDistanceMoved({ id, payload: metres }));
    const minutes = minutesFor(metres);
    if (minutes) dispatch(rideActions.setDestinationETA({ id, payload: minutes }));
    const toStop =
      beyond === undefined ? undefined : { metres: toNextPlace, minutes: minutesFor(toNextPlace) };
    dispatch(rideActions.setToNextStop({ id, payload: toStop }));
  }
  return target.isWaiting || toNextPlace === 0 ? '' : distanceAwayText(toNextPlace);
}
