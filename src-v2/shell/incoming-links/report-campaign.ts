import { recordCampaignMetric } from '@/app/analytics/services/campaign-metrics';
import { marketingApi, marketingEvent } from '@/app/endpoints/marketing-events';
import { afterFirstContentFrame } from '@/app/launch/first-frame';
import { logger } from '@/app/log/logger';
import { selectToken } from '@/app/rider/auth-slice';
import { sessionActions } from '@/app/session/session-slice';
import { getBoolItem, setBoolItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { asUrl } from '@/links/parse-link';
import { incomingLinks } from '@/platform/links/incoming-links';
import { extractUtmParams, type UtmParams } from './address/utm-params';

/**
 * Tells the backend which campaign's link the rider opened. The first link that opens a new installation
 * counts as the reason for installing, in place of what the app store says.
 */
function processUtmParams(utm: UtmParams) {
  const state = store.getState();
  const { appName } = state.session;
  const isNewHere = !selectToken(state) && !getBoolItem('UTM_DATA_SEND');
  setBoolItem('UTM_DATA_SEND', true);
  dispatch(sessionActions.setUtmParams(utm));
  if (isNewHere) void recordCampaignMetric(utm.campaignId, 'installs');
  const { profileMarketingEventsPost } = marketingApi.endpoints;
  dispatch(profileMarketingEventsPost.initiate({ body: marketingEvent(utm, 'OLD', appName) }));
}

function reportCampaign(address: string | null) {
  const link = asUrl(address);
  const utm = link && extractUtmParams(link);
  if (utm) processUtmParams(utm);
}

async function reportOpening() {
  const address = await incomingLinks.opening();
  if (address) return reportCampaign(address);
  if (selectToken(store.getState())) return;
  await afterFirstContentFrame();
  await (await import('@/auth/getting-started/install-referrer')).reportInstall();
}

/** Watches the links that open the app, signed in or not. Where none did, the store tells of a new installation. */
export function reportCampaigns() {
  incomingLinks.listen(reportCampaign);
  reportOpening().catch(error => logger.error('[DeepLinkHandler] Sending MarketingParams failed:', error));
}
