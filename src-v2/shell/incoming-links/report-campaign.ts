import { marketingApi, marketingEvent } from '@/app/endpoints/marketing-events';
import { logger } from '@/app/log/logger';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { asUrl } from '@/links/parse-link';
import { incomingLinks } from '@/platform/links/incoming-links';
import { extractUtmParams, type UtmParams } from './address/utm-params';

/** Tells the backend which campaign's link the rider opened. Installs are counted by what the app store says. */
function processUtmParams(utm: UtmParams) {
  const { appName } = store.getState().session;
  dispatch(sessionActions.setUtmParams(utm));
  const { profileMarketingEventsPost } = marketingApi.endpoints;
  dispatch(profileMarketingEventsPost.initiate({ body: marketingEvent(utm, 'OLD', appName) }));
}

function reportCampaign(address: string | null) {
  const link = asUrl(address);
  const utm = link && extractUtmParams(link);
  if (utm) processUtmParams(utm);
}

/** Watches the links that open the app, signed in or not. */
export function reportCampaignsOfLinks() {
  incomingLinks.listen(reportCampaign);
  incomingLinks
    .launch()
    .then(reportCampaign)
    .catch(error => logger.error('[DeepLinkHandler] Sending MarketingParams failed:', error));
}
