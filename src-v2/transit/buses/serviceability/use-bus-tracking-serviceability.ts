import { useIsFocused } from '@react-navigation/native';
import { useRef, useState } from 'react';
import type { BusStopETA, RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import { getErrorCode, isNetworkError, isUnreadable, wasAskedTooMuch } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import type { SearchType } from '../tracking-params';
import type { ServiceabilityRequest } from './serviceability-endpoint';
import { useServiceabilityPoll } from './use-serviceability-poll';

export type ServiceabilityError = 'network' | 'other';

interface Tracked {
  searchType?: SearchType;
  currentSelectedRoute?: string;
  sourceCode?: string;
  destinationCode?: string;
  vehicleNumber?: string;
  fromPremiumPreBook?: boolean;
  allowClusteredStops?: boolean;
  serviceabilityPollIntervalMs?: number;
  /** Decides in place of the screen's focus whether requests run. */
  overrideFocused?: boolean;
}

/** Without an answer for so long, the last known buses are somewhere else. */
const LONGEST_LOSS_MS = 120_000;

interface Outcome {
  serviceabilityData?: RouteServiceabilityResp;
  serviceabilityError?: ServiceabilityError;
  serviceabilityErrorCode?: string;
  /** When the answer came. The waiting times in it count from then. */
  receivedAt: number;
  /** The request that `serviceabilityData` answers. */
  requestKey?: string;
  hasAsked?: boolean;
  hasSucceeded?: boolean;
}

/** The first request of an ordinary route is for all of it; the later ones name the rider's stops. */
function getRequestParams(tracked: Tracked, hasAsked: boolean): ServiceabilityRequest | undefined {
  const {
    searchType,
    currentSelectedRoute: route,
    sourceCode,
    destinationCode,
    fromPremiumPreBook,
  } = tracked;
  const stops = { sourceStopCode: sourceCode, destinationStopCode: destinationCode };
  const allowUpcomingTrips = fromPremiumPreBook || undefined;
  if (searchType === 'route' && route) {
    const routeCodes = [{ legOrder: 0, routeCodes: [route] }];
    const { vehicleNumber } = tracked;
    return {
      body: { routeCodes, ...((fromPremiumPreBook || hasAsked) && stops), vehicleNumber, allowUpcomingTrips },
    };
  }
  if (searchType !== 'station' || !sourceCode) return undefined;
  return destinationCode
    ? {
        body: { ...stops, allowUpcomingTrips, allowClusteredStops: tracked.allowClusteredStops || undefined },
      }
    : { body: { ...stops, allowUpcomingTrips }, handleAllPassingRoutes: true };
}

const sightingsIn = (answer?: RouteServiceabilityResp) =>
  (answer?.legs ?? [])
    .flatMap(leg => leg.routeWithLiveVehicles)
    .flatMap(route => route.liveVehicles)
    .map(bus => [bus.number, Date.parse(bus.locationUTCTimestamp)] as const);

/** A bus that stands still, has come or gone, or had its clock put right doesn't make an answer older. */
function isOlder(answer: RouteServiceabilityResp, than?: RouteServiceabilityResp) {
  const before = new Map(sightingsIn(than));
  const steps = sightingsIn(answer).map(([bus, seenAt]) => seenAt - (before.get(bus) ?? seenAt));
  return steps.some(ms => ms < 0) && !steps.some(ms => ms > 0);
}

/** So long without a newer answer, the waits in it go on by themselves. */
const COUNTS_ON_EACH_MS = 30_000;

/** The answer as it would read some seconds later. */
function answerIn(seconds: number, answer: RouteServiceabilityResp | undefined) {
  if (!answer || seconds === 0) return answer;
  const later = <Bus extends { eta?: BusStopETA[] }>(bus: Bus): Bus => ({
    ...bus,
    eta: bus.eta?.map(stop => ({
      ...stop,
      eta_seconds: stop.eta_seconds && Math.max(0, stop.eta_seconds - seconds),
    })),
  });
  const legs = answer.legs.map(leg => ({
    ...leg,
    routeWithLiveVehicles: leg.routeWithLiveVehicles.map(route => ({
      ...route,
      liveVehicles: route.liveVehicles.map(later),
      schedules: route.schedules.map(later),
    })),
  }));
  return { ...answer, legs };
}

/** Keeps the newest usable answer for a route or a stop, so that no bus ever moves backwards. */
export function useBusTrackingServiceability(tracked: Tracked) {
  const isFocused = useIsFocused();
  const [outcome, setOutcome] = useState<Outcome>(() => ({ receivedAt: serverNow() }));
  const request = getRequestParams(tracked, !!outcome.hasAsked);
  const requestKey = JSON.stringify(request);
  const answeredAt = useRef(0);

  const onAnswer = (serviceabilityData: RouteServiceabilityResp) => {
    answeredAt.current = serverNow();
    if (outcome.requestKey !== requestKey || !isOlder(serviceabilityData, outcome.serviceabilityData))
      setOutcome({
        serviceabilityData,
        requestKey,
        receivedAt: serverNow(),
        hasAsked: true,
        hasSucceeded: true,
      });
  };

  const onError = (error: unknown) => {
    const isPassing = isNetworkError(error) || isUnreadable(error) || wasAskedTooMuch(error);
    // The buses outlast a short loss of connection, a busy backend, and an answer that can't be read.
    const isShortLoss = serverNow() - answeredAt.current < LONGEST_LOSS_MS;
    if (outcome.hasSucceeded && isPassing && isShortLoss) return;
    if (isUnreadable(error)) logger.error(`Serviceability API error (${tracked.searchType} search):`, error);
    setOutcome({
      serviceabilityError: isNetworkError(error) ? 'network' : 'other',
      serviceabilityErrorCode: getErrorCode(error),
      receivedAt: serverNow(),
      hasAsked: true,
      hasSucceeded: outcome.hasSucceeded,
    });
  };

  useServiceabilityPoll({
    request: (tracked.overrideFocused ?? isFocused) ? request : undefined,
    intervalMs: tracked.serviceabilityPollIntervalMs,
    onAnswer,
    onError,
  });

  const { serviceabilityData, serviceabilityError, serviceabilityErrorCode, receivedAt } = outcome;
  const resetServiceabilityState = () => setOutcome({ receivedAt: serverNow() });
  const silentMs = useEachSecond(
    () => Math.max(0, Math.floor((serverNow() - receivedAt) / COUNTS_ON_EACH_MS)) * COUNTS_ON_EACH_MS,
  );
  return {
    serviceabilityData: answerIn(silentMs / 1000, serviceabilityData),
    serviceabilityError,
    serviceabilityErrorCode,
    /** The moment for which the waits are true. */
    now: receivedAt + silentMs,
    /** What the buses themselves have said, and when. Only that tells how far a trip has come. */
    reported: { answer: serviceabilityData, now: receivedAt },
    resetServiceabilityState,
  };
}
