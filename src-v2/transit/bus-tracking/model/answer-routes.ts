import type {
  BusStopETA,
  LiveVehicleInfo,
  RouteServiceabilityResp,
  RouteWithLiveVehicle,
  ScheduledVehicleInfo,
} from '@/api/entities/transit/route-serviceability';
import type { AvailableRoute } from '@/api/entities/transit/transit-routes';
import { timeOfDayInCity } from '@/app/time/city-clock';
import type { SearchType } from '../../buses/tracking-params';
import { parseTripId } from '../../buses/trip-ids';
import { sortRoutes } from '../../legs/leg-routes';
import type { ResolvedStops } from './records';

type Answer = RouteServiceabilityResp | undefined;

export const legsWithRoutes = (answer: Answer) =>
  answer?.legs.filter(leg => leg.routeWithLiveVehicles.length > 0) ?? [];

/** An answer of several legs is a journey, and has no routes to track. */
export const getSingleLegRoutes = (answer: Answer) =>
  (answer?.legs.length === 1 && answer.legs[0]?.routeWithLiveVehicles) || [];

/**
 * A route's names and the rider's stops on it. In a stop search each route may
 * call at its own side of the road.
 */
export function ridersStopsOn(route: RouteWithLiveVehicle, stops: ResolvedStops, searchType: SearchType) {
  const own = searchType === 'station' ? route : undefined;
  return {
    routeCode: route.routeCode,
    routeShortName: route.routeShortName,
    effectiveSourceStopCode: own?.overrideSourceStopCode ?? stops.sourceCode,
    effectiveDestinationStopCode: own?.overrideDestinationStopCode ?? stops.destinationCode,
  };
}

/** How many stops a bus calls at before this one; -1 when it doesn't come there. */
export const stopsBefore = (bus: { eta?: BusStopETA[] } | undefined, stopCode: string | undefined) =>
  bus?.eta?.findIndex(({ stop_id }) => stop_id === stopCode) ?? -1;

export function limitItemsPerRoute<Item extends { routeCode: string }>(
  items: readonly Item[],
  limit: number,
) {
  const counts = new Map<string, number>();
  return items.filter(({ routeCode }) => {
    const count = (counts.get(routeCode) ?? 0) + 1;
    counts.set(routeCode, count);
    return count <= limit;
  });
}

/** When a bus is at a stop, or else at its next one, in seconds of the day. */
function getSourceStopTiming(bus: { eta?: BusStopETA[] } | undefined, stopCode?: string): number[] {
  const unix = bus?.eta?.[stopCode ? stopsBefore(bus, stopCode) : 0]?.arrival_time_unix;
  return unix ? [Math.floor(timeOfDayInCity(unix * 1000) / 1000)] : [];
}

/** "NON_AC" as "Non ac", "AC" as it is. */
const tierNameOf = (type: string) =>
  (type.charAt(0) + type.slice(1).toLowerCase()).replaceAll('_', ' ').replace('Ac', 'AC');

/** The answer's routes, unless it is a journey by several buses. */
function routesToTake(answer: Answer) {
  const [leg, ...otherLegs] = legsWithRoutes(answer);
  return leg && otherLegs.length === 0 ? leg.routeWithLiveVehicles : [];
}

/** A route in the form that the journey screen takes, with the times and the tier of one of its buses. */
function availableRouteOf(
  { routeCode, routeShortName }: RouteWithLiveVehicle,
  bus: LiveVehicleInfo | ScheduledVehicleInfo,
  source: AvailableRoute['source'],
  sourceStopCode?: string,
): AvailableRoute {
  const { serviceTierType, serviceTierName = tierNameOf(serviceTierType) } = bus;
  const routeTimings = getSourceStopTiming(bus, sourceStopCode);
  const names = { routeShortName, routeLongName: routeShortName };
  return { routeCode, ...names, routeTimings, source, serviceTierType, serviceTierName };
}

/** The routes that have a live bus. */
function transformServiceabilityToRoutes(answer: Answer, sourceStopCode?: string): AvailableRoute[] {
  const availableRoutes = routesToTake(answer).flatMap(route => {
    const bus = route.liveVehicles.find(({ eta }) => eta?.length);
    return bus ? [availableRouteOf(route, bus, 'LIVE', sourceStopCode)] : [];
  });
  return sortRoutes({ availableRoutes }) ?? [];
}

/** The route of the bus that the rider settled on, which may be known by its timetable only. */
export function routeOfChosenBus(
  answer: Answer,
  routeCode: string | undefined,
  vehicleId: string | undefined,
  sourceStopCode?: string,
) {
  const isChosen = (route: { routeCode: string }) => route.routeCode === routeCode;
  const route = routesToTake(answer).find(isChosen);
  const bus = route?.liveVehicles.find(({ number, eta }) => number === vehicleId && eta?.length);
  if (route && bus) return availableRouteOf(route, bus, 'LIVE', sourceStopCode);
  const tracked = transformServiceabilityToRoutes(answer, sourceStopCode).find(isChosen);
  if (tracked || !route) return tracked;
  const trip = route.schedules.find(({ vehicleNumber }) => vehicleNumber === vehicleId) ?? route.schedules[0];
  return trip && availableRouteOf(route, trip, 'GTFS', sourceStopCode);
}

/** By how many trips a bus is ahead of the booked one: -1 while it runs the trip before. */
function getPremiumBusTripOffset(answer: Answer, vehicleNumber?: string, tripId?: string) {
  const booked = parseTripId(tripId);
  if (!booked) return undefined;
  const running = getSingleLegRoutes(answer)
    .flatMap(route => route.liveVehicles)
    .filter(bus => bus.number === vehicleNumber)
    .map(bus => parseTripId(bus.currentTripId))
    .find(trip => trip?.waybillNo === booked.waybillNo);
  return running && running.tripNo - booked.tripNo;
}

/** Which trip the booked bus is running, as seen from the booked one. */
export type RunningTrip = 'booked' | 'previous' | 'earlier' | 'later' | 'unknown';

/** Whether the rider can go by what the bus reports. */
export const mayBeBookedTrip = (trip: RunningTrip) => trip === 'booked' || trip === 'unknown';

interface Ticket {
  vehicleNumber?: string;
  /** Only tickets for a booked seat are for a certain trip. */
  tripId?: string;
  tripStartTime?: string;
  isCheckedIn: boolean;
}

export function runningTripOf(
  answer: Answer,
  bus: LiveVehicleInfo | undefined,
  { vehicleNumber, tripId, tripStartTime = '', isCheckedIn }: Ticket,
  now: number,
): RunningTrip {
  if (!tripId || !bus || bus.currentTripId === tripId) return 'booked';
  const offset = getPremiumBusTripOffset(answer, vehicleNumber, tripId);
  if (offset === undefined) {
    // A bus has a new waybill each day, so on another one it isn't running the booked trip yet.
    if (parseTripId(bus.currentTripId) && parseTripId(tripId)) return 'earlier';
    return Date.parse(tripStartTime) > now && !isCheckedIn ? 'earlier' : 'unknown';
  }
  if (offset === 0) return 'booked';
  if (offset > 0) return 'later';
  return offset === -1 ? 'previous' : 'earlier';
}
