import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import type { LiveJourneyLeg, RiderLocation, RouteStop, TimedPoint } from '../../../journey/live-leg';
import { calculateTravelTimeFromStops } from '../legs/travel-times';
import { type History, isLikelyUnderground, isLocationDataReliable, newestOf } from './fixes';
import { hasPosition, STATION_DWELL_TIME } from './route-geometry';

const SECONDS_PER_STOP = 300;
const LOOK_BACK_SECONDS = 120;
const STATION_MATCH_SECONDS = 60;

/** Where on a leg's route a fix lies. */
export function findClosestStop(fix: LatLong, points: readonly TimedPoint[]) {
  let [closestRoutePoint] = points;
  if (!closestRoutePoint) return undefined;
  let closestDistance = Infinity;
  let lastCrossedStop: RouteStop | undefined;
  let lastCrossedStopPolylineIndex = 0;
  for (const [index, point] of points.entries()) {
    const distance = distanceMetres(point, fix);
    if (distance > closestDistance) continue;
    [closestRoutePoint, closestDistance] = [point, distance];
    if (point.stopInfo) [lastCrossedStop, lastCrossedStopPolylineIndex] = [point.stopInfo, index];
  }
  const nextStop = points.slice(lastCrossedStopPolylineIndex + 1).find(point => point.stopInfo)?.stopInfo;
  return { closestDistance, closestRoutePoint, lastCrossedStop, lastCrossedStopPolylineIndex, nextStop };
}

/**
 * Seconds from the start of the route to one of its points. At a
 * stop the route has two points, of which the first has the time.
 */
export const routeSecondsAt = ({ lat, lon }: LatLong, points: readonly TimedPoint[]) =>
  points.find(point => point.lat === lat && point.lon === lon)?.timeFromStart ?? 0;

const newestFirst = ({ staticInfo }: LiveJourneyLeg) =>
  staticInfo.timetable?.map(({ time }) => time).sort((a, b) => b - a);

/** When the train that the rider is on left the leg's origin, going by the rider's place on the route. */
export function identifyTrain(
  rider: RiderLocation | undefined,
  leg: LiveJourneyLeg,
  now: number,
  history: History = [],
) {
  const { filteredRouteWaypoints: points, onRouteStops } = leg.staticInfo;
  const departures = newestFirst(leg);
  const fix = newestOf(
    [...history, ...(rider ? [rider] : [])].filter(each => isLocationDataReliable(each, now)),
  );
  const place = fix && findClosestStop(fix, points);
  if (!departures || !fix || !place) return undefined;

  const [stopLimit, routeLimit] = isLikelyUnderground(leg.riderLocation, history, now)
    ? [2000, 3000]
    : [1000, 2000];
  const isNear = (stop?: RouteStop) => !!stop && hasPosition(stop) && distanceMetres(stop, fix) < stopLimit;
  if (!isNear(place.nextStop) && !isNear(place.lastCrossedStop) && place.closestDistance >= routeLimit)
    return undefined;

  const passed = onRouteStops.findIndex(({ stopCode }) => stopCode === place.lastCrossedStop?.stopCode) + 1;
  const earliest = now - (passed * (SECONDS_PER_STOP + STATION_DWELL_TIME) + LOOK_BACK_SECONDS) * 1000;
  const implied = fix.timestamp - routeSecondsAt(place.closestRoutePoint, points) * 1000;
  const gapOf = (time: number) => Math.abs(time - implied);
  const [best] = departures
    .filter(time => time >= earliest && time <= now)
    .sort((a, b) => gapOf(a) - gapOf(b));
  return best !== undefined && gapOf(best) < STATION_DWELL_TIME * 1000 ? best : implied;
}

/**
 * When the rider's train left the leg's origin, going by the station at which they say it is.
 * Where no departure fits, as for a late train, the time is reckoned back from that station.
 */
export function identifyTrainFromStation(stopCode: string, leg: LiveJourneyLeg, now: number) {
  const { origin, onRouteStops } = leg.staticInfo;
  const departures = newestFirst(leg)?.filter(time => time < now + 60_000) ?? [];
  const rideSeconds = calculateTravelTimeFromStops(origin.stopCode, stopCode, onRouteStops, false);
  if (!rideSeconds) return departures[0] ?? now;
  const implied = now - rideSeconds * 1000;
  return departures.find(time => Math.abs(time - implied) < STATION_MATCH_SECONDS * 1000) ?? implied;
}
