import { buildSetting } from '@/platform/settings/build-settings';
import { exchange } from '../../http/exchange';
import { logger } from '../../log/logger';
import { getBoolItem, setBoolItem } from '../../storage/storage';

const recordedKeys = {
  installs: 'IS_INSTALL_RECORDED',
  signups: 'IS_SIGNUP_RECORDED',
  logins: 'IS_LOGIN_RECORDED',
} as const;
type Metric = keyof typeof recordedKeys;

const underWay = new Set<Metric>();

/** Adds one to a counter of the campaign's document, which the store makes when it is new. */
async function increment(project: string, campaignId: string, metric: Metric) {
  const database = `projects/${project}/databases/(default)/documents`;
  const write = {
    update: {
      // An id from a link must not lead to another document.
      name: `${database}/Campaigns/${encodeURIComponent(campaignId)}`,
      fields: { lastUpdated: { integerValue: String(Date.now()) } },
    },
    updateMask: { fieldPaths: ['lastUpdated'] },
    updateTransforms: [{ fieldPath: metric, increment: { integerValue: '1' } }],
  };
  const key = encodeURIComponent(buildSetting('FIRESTORE_API_KEY'));
  const response = await exchange(`https://firestore.googleapis.com/v1/${database}:commit?key=${key}`, {
    method: 'POST',
    body: JSON.stringify({ writes: [write] }),
  });
  if (!response.ok) throw new Error(`the document store answered ${response.status}`);
}

/** Counts an install, sign-up or login for the campaign that led to it, each once for this installation. */
export async function recordCampaignMetric(campaignId: string | undefined, metric: Metric): Promise<void> {
  const project = buildSetting('FIRESTORE_PROJECT_ID');
  const recordedKey = recordedKeys[metric];
  if (!project || !campaignId || underWay.has(metric) || getBoolItem(recordedKey)) return;
  underWay.add(metric);
  try {
    await increment(project, campaignId, metric);
    setBoolItem(recordedKey, true);
  } catch (error) {
    logger.warn(`[MarketingTracking] Failed to record ${metric} for campaign ${campaignId}:`, error);
  } finally {
    underWay.delete(metric);
  }
}
