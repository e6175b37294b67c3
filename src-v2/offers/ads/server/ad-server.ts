import type { WithSlice } from '@reduxjs/toolkit';
import { type BaseQueryFn, createApi, type FetchArgs, fetchBaseQuery } from '@reduxjs/toolkit/query/react';
import { getAdConfigUrl, getAdImpressionUrl } from '@/app/http/ad-urls';
import { exchange } from '@/app/http/exchange';
import { prepareHeaders } from '@/app/http/request-headers';
import { selectToken } from '@/app/rider/auth-slice';
import { type AppState, addMiddleware, addSlice } from '@/app/store/store';

const IMPRESSION_LIMIT_MS = 2000;

const send = fetchBaseQuery({
  /** The ad server checks who asks, as the backend does. The token must not travel in the clear. */
  prepareHeaders(headers, api) {
    const token = selectToken(api.getState() as AppState);
    if (token && /^https:/i.test((api.arg as FetchArgs).url)) headers.set('token', token);
    return prepareHeaders(headers, api);
  },
  fetchFn: (input, init) => exchange(input, init),
});

/** Asks the ad server, whose address is a remote setting. */
const adConfigBaseQuery: BaseQueryFn<FetchArgs> = (request, api, options) => {
  if (request.url) return send(request, api, options);
  const error = `Ad server URL for ${api.endpoint} is not configured in remote config`;
  return { error: { status: 'FETCH_ERROR', error } };
};

export interface AdConfigRequest {
  package_name: string;
  city: string;
  os: 'android';
  app_version: string;
  customer_tags?: Record<string, unknown[]>;
  metadata?: { geohash: string };
  user_id?: string;
}

export const adConfigApi = createApi({
  reducerPath: 'adConfigApi',
  baseQuery: adConfigBaseQuery,
  keepUnusedDataFor: 0,
  endpoints: build => ({
    getAdConfig: build.query<unknown, AdConfigRequest>({
      query: body => ({ url: getAdConfigUrl(), method: 'POST', body }),
    }),
    reportAdImpression: build.mutation<unknown, { user_id: string; campaign_item_id: string }>({
      query: body => ({ url: getAdImpressionUrl(), method: 'POST', body, timeout: IMPRESSION_LIMIT_MS }),
    }),
  }),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof adConfigApi> {}
}
addSlice(adConfigApi);
addMiddleware(adConfigApi.middleware);

/** @public Each call also has its hook, for the next screen that needs one. */
export const { useLazyGetAdConfigQuery, useReportAdImpressionMutation } = adConfigApi;
