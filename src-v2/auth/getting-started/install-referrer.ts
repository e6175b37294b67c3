import { recordCampaignMetric } from '@/app/analytics/services/campaign-metrics';
import { marketingApi, marketingEvent } from '@/app/endpoints/marketing-events';
import { logger } from '@/app/log/logger';
import { sessionActions } from '@/app/session/session-slice';
import { getBoolItem, setBoolItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { readInstallReferrer } from '@/platform/install/install-referrer';
import { outsideServices } from '@/platform/outside-services/outside-services';

/** Which campaign brought the installation: what the app store tells, and two members of the app's own. */
export type UtmRecord = Partial<Record<string, string>> & { campaignId?: string; deviceId?: string };

const CATEGORY = 'Onboarding';

async function readUtm(): Promise<UtmRecord | undefined> {
  const details = await readInstallReferrer();
  if (!details) {
    logger.logDebug('InstallReferrer module not available - skipping UTM tracking', CATEGORY);
    return undefined;
  }
  const advertisingId = await outsideServices.meta?.getAdvertisingId();
  return {
    ...details,
    campaignId: details.utm_campaign || details.id || details.campaignId,
    deviceId: advertisingId || undefined,
  };
}

/** Riders who found the app by themselves. */
const isOrganic = ({ gclid, utm_medium, utm_source }: UtmRecord) =>
  !gclid && (utm_medium === 'organic' || utm_source === 'google-play');

async function report(): Promise<UtmRecord | undefined> {
  let utm: UtmRecord | undefined;
  try {
    utm = await readUtm();
    if (!utm) return undefined;
    if (!isOrganic(utm)) {
      dispatch(sessionActions.setUtmParams(utm));
      void recordCampaignMetric(utm.campaignId, 'installs');
      const { profileMarketingEventsPost } = marketingApi.endpoints;
      const campaign = { ...utm, utm_campaign: utm.campaignId };
      const body = marketingEvent(campaign, 'NEW', store.getState().session.appName);
      await dispatch(profileMarketingEventsPost.initiate({ body })).unwrap();
    }
    setBoolItem('UTM_DATA_SEND', true);
  } catch (error) {
    logger.logError(`Fetching Utm params - ${error}`, CATEGORY);
  }
  return utm;
}

let underWay: Promise<UtmRecord | undefined> | undefined;

/**
 * Tells the backend once which campaign brought the installation, and gives what the app store said. A report
 * that fails is made again the next time.
 */
export function reportInstall(): Promise<UtmRecord | undefined> {
  if (getBoolItem('UTM_DATA_SEND')) return Promise.resolve(undefined);
  underWay ??= report().finally(() => {
    underWay = undefined;
  });
  return underWay;
}
