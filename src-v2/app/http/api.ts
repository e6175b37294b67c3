import type { WithSlice } from '@reduxjs/toolkit';
import { createApi } from '@reduxjs/toolkit/query/react';
import { navigationRef } from '../routes/navigation-ref';
import { watchFront } from '../routes/watch-front';
import { type AppDispatch, addMiddleware, addSlice, dispatch, store } from '../store/store';
import { isNetworkError } from './api-error';
import { loggingBaseQuery } from './base-query';
import { isLineCut, whenLineIsBack } from './connection/line';
import { isReading } from './retry';

type Initiate = (argument: unknown, options: object) => Parameters<AppDispatch>[0];

/**
 * The queries that got no answer, by cache key: what ends the wait for the line, and
 * whether their screen is hidden.
 */
const lost = new Map<string, { stop: () => void; isHidden: () => boolean }>();

function forget(key: string) {
  lost.get(key)?.stop();
  lost.delete(key);
}

/** Whether a screen that the rider sees still lacks the answer. */
function isOwed(key: string) {
  const query = store.getState().api.queries[key];
  if (!query) forget(key);
  const readers = dispatch(api.util.getMiddlewareState())?.getSubscriptionCount(key) ?? 0;
  return query?.status === 'rejected' && readers > 0 && !lost.get(key)?.isHidden();
}

function askAgain(key: string) {
  const { endpointName = '', originalArgs } = store.getState().api.queries[key] ?? {};
  const endpoints = api.endpoints as Record<string, { initiate: Initiate } | undefined>;
  const call = endpoints[endpointName]?.initiate(originalArgs, { subscribe: false, forceRefetch: true });
  return call && dispatch(call);
}

/**
 * The calls that got lost since the line was cut. Until it is back, one attempt of each is enough to try it.
 */
const inVain = new Set<string>();

/** Asks a query again that got no answer, once calls get through and as long as a screen reads it. */
const baseQuery: typeof loggingBaseQuery = async (request, call, options) => {
  const key = call.queryCacheKey ?? call.endpoint;
  const isAskerHidden = watchFront();
  const triesOnce = isReading(request) && inVain.has(key) && isLineCut();
  const result = await loggingBaseQuery(request, call, triesOnce ? { ...options, maxRetries: 0 } : options);
  const isLost = isNetworkError(result.error) && !call.signal.aborted;
  if (isLost) inVain.add(key);
  else if (!isLineCut()) inVain.clear();
  forget(key);
  // Another screen may have come to wait for the same answer.
  const isLastHidden = watchFront();
  if (isLost && call.queryCacheKey)
    lost.set(key, {
      isHidden: () => isAskerHidden() && isLastHidden(),
      stop: whenLineIsBack({ ask: () => askAgain(key), isOwed: () => isOwed(key) }),
    });
  return result;
};

/**
 * All data from the backend: requests, cached answers, polling. Features add their calls with
 * `injectEndpoints`, each in a file beside the code that needs it.
 */
export const api = createApi({
  reducerPath: 'api',
  baseQuery,
  tagTypes: [
    'AssetManifest',
    'PublicTransportData',
    'PickupInstructions',
    'Rewards',
    'PolicyList',
    'RideBookingListV2Get',
    'RideBookingList',
    'PurchasedPasses',
  ],
  endpoints: () => ({}),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof api> {}
}
// Logout resets it with `resetApiState`, which also ends the polls.
addSlice(api, { keptByLogout: 'all' });
addMiddleware(api.middleware);

// What a hidden tab lacks is asked for when the rider comes to it.
navigationRef.addListener('state', () => {
  for (const key of [...lost.keys()]) if (isOwed(key)) void askAgain(key);
});
