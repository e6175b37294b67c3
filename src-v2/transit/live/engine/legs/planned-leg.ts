import type { LegInfo } from '@/api/entities/transit/journeys';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import type { LatLong } from '@/app/session/places';
import { getExtendedPath } from '@/maps/geometry/extend-path';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { isPrebookedBusTier } from '../../../buses/premium/premium-routes';
import type { PlannedLeg, RouteStop, Zone } from '../../../journey/live-leg';
import { legEnds, legLines } from '../../../legs/leg-ends';
import { createLegOrder } from '../../../legs/leg-order';
import { getLineColorHex } from '../../../modes/line-colors';
import type { TimetableTime } from '../../../network/departure-times';
import { otherLinesOf } from '../../../network/other-lines';
import { filterExtraWaypoints } from '../checks/route-geometry';
import {
  extractDestinationLatLong,
  extractDestinationName,
  extractOriginLatLong,
  extractOriginName,
  formatGateDescription,
} from './leg-descriptions';
import { calculateFullJourneyTime } from './travel-times';

/** The whole route that a leg rides a part of, in the rider's direction. A taxi's road has no stops. */
export interface LegRoute {
  stops: FRFSStationAPI[];
  waypoints: LatLong[];
}

export interface LegSources {
  route?: LegRoute;
  timetable?: TimetableTime[];
  zoneOf?: (stopCode: string) => Zone | undefined;
}

/**
 * Routes get a point at least this often, in metres, so that
 * the point nearest to the rider tells how far along they are.
 */
const WAYPOINT_SPACING = 50;
const USUAL_METRES_PER_SECOND = 8;

const toRouteStops = (stops: readonly FRFSStationAPI[], zoneOf: LegSources['zoneOf']) =>
  stops.map(({ code, name, lat = 0, lon = 0, timeTakenToTravelUpcomingStop }, i): RouteStop => {
    const next = { lat: stops[i + 1]?.lat ?? lat, lon: stops[i + 1]?.lon ?? lon };
    const timeFromPrev =
      timeTakenToTravelUpcomingStop ??
      Math.round(distanceMetres({ lat, lon }, next) / USUAL_METRES_PER_SECOND);
    return {
      stopCode: code,
      name,
      lat,
      lon,
      sequenceNum: i + 1,
      timeFromPrev,
      parsedGeoJson: zoneOf?.(code),
    };
  });

/**
 * Until its route has loaded, a ride goes straight from its first stop to its last, and nobody knows how many
 * lie between. Nor does the app on a round trip that is left where it began.
 */
function stopsOf(leg: LegInfo, { route, zoneOf }: LegSources) {
  const { origin, destination } = legEnds(leg);
  if (!origin?.stop || !destination?.stop) return { stops: [], onRouteStops: [] };
  const [from = -1, to = -1] = [origin.stop.code, destination.stop.code].map(code =>
    route?.stops.findIndex(stop => stop.code === code || stop.parentStopCode === code),
  );
  const isOnRoute = route && from >= 0 && to > from;
  const stops = toRouteStops(isOnRoute ? route.stops : [origin.stop, destination.stop], zoneOf);
  return { stops, onRouteStops: isOnRoute ? stops.slice(from, to + 1) : stops, lacksStops: !isOnRoute };
}

function modeDetails({ legExtraInfo: info, searchId, pricingId }: LegInfo): Partial<PlannedLeg> {
  if (info.tag === 'Taxi') {
    return {
      searchId,
      selectedQuoteId: pricingId,
      bookingId: info.contents.bookingId,
      otp: info.contents.otp,
    };
  }
  if (info.tag !== 'Bus') return {};
  const { bookedStopETA, selectedServiceTier } = info.contents;
  const isPremiumBus = isPrebookedBusTier(selectedServiceTier?.serviceTierType);
  return { alternateRoutesNames: otherLinesOf(info.contents), bookedStopETA, isPremiumBus };
}

/** A stop that came without a position has one on its route. */
const pointOf = (given: LatLong, onRoute: RouteStop | undefined): LatLong =>
  given.lat || given.lon || !onRoute ? given : { lat: onRoute.lat, lon: onRoute.lon };

/** What is planned for a leg. A metro or train leg comes here line by line. */
export function planLeg(leg: LegInfo, sources: LegSources): PlannedLeg {
  const line = legLines(leg)?.[0];
  const { stops, onRouteStops, lacksStops } = stopsOf(leg, sources);
  const from = pointOf(extractOriginLatLong(leg), onRouteStops[0]);
  const to = pointOf(extractDestinationLatLong(leg), onRouteStops.at(-1));
  const endAt = (stop: RouteStop | undefined) => ({ stopCode: stop?.stopCode, geoJson: stop?.parsedGeoJson });
  const known = sources.route?.waypoints.length
    ? sources.route.waypoints
    : stops.map(({ lat, lon }) => ({ lat, lon }));
  const routeWaypoints = getExtendedPath(known.length > 1 ? known : [from, to], WAYPOINT_SPACING);
  const isOnlyRide = !line || onRouteStops.length === 0;
  return {
    legOrder: createLegOrder(leg),
    travelMode: leg.travelMode,
    origin: { ...extractOriginName(leg, leg), ...endAt(onRouteStops[0]), latLong: from },
    destination: {
      ...extractDestinationName(leg),
      ...endAt(onRouteStops.at(-1)),
      exitGate: line && formatGateDescription(leg.exit?.streetName),
      latLong: to,
    },
    preDestination: onRouteStops.at(-2),
    towardsStation: stops.at(-1)?.name,
    lineColor: line && [getLineColorHex(line.lineColorCode, line.lineColor)],
    platform: line?.platformNumber,
    stops,
    onRouteStops,
    lacksStops,
    routeWaypoints,
    filteredRouteWaypoints: filterExtraWaypoints(routeWaypoints, from, to, onRouteStops),
    timetable: sources.timetable,
    startsAt: Date.parse(leg.startTime),
    departsAt: line && (line.subOrder ?? 1) === 1 ? Date.parse(leg.startTime) : undefined,
    distance: distanceMetres(from, to),
    duration: isOnlyRide ? leg.estimatedDuration : calculateFullJourneyTime(onRouteStops),
    fare: (leg.totalFare ?? leg.estimatedMinFare)?.amount,
    isPremiumBus: false,
    isLoading: false,
    ...modeDetails(leg),
  };
}
