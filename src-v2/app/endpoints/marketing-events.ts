import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/** Which campaign brought a rider to the app. */
interface MarketingEvent {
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

/** What a link or the app store says of a campaign, in the backend's words. */
export const marketingEvent = (
  utm: Partial<Record<string, string>>,
  userType: 'NEW' | 'OLD',
  appName: string,
): MarketingEvent => ({
  marketingParams: {
    gclId: utm.gclid,
    userType,
    utmCampaign: utm.utm_campaign,
    utmContent: utm.utm_content,
    utmCreativeFormat: utm.utm_creative_format,
    utmMedium: utm.utm_medium,
    utmSource: utm.utm_source,
    utmTerm: utm.utm_term,
    appName,
    deviceId: utm.deviceId,
  },
  merchantName: appName,
});

export const marketingApi = api.injectEndpoints({
  endpoints: build => ({
    profileMarketingEventsPost: build.mutation<APISuccess, { body: MarketingEvent }>({
      query: ({ body }) => ({ url: '/profile/marketing/events?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});
