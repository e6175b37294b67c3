/*
 * Adds one mutation to the shared `api`, which posts the campaign data of a rider and reads the
 * reply with `decodeAPISuccess`, by way of `answer`.
 */
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { type APISuccess, decodeAPISuccess } from '../entities/api-success';

/** Which campaign brought a rider to the app. */
export interface MarketingEvent {
  marketingParams: {
    gclId?: string;
    /** "NEW": by installing the app. */
    userType: 'NEW' | 'OLD';
    utmCampaign?: string;
    utmContent?: string;
    utmCreativeFormat?: string;
    utmMedium?: string;
    utmSource?: string;
    utmTerm?: string;
    appName: string;
    deviceId?: string;
  };
  merchantName: string;
}

export const marketingApi = api.injectEndpoints({
  endpoints: build => ({
    profileMarketingEventsPost: build.mutation<APISuccess, { body: MarketingEvent }>({
      // `body` goes out just as the caller built it; nothing here checks it against
      // `MarketingEvent` at run time.
      query: ({ body }) => ({ url: '/profile/marketing/events?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});
