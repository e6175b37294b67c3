/*
 * Keeps recently used routes in the app's state as a list ordered by use. Setting or accessing an
 * entry puts it at the end, and what exceeds `KEPT_ROUTES` falls off the front. The selector
 * leaves the order alone, so a hit counts as a use only when `accessCacheEntry` is dispatched.
 */
import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { FRFSRouteAPI } from '@/api/entities/transit/transit-routes';
import { type AppState, addSlice } from '@/app/store/store';
import type { RouteRequest } from '../endpoints/network-endpoints';

const KEPT_ROUTES = 30;

/** The route that was used last comes last. */
type Entries = { key: string; data: FRFSRouteAPI }[];

/**
 * With 30 entries, a new key makes 31 and the first is dropped; a known key is taken out before it
 * is added, so no other entry is lost.
 */
const withLast = (entries: Entries, entry: Entries[number]) =>
  [...entries.filter(({ key }) => key !== entry.key), entry].slice(-KEPT_ROUTES);

/**
 * Routes with their stops and lines, so that comparing journeys doesn't fetch the same route again and again.
 */
const routeCacheSlice = createSlice({
  name: 'frfsRouteCache',
  initialState: [] as Entries,
  reducers: {
    setCacheEntry: (entries, { payload }: PayloadAction<Entries[number]>) => withLast(entries, payload),
    accessCacheEntry(entries, { payload: key }: PayloadAction<string>) {
      const entry = entries.find(entry => entry.key === key);
      // An unknown key returns the same list, so the state doesn't change.
      return entry ? withLast(entries, entry) : entries;
    },
    clearRouteCache: () => [],
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof routeCacheSlice> {}
}
addSlice(routeCacheSlice);

export const { setCacheEntry, accessCacheEntry, clearRouteCache } = routeCacheSlice.actions;

export const createFrfsRouteCacheKey = ({ routeCode, city, vehicleType, platformType }: RouteRequest) =>
  [routeCode, city, vehicleType, platformType].join('|');

export const selectCachedRouteData = (state: AppState, key: string) =>
  state.frfsRouteCache.find(entry => entry.key === key)?.data;
