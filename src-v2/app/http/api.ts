import type { WithSlice } from '@reduxjs/toolkit';
import { createApi } from '@reduxjs/toolkit/query/react';
import { addMiddleware, addSlice } from '../store/store';
import { loggingBaseQuery } from './base-query';

/**
 * All data from the backend: requests, cached answers, polling. Features add their calls with `injectEndpoints`,
 * each in a file beside the code that needs it.
 */
export const api = createApi({
  reducerPath: 'api',
  baseQuery: loggingBaseQuery,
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
