import { useState } from 'react';
import { usePolling } from '@/app/async/use-polling';
import { transitLookupApi } from '@/app/endpoints/transit-lookup';
import { answerOf } from '@/app/http/answer-of';
import { isNetworkError } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { routeRecordOf } from '../open-bus-tracking';
import { toNearbyBuses } from './arrivals';
import type { StopDirectionGroup } from './stop-directions';

/** How many intervals the last buses outlive a lost connection. */
const GRACE_INTERVALS = 3;
/** A retry that fails at once would look like a button that does nothing. */
const SHORTEST_RETRY_MS = 2000;

async function busesAt(stopCode: string): Promise<StopDirectionGroup> {
  const call = transitLookupApi.endpoints.multimodalTrackStopStopCodeRoutesGet;
  const routes = await answerOf(dispatch(call.initiate({ stopCode }, { forceRefetch: true })));
  const longNameOf = (routeCode: string) => routeRecordOf(routeCode)?.longName;
  const buses = toNearbyBuses(routes, { nowMs: serverNow(), longNameOf });
  // The route with the lowest code gives the name, so that the name stays when the buses change places.
  const [named] = [...buses].sort((a, b) => a.busRouteCode.localeCompare(b.busRouteCode));
  const isTerminus = routes.length > 0 && routes.every(route => route.isLastStop);
  return { stopCode, towards: named?.destination ?? '', buses, isTerminus };
}

interface Outcome {
  /** The stops that were asked about. */
  stops: string;
  groups?: StopDirectionGroup[];
  error?: 'network' | 'other';
  at: number;
}

/** Keeps the buses fresh that come to some stops, while the screen is in front and the app is in use. */
export function useNearbyBusesPoll(stopCodes: readonly string[]) {
  const isVisible = useIsVisible();
  const intervalMs = useAppSelector(
    state => selectAppConfig(state).flowConfig.busTrackingConfig.nearbyRowPollIntervalMs,
  );
  const [outcome, setOutcome] = useState<Outcome>();
  const [retriedAt, setRetriedAt] = useState<number>();
  const [retries, setRetries] = useState(0);
  const stops = stopCodes.join();
  const isActive = isVisible && stopCodes.length > 0;
  const known = outcome?.stops === stops ? outcome : undefined;

  const onError = async (failure: unknown) => {
    const isWithinGrace = known?.groups && Date.now() - known.at < GRACE_INTERVALS * intervalMs;
    if (!isWithinGrace)
      setOutcome({ stops, error: isNetworkError(failure) ? 'network' : 'other', at: Date.now() });
    if (retriedAt === undefined) return;
    logger.error('Nearby buses retry failed:', failure);
    const leftMs = retriedAt + SHORTEST_RETRY_MS - Date.now();
    if (leftMs > 0) await new Promise(resolve => setTimeout(resolve, leftMs));
    setRetriedAt(undefined);
  };

  usePolling({
    callApiFn: (codes: readonly string[]) => Promise.all(codes.map(busesAt)),
    params: stopCodes,
    pollingInterval: intervalMs,
    postApiCall(groups) {
      setOutcome({ stops, groups, at: Date.now() });
      setRetriedAt(undefined);
    },
    postApiCallError: onError,
    forceRefetchDeps: [stops, retries],
    enable: isActive,
  });

  return {
    groups: known?.groups,
    error: known?.error,
    isRetrying: isActive && retriedAt !== undefined,
    retry() {
      setRetriedAt(Date.now());
      setRetries(retries + 1);
    },
  };
}
