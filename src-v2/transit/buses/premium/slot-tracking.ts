import type {
  BusStopETA,
  LiveVehicleInfo,
  RouteServiceabilityResp,
  RouteWithLiveVehicle,
  ScheduledVehicleInfo,
} from '@/api/entities/transit/route-serviceability';
import { serverNow } from '@/app/time/each-second';
import { hasEndedTrip, isLiveVehicleMatchingTrip, parseTripId, runsTrip } from '../trip-ids';

type Answer = RouteServiceabilityResp | null | undefined;

export const NO_TRIP_ID = '-';

export interface StopArrival {
  timeUnix: number;
  isLive: boolean;
}

export interface PremiumSlotTrackingResult {
  isLive: boolean;
  status: 'scheduled' | 'onTime' | 'busCrossed';
  delaySecs?: number;
  data: {
    vehicle?: LiveVehicleInfo;
    schedule?: ScheduledVehicleInfo;
    routeCode: string;
    routeShortName: string;
  } | null;
  /** Set while the bus still runs its previous trip: when it will reach the boarding stop. */
  upcomingTripEta?: BusStopETA;
}

export const nowUnix = () => Math.floor(serverNow() / 1000);

export const routesWith = (answer: Answer, codes: readonly (string | undefined)[]) =>
  (answer?.legs ?? [])
    .flatMap(leg => leg.routeWithLiveVehicles)
    .filter(route => codes.includes(route.routeCode));

export const etaAt = (bus: { eta?: BusStopETA[] } | undefined, stopCode: string | undefined) =>
  bus?.eta?.find(({ stop_id }) => stop_id === stopCode);

const scheduleOf = (route: RouteWithLiveVehicle, tripId: string | undefined) =>
  route.schedules.find(schedule => schedule.tripId === tripId);

/** Whether the stop that the bus reaches next is the one after this stop. */
function hasJustPassed(
  vehicle: LiveVehicleInfo,
  schedule: ScheduledVehicleInfo | undefined,
  stopCode?: string,
) {
  const stops = schedule?.eta ?? [];
  const at = stops.findIndex(({ stop_id }) => stop_id === stopCode);
  const next = at < 0 ? undefined : stops[at + 1];
  return !!next && vehicle.eta?.[0]?.stop_id === next.stop_id;
}

/** When a trip is at a stop: by its bus where that is tracked, else by the timetable. */
export function getSourceStopArrivalForSlot(
  answer: Answer,
  routeCode?: string,
  tripId?: string,
  stopCode?: string,
): StopArrival | null {
  if (!stopCode) return null;
  for (const route of routesWith(answer, [routeCode])) {
    for (const vehicle of route.liveVehicles.filter(bus => runsTrip(bus, tripId))) {
      const timeUnix = etaAt(vehicle, stopCode)?.arrival_time_unix;
      if (timeUnix) return { timeUnix, isLive: true };
      if (hasJustPassed(vehicle, scheduleOf(route, tripId), stopCode))
        return { timeUnix: nowUnix(), isLive: true };
    }
    for (const schedule of route.schedules.filter(each => each.tripId === tripId)) {
      const timeUnix = etaAt(schedule, stopCode)?.arrival_time_unix;
      if (timeUnix) return { timeUnix, isLive: false };
    }
  }
  return null;
}

/** Whether the bus is on the trip just before this one. */
export function runsTripBefore({ currentTripId }: LiveVehicleInfo, tripId: string) {
  const [running, wanted] = [parseTripId(currentTripId), parseTripId(tripId)];
  return !!running && running.waybillNo === wanted?.waybillNo && running.tripNo === wanted.tripNo - 1;
}

