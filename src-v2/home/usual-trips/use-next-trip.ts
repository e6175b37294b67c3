import { skipToken } from '@reduxjs/toolkit/query';
import { useCatchUp } from '@/app/http/use-catch-up';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { useEachSecond, useMinute } from '@/app/time/use-each-second';
import { selectNewFeatureFlags } from '@/config/selectors';
import type { RouteServiceabilityReq } from '@/transit/buses/serviceability/serviceability-endpoint';
import { useTimetableRouteCodeStopStopCodeGetQuery } from '@/transit/endpoints/timetable-endpoints';
import type { QuickTripSuggestion } from '../quick-trips/quick-trip-suggestions';
import { hasRouteEta, routesOf } from './route-eta';
import { buildNextBusTripCardData, buildNextMetroTripCardData } from './trip-card-data';
import { useTripServiceabilityQuery } from './trip-endpoints';

const POLL_MS = 30_000;
/** Without an answer for so long, a bus that was minutes away may have left. */
const HOLDS_MS = 3 * POLL_MS;

/**
 * The newest answer for this very trip, kept fresh while the rider can see it,
 * and nothing once it is too old.
 */
function useTripBuses(request: RouteServiceabilityReq | undefined) {
  const isVisible = useIsVisible();
  const answer = useTripServiceabilityQuery(request ?? skipToken, {
    pollingInterval: isVisible ? POLL_MS : 0,
  });
  useCatchUp(answer, POLL_MS);
  const isOld = useEachSecond(() => Date.now() - (answer.fulfilledTimeStamp ?? 0) > HOLDS_MS);
  return isOld ? undefined : answer.currentData;
}

/** When the next vehicle of a trip leaves: a bus as it is tracked, a train by its timetable. */
export function useNextTrip(trip: QuickTripSuggestion | undefined) {
  const flags = useAppSelector(selectNewFeatureFlags);
  const minute = useMinute();
  const { vehicleType, fromStop, toStop, routeCode } = trip?.directBooking ?? {};
  const isBus = vehicleType === 'BUS';

  const route = { routeCodes: routeCode ? [{ legOrder: 0, routeCodes: [routeCode] }] : undefined };
  const serviceability = useTripBuses(
    isBus ? { ...route, sourceStopCode: fromStop?.code, destinationStopCode: toStop?.code } : undefined,
  );
  const lacksEta =
    isBus && !!serviceability && !hasRouteEta(routesOf(serviceability), routeCode, fromStop?.code ?? '');
  const routeFallbackServiceability = useTripBuses(lacksEta && routeCode ? route : undefined);
  const { currentData: timetable } = useTimetableRouteCodeStopStopCodeGetQuery(
    fromStop && toStop && routeCode && !isBus
      ? { routeCode, vehicleType, stopCode: fromStop.code, destinationStopCode: toStop.code }
      : skipToken,
  );
  if (!trip) return undefined;
  return isBus
    ? buildNextBusTripCardData(trip, { serviceability, routeFallbackServiceability })
    : buildNextMetroTripCardData(trip, timetable, flags, minute);
}
