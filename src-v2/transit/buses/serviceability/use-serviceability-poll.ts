import { useEffect, useRef } from 'react';
import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import { usePolling } from '@/app/async/use-polling';
import { dispatch } from '@/app/store/store';
import { type ServiceabilityRequest, serviceabilityApi } from './serviceability-endpoint';

export const TRACKING_POLL_MS = 10_000;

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
  const running = useRef<{ abort(): void }>(undefined);
  const requestKey = JSON.stringify(request);
  // Calls never overlap, so a slow one for the route before would hold up the new route's.
  useEffect(() => (requestKey ? () => running.current?.abort() : undefined), [requestKey]);

  usePolling({
    // Not through the endpoint's hook, which would render the screen at the start of each call too.
    callApiFn(params: ServiceabilityRequest) {
      const call = dispatch(
        serviceabilityApi.endpoints.multimodalRouteServiceabilityPost.initiate(params, { track: false }),
      );
      running.current = call;
      return call.unwrap();
    },
    params: request ?? { body: {} },
    pollingInterval: intervalMs,
    postApiCall: onAnswer,
    postApiCallError: onError,
    forceRefetchDeps: [requestKey],
    enable: !!request,
  });
}