/** Where a slot's bus is. Null when the slot can't be booked any more. */
export function getPremiumSlotTrackingResult(
  answer: Answer,
  routeCode: string | undefined,
  { tripId, vehicleNumber }: { tripId?: string; vehicleNumber: string },
  sourceStopCode: string | undefined,
  spotBookingWindowSecs: number,
): PremiumSlotTrackingResult | null {
  const neutral = { isLive: false, status: 'scheduled', data: null } as const;
  if (!tripId || tripId === NO_TRIP_ID) return neutral;
  const now = nowUnix();

  for (const route of routesWith(answer, [routeCode])) {
    const names = { routeCode: route.routeCode, routeShortName: route.routeShortName };
    const schedule = scheduleOf(route, tripId);
    const vehicle = route.liveVehicles.find(bus => isLiveVehicleMatchingTrip(bus, vehicleNumber, tripId));
    if (vehicle) {
      const live = { isLive: true, delaySecs: 0, data: { vehicle, ...names } };
      if (hasJustPassed(vehicle, schedule, sourceStopCode)) return { ...live, status: 'busCrossed' };
      const isComing = (etaAt(vehicle, sourceStopCode)?.arrival_time_unix ?? 0) > now;
      return sourceStopCode && !isComing ? null : { ...live, status: 'onTime' };
    }
    if (!schedule) continue;

    const onTripBefore = route.liveVehicles.findLast(
      bus => bus.isUpcomingTrip && bus.number === vehicleNumber && runsTripBefore(bus, tripId),
    );
    const due = etaAt(schedule, sourceStopCode)?.arrival_time_unix ?? now;
    if (now - due > spotBookingWindowSecs && !onTripBefore) return null;
    return { ...neutral, data: { schedule, ...names }, upcomingTripEta: etaAt(onTripBefore, sourceStopCode) };
  }
  return neutral;
}

/** When a booked bus that nobody reports is so late that its rider has to know. */
export const MISSING_AFTER_MS = 10 * 60_000;

/** Whether any bus is on a trip, or about to begin it. */
export const isTripReported = (answer: Answer, routeCode: string, tripId: string) =>
  routesWith(answer, [routeCode])
    .flatMap(route => route.liveVehicles)
    .some(bus => runsTrip(bus, tripId) || runsTripBefore(bus, tripId));

/** Whether any bus has a trip behind it. */
export const isTripOver = (answer: Answer, routeCode: string, tripId: string | undefined) =>
  routesWith(answer, [routeCode])
    .flatMap(route => route.liveVehicles)
    .some(bus => hasEndedTrip(bus, tripId));

/** Whether a bus tells when it is at its stops. One that doesn't may be anywhere. */
export const tellsItsStops = (answer: Answer, routeCode: string, vehicleNumber: string | undefined) =>
  routesWith(answer, [routeCode])
    .flatMap(route => route.liveVehicles)
    .some(bus => bus.number === vehicleNumber && bus.eta);

const STALE_AFTER_SECS = 15 * 60;

/** Seconds until a bus reaches a stop; -1 once the stop is behind it; null when nothing is known. */
export function extractLiveETA(
  answer: Answer,
  routeCode?: string,
  vehicleNumber?: string,
  stopCode?: string,
  tripId?: string,
  scheduledArrivalTimes?: readonly string[],
  tripStartTimes?: readonly string[],
  allowScheduleFallback = false,
  staleAfterSecs = STALE_AFTER_SECS,
): number | null {
  if (!answer || !routeCode || !stopCode || !vehicleNumber) return null;
  const etas = routesWith(answer, [routeCode])
    .flatMap(route => route.liveVehicles)
    .filter(bus => bus.number === vehicleNumber && (!tripId || runsTrip(bus, tripId)))
    .map(bus => etaAt(bus, stopCode));
  if (etas.includes(undefined)) return -1;
  const waits = etas.map(eta => (eta?.arrival_time_unix ?? 0) - nowUnix()).filter(wait => wait > 0);
  if (waits.length > 0) return Math.min(...waits);
  if (!allowScheduleFallback) return null;

  const [due, start, now] = [
    Date.parse(scheduledArrivalTimes?.[0] ?? ''),
    Date.parse(tripStartTimes?.[0] ?? ''),
    serverNow(),
  ];
  if (!(start <= now && due > start)) return null;
  return Math.floor(Math.min(due - start, due + staleAfterSecs * 1000 - now) / 1000);
}
