import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import { usePolling } from '@/app/async/use-polling';
import { dispatch } from '@/app/store/store';
import { type ServiceabilityRequest, serviceabilityApi } from './serviceability-endpoint';

export const TRACKING_POLL_MS = 10_000;

/** Not through the endpoint's hook, which would render the screen at the start of each call too. */
const ask = (request: ServiceabilityRequest) =>
  dispatch(
    serviceabilityApi.endpoints.multimodalRouteServiceabilityPost.initiate(request, { track: false }),
  ).unwrap();

interface ServiceabilityPoll {
  /** Nothing is asked without one. A request that differs from the last is sent at once. */
  request: ServiceabilityRequest | undefined;
  intervalMs?: number;
  onAnswer(answer: RouteServiceabilityResp): void;
  onError(error: unknown): void;
}

/** Asks where the buses are, again and again. An answer to an earlier request is dropped. */
export function useServiceabilityPoll({
  request,
  intervalMs = TRACKING_POLL_MS,
  onAnswer,
  onError,
}: ServiceabilityPoll) {
  usePolling({
    callApiFn: ask,
    params: request ?? { body: {} },
    pollingInterval: intervalMs,
    postApiCall: onAnswer,
    postApiCallError: onError,
    forceRefetchDeps: [JSON.stringify(request)],
    enable: !!request,
  });
}
