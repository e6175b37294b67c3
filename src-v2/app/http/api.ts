import type { WithSlice } from '@reduxjs/toolkit';
import { createApi } from '@reduxjs/toolkit/query/react';
import { navigationRef } from '../routes/navigation-ref';
import { watchFront } from '../routes/watch-front';
import { type AppDispatch, addMiddleware, addSlice, dispatch, store } from '../store/store';
import { isNetworkError } from './api-error';
import { loggingBaseQuery } from './base-query';
import { restAfterLoss } from './connection/line';

type Initiate = (argument: unknown, options: object) => Parameters<AppDispatch>[0];

/** The queries that got no answer, by cache key, and whether their screen is hidden. */
const lost = new Map<string, { isHidden: () => boolean }>();

/** Whether a screen that the rider sees still lacks the answer. */
function isOwed(key: string) {
  const query = store.getState().api.queries[key];
  if (!query) lost.delete(key);
  const readers = dispatch(api.util.getMiddlewareState())?.getSubscriptionCount(key) ?? 0;
  return query?.status === 'rejected' && readers > 0 && !lost.get(key)?.isHidden();
}

function askIfOwed(key: string) {
  if (!isOwed(key)) return;
  const { endpointName = '', originalArgs } = store.getState().api.queries[key] ?? {};
  const endpoints = api.endpoints as Record<string, { initiate: Initiate } | undefined>;
  const call = endpoints[endpointName]?.initiate(originalArgs, { subscribe: false, forceRefetch: true });
  if (call) void dispatch(call);
}

/** Asks a query again that got no answer, as long as a screen reads it. */
const baseQuery: typeof loggingBaseQuery = async (request, call, options) => {
  const key = call.queryCacheKey;
  const isAskerHidden = watchFront();
  const result = await loggingBaseQuery(request, call, options);
  if (!key) return result;
  lost.delete(key);
  if (!isNetworkError(result.error) || call.signal.aborted) return result;
  // Another screen may have come to wait for the same answer.
  const isLastHidden = watchFront();
  const loss = { isHidden: () => !options?.isReadEverywhere && isAskerHidden() && isLastHidden() };
  lost.set(key, loss);
  const isLatest = () => lost.get(key) === loss;
  void restAfterLoss(result.error, () => isLatest() && isOwed(key)).then(() => isLatest() && askIfOwed(key));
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
  for (const key of [...lost.keys()]) askIfOwed(key);
});
