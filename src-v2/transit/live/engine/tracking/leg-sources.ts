/*
 * Supplies the route, departures and station outlines from which a leg is planned. storedSourcesOf
 * reads only what the device already holds, while loadLegSources fetches what is absent and writes
 * it to the same cache. Both get their cache keys from keysOf, so that what one stores the other
 * finds. After a successful load the leg has to be planned again to make use of it.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import { answerOf } from '@/app/http/answer-of';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { dispatch } from '@/app/store/store';
import { routeApi } from '@/maps/route/route-endpoints';
import { timetableApi } from '../../../endpoints/timetable-endpoints';
import type { Zone } from '../../../journey/live-leg';
import { toTimetableTimes } from '../../../network/departure-times';
import { getFrfsRoute } from '../../../network/leg-route';
import { findStationByCode } from '../../../network/network-lookups';
import { getTransportData } from '../../../network/transport-data-store';
import { legInfoToTimetableRequests } from '../../../timetable/use-timetables';
import { extractDestinationLatLong, extractOriginLatLong } from '../legs/leg-descriptions';
import type { LegRoute, LegSources } from '../legs/planned-leg';
import {
  getTimetableFromCache,
  getWaypointsFromCache,
  setTimetableInCache,
  setWaypointsInCache,
} from './tracking-cache';

/**
 * A station's outline, which the city's snapshot holds as a GeoJSON polygon or several; for a platform
 * perhaps only with its station.
 */
function zoneOf(stopCode: string): Zone | undefined {
  const stations = getTransportData()?.stations ?? [];
  const stop = findStationByCode(stopCode, stations);
  // A stop's own outline wins over that of its parent station.
  const given = stop?.geoJson ?? findStationByCode(stop?.parentStopCode, stations)?.geoJson;
  const shape = (typeof given === 'string' ? safeJsonParse<unknown>(given, null, 'stationZone') : given) as {
    coordinates?: unknown;
  } | null;
  let ring = shape?.coordinates;
  // Goes down the nested arrays until the first item is a point. A polygon takes one step and a
  // multipolygon two, so only the first polygon's outer ring is used and holes are ignored.
  while (Array.isArray(ring) && Array.isArray(ring[0]?.[0])) ring = ring[0];
  // Fewer than three points enclose no area, so they count as no outline.
  if (!Array.isArray(ring) || !ring.every(Array.isArray) || ring.length < 3) return undefined;
  // GeoJSON puts the longitude first.
  return { coordinates: ring.map(([lon, lat]) => ({ lat: Number(lat), lon: Number(lon) })) };
}

/**
 * The last part of the way's key is the route code or, for a leg without a timetable request, its
 * travel mode. Such a leg has no departures key either, so no timetable is read or stored for it.
 */
function keysOf(leg: LegInfo) {
  const [request] = legInfoToTimetableRequests([leg]);
  return {
    request,
    way: [
      extractOriginLatLong(leg),
      extractDestinationLatLong(leg),
      request?.routeCode ?? leg.travelMode,
    ] as const,
    departures:
      request && ([request.routeCode, request.stopCode, request.destinationStopCode ?? ''] as const),
  };
}

/** What the device holds of a leg's route and departures. */
export function storedSourcesOf(leg: LegInfo): LegSources {
  const { way, departures } = keysOf(leg);
  // The caches' null becomes undefined here, and a bus leg gets no outlines at all.
  return {
    route: getWaypointsFromCache(...way) ?? undefined,
    timetable: (departures && getTimetableFromCache(...departures)) ?? undefined,
    zoneOf: leg.travelMode === 'Bus' ? undefined : zoneOf,
  };
}

async function fetchRoute(leg: LegInfo, city: string): Promise<LegRoute | undefined> {
  if (leg.travelMode === 'Taxi') {
    const [from, to] = keysOf(leg).way;
    const body = { calcPoints: true, mode: 'CAR' as const, waypoints: [from, to] };
    const [road] = await dispatch(
      routeApi.endpoints.pickupRoutePost.initiate({ body }, { track: false }),
    ).unwrap();
    // The leg's own ends enclose the road's points, so without a road a straight line between the
    // two remains.
    return { stops: [], waypoints: [from, ...(road?.points ?? []), to] };
  }
  const view = await getFrfsRoute(leg, city);
  if (!view) return undefined;
  const stops = view.allRouteStops.map(({ routeCodes: _, ...stop }) => stop);
  // The route may be listed against the direction of travel, which shows when its last stop comes
  // first. Stops C, B, A with C as the last become A, B, C, and the waypoints are turned with them
  // so that both run the same way.
  const isReversed = stops.length > 1 && view.lastStop === view.allRouteStops[0];
  return isReversed
    ? { stops: stops.toReversed(), waypoints: view.wayPoints.toReversed() }
    : { stops, waypoints: view.wayPoints };
}

/**
 * Fetches and stores what the device lacks for a leg. True when something came; what
 * fails is left for the next time.
 */
export async function loadLegSources(leg: LegInfo, city: string) {
  if (leg.travelMode === 'Walk') return false;
  const { request, way, departures } = keysOf(leg);
  const known = storedSourcesOf(leg);
  const { initiate } = timetableApi.endpoints.timetableRouteCodeStopStopCodeGet;
  // Both requests run side by side, and each catches its own failure, so that one failing doesn't
  // lose the other's answer. What is already known is not fetched again.
  const [route, answer] = await Promise.all([
    known.route ? undefined : fetchRoute(leg, city).catch(() => undefined),
    known.timetable || !request
      ? undefined
      : answerOf(dispatch(initiate(request, { forceRefetch: true }))).catch(() => undefined),
  ]);
  if (route) setWaypointsInCache(...way, route);
  if (answer && departures)
    setTimetableInCache(...departures, toTimetableTimes(answer.timetable.map(entry => entry.timeOfArrival)));
  // False also when nothing was lacking, so a caller can't tell that from a failure.
  return !!(route || answer);
}
