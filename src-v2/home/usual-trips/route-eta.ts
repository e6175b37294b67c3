/*
 * Works out from a serviceability answer when a route's next bus reaches a stop. `routesOf` takes
 * the routes of the first leg, `pickRouteEntry` chooses one of them, and `findRouteEta` reads its
 * time: live minutes if a tracked bus is still to come, else a clock label from the schedules.
 */
import type {
  BusStopETA,
  RouteServiceabilityResp,
  RouteWithLiveVehicle,
} from '@/api/entities/transit/route-serviceability';
import { removeWordBuses } from '@/transit/modes/tier-names';
import { formatTime, hasLeft, minutesOf } from '@/transit/network/departure-times';

/** When a route's next bus reaches a stop. */
export interface RouteEta {
  etaMinutes?: number;
  /** Where no bus is tracked: "7:05PM". */
  scheduledArrivalLabel?: string;
  serviceTierName?: string;
}

interface Vehicle {
  eta?: readonly BusStopETA[];
  serviceTierName?: string;
}

/** The soonest call at the stop. Of equal ones the first counts. */
function soonestCall(vehicles: readonly Vehicle[], stopCode: string, isOver: (seconds: number) => boolean) {
  // Drops calls at other stops, those without seconds and those that are over. `arrival_time_unix`
  // is in seconds, hence the factor for milliseconds.
  const calls = vehicles.flatMap(({ eta = [], serviceTierName }) =>
    eta.flatMap(({ stop_id, eta_seconds, arrival_time_unix }) =>
      stop_id === stopCode && eta_seconds !== undefined && !isOver(eta_seconds)
        ? { seconds: eta_seconds, arrivesAt: arrival_time_unix * 1000, serviceTierName }
        : [],
    ),
  );
  // `flatMap` has made a new array, so sorting in place leaves the answer untouched. No calls give
  // undefined.
  return calls.sort((a, b) => a.seconds - b.seconds).at(0);
}

export const timeLabel = (time: number) => formatTime(time).replace(' ', '');

export function findRouteEta(route: RouteWithLiveVehicle, stopCode: string): RouteEta {
  // A live call is over below zero seconds: 0 still counts, -5 doesn't. Schedules are judged by
  // `hasLeft`, and only when no live call remains.
  const live = soonestCall(route.liveVehicles, stopCode, seconds => seconds < 0);
  const next = live ?? soonestCall(route.schedules, stopCode, hasLeft);
  if (!next) return {};
  const serviceTierName = removeWordBuses(next.serviceTierName);
  return live
    ? { etaMinutes: minutesOf(live.seconds), serviceTierName }
    : { scheduledArrivalLabel: timeLabel(next.arrivesAt), serviceTierName };
}

/**
 * 0 minutes is a time as well, so the minutes are compared with undefined and not tested for
 * truth.
 */
export const hasEta = ({ etaMinutes, scheduledArrivalLabel }: RouteEta) =>
  etaMinutes !== undefined || !!scheduledArrivalLabel;

type Routes = readonly RouteWithLiveVehicle[];

export const routesOf = (answer: RouteServiceabilityResp | undefined): Routes =>
  answer?.legs[0]?.routeWithLiveVehicles ?? [];

/** The trip's own route, or else the one whose bus comes first. */
export function pickRouteEntry(routes: Routes, routeCode: string | undefined, stopCode: string) {
  // Only live minutes count here; routes with just a schedule go last, in the order of the answer.
  // `Infinity` wouldn't do: subtracting it from itself gives NaN, which is no order.
  const etaOf = (route: RouteWithLiveVehicle) => findRouteEta(route, stopCode).etaMinutes ?? Number.MAX_VALUE;
  return (
    routes.find(route => route.routeCode === routeCode) ??
    [...routes].sort((a, b) => etaOf(a) - etaOf(b)).at(0)
  );
}

/**
 * Asks about the chosen entry, not about any route: if the trip's own route is listed without a
 * time, this is false even when another route has one.
 */
export function hasRouteEta(routes: Routes, routeCode: string | undefined, stopCode: string) {
  const entry = pickRouteEntry(routes, routeCode, stopCode);
  return !!entry && hasEta(findRouteEta(entry, stopCode));
}
