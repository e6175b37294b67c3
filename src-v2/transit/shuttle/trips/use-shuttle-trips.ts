import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { resolveStopPair, type StopPair, withStableIds } from '../../buses/premium/day-trips';
import { buildPremiumBusData } from '../../buses/premium/premium-slots';
import { useBusTrackingServiceability } from '../../buses/serviceability/use-bus-tracking-serviceability';

/** How often the seats and the shuttles' positions are asked for. */
export const SEATS_POLL_MS = 10_000;

/** Other buses run between the same stops, on which a shuttle's ticket doesn't hold. */
const shuttleRoutesOf = (answer: RouteServiceabilityResp | undefined) =>
  (answer?.legs ?? [])
    .flatMap(leg => leg.routeWithLiveVehicles)
    .filter(({ schedules }) => schedules.some(({ serviceTierType }) => serviceTierType === 'SHUTTLE'))
    .map(({ routeCode }) => routeCode);

interface AskedTrips extends StopPair {
  /** The name of the boarding stop, for the text on when a trip is due there. */
  sourceName?: string;
  /** True for a booked ticket, which isn't valid between other stops. */
  keepsStops?: boolean;
  isPaused: boolean;
}

/** The shuttles between two stops for the next days, with their seats and times as they are now. */
export function useShuttleTrips({ keepsStops = false, isPaused, sourceName, ...given }: AskedTrips) {
  const spotBookingWindowSecs = useAppSelector(
    state => selectAppConfig(state).flowConfig.premiumBusSpotBookingWindowSecs,
  );
  const { serviceabilityData, serviceabilityError } = useBusTrackingServiceability({
    searchType: 'station',
    ...given,
    fromPremiumPreBook: true,
    allowClusteredStops: true,
    serviceabilityPollIntervalMs: SEATS_POLL_MS,
    overrideFocused: !isPaused,
  });
  const routeCodes = shuttleRoutesOf(serviceabilityData);
  const pair = resolveStopPair(serviceabilityData, keepsStops, given);
  const data = buildPremiumBusData({
    ...pair,
    serviceabilityData,
    // Without a shuttle route there are no trips; an empty list would stand for all routes.
    aggregateRouteCodes: routeCodes.length > 0 ? routeCodes : ['-'],
    sourceName,
    spotBookingWindowSecs,
  });
  return { serviceabilityData, error: serviceabilityError, pair, data: withStableIds(data) };
}
