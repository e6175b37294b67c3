/*
 * Checks `reportInstall` from a faked store referrer to the requests the backend receives: which
 * installations count as campaigns, that a finished report isn't repeated, and that a failed one
 * is.
 */
import { getInstallReferrerAsync } from 'expo-application';
import { getBoolItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { reportInstall } from './install-referrer';

beforeEach(() => {
  freshApp();
  backend.answer('*', { result: 'Success' });
});

/**
 * Builds the referrer as a query string; null gives an empty value, as in
 * `utm_source=google-play&gclid=`.
 */
function install(details: Record<string, string | null>) {
  const pairs = Object.entries(details).map(([name, value]) => `${name}=${value ?? ''}`);
  jest.mocked(getInstallReferrerAsync).mockResolvedValue(pairs.join('&'));
}

test.each([
  [{ utm_medium: 'organic' }, 0],
  [{ utm_source: 'google-play', gclid: null }, 0],
  [{ utm_medium: 'organic', gclid: 'g1' }, 1],
  [{ utm_medium: 'banner', id: 'spring' }, 1],
])('an installation through %j makes %i reports, and none later', async (details, reports) => {
  install(details);
  // Two calls at once share the promise under way; the third, made afterwards, is stopped by the
  // stored flag.
  await Promise.all([reportInstall(), reportInstall()]);
  await reportInstall();
  expect(backend.sent()).toHaveLength(reports);
});

test('a campaign is told by its id; a report that failed is made again', async () => {
  install({ utm_medium: 'banner', id: 'spring' });
  backend.answer('*', refusal(500), { result: 'Success' });
  await reportInstall();
  // The flag is stored only after the request succeeds, so the refusal leaves it unset and the
  // next call reports again.
  expect(getBoolItem('UTM_DATA_SEND')).toBeUndefined();
  await reportInstall();
  expect(backend.sent()).toHaveLength(2);
  expect(backend.bodies()[1].marketingParams).toEqual({
    userType: 'NEW',
    utmCampaign: 'spring',
    utmMedium: 'banner',
    appName: 'velkaRombu',
  });
  expect(store.getState().session.utmParams).toMatchObject({ campaignId: 'spring' });
});
