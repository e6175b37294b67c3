/*
 * Checks which openings of the app count as an installation won by a campaign, and what is sent to
 * the backend. The first table opens the app by a campaign's link, the second leaves the answer to
 * the store's install referrer where no link opened it.
 */
import { getInstallReferrerAsync } from 'expo-application';
import { recordCampaignMetric } from '@/app/analytics/services/campaign-metrics';
import { markFirstContentFrame } from '@/app/launch/first-frame';
import { setToken } from '@/app/rider/auth-slice';
import { getBoolItem, setBoolItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { incomingLinks } from '@/platform/links/incoming-links';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { reportCampaigns } from './report-campaign';

jest.mock('@/app/analytics/services/campaign-metrics', () => ({ recordCampaignMetric: jest.fn() }));

// Only the first row counts as an installation: the second has a token, and the third has
// UTM_DATA_SEND set already.
it.each([
  ['a new installation', '?utm_campaign=spring', () => {}, ['spring']],
  ['the phone of a rider who is signed in', '?utm_campaign=spring', () => dispatch(setToken('t')), []],
  ['a phone that had the app before', '?id=spring', () => setBoolItem('UTM_DATA_SEND', true), []],
])('a campaign’s link on %s', async (_, query, prepare, installs) => {
  freshApp();
  jest.mocked(recordCampaignMetric).mockClear();
  prepare();
  jest.spyOn(incomingLinks, 'launch').mockResolvedValue(`https://app.example/${query}`);
  reportCampaigns();
  await pass(10);
  expect(jest.mocked(recordCampaignMetric).mock.calls.map(([campaign]) => campaign)).toEqual(installs);
  // One event goes out in each row, because the opened link is reported even where no installation
  // is counted.
  expect(backend.bodies('POST /profile/marketing/events')).toMatchObject([
    { marketingParams: { userType: 'OLD' } },
  ]);
  // The flag is set for a signed-in rider too, so a later link after signing out doesn't count as
  // a new installation.
  expect(getBoolItem('UTM_DATA_SEND')).toBe(true);
});

// A token or an opening link ends the report before the store is asked. The last link carries no
// campaign, so nothing is counted for it either.
it.each([
  ['from its icon', null, () => {}, ['autumn']],
  ['from its icon, with a rider who is signed in', null, () => dispatch(setToken('t')), []],
  ['by a link', 'https://app.example/refer', () => {}, []],
])('what the store tells of an installation that is opened %s', async (_, link, prepare, installs) => {
  freshApp();
  jest.mocked(recordCampaignMetric).mockClear();
  jest.mocked(getInstallReferrerAsync).mockResolvedValue('utm_medium=banner&utm_campaign=autumn');
  prepare();
  jest.spyOn(incomingLinks, 'launch').mockResolvedValue(link);
  reportCampaigns();
  // The store is asked only after the first content frame, so without this the first row would
  // wait on and count nothing.
  markFirstContentFrame();
  await pass(1000);
  expect(jest.mocked(recordCampaignMetric).mock.calls.map(([campaign]) => campaign)).toEqual(installs);
});
