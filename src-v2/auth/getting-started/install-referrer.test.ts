import { setBaseUrl } from '@/app/http/base-url';
import { replaceExchange } from '@/app/http/exchange';
import { deleteItem, getBoolItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { nativeHost } from '@/platform/host/native-host';
import { reportInstall } from './install-referrer';

jest.useFakeTimers();
setBaseUrl('https://backend.test');
const sent: { marketingParams: object }[] = [];
let status = 200;
replaceExchange(async request => {
  sent.push(JSON.parse(await request.text()));
  return new Response('{"result":"Success"}', { status });
});

function install(details: Record<string, string | null>) {
  deleteItem('UTM_DATA_SEND');
  sent.length = 0;
  nativeHost.InstallReferrer = { getReferrerDetails: async () => details };
  nativeHost.AppInfoModule = { getAdvertisementId: async () => '' };
}

test.each([
  [{ utm_medium: 'organic' }, 0],
  [{ utm_source: 'google-play', gclid: null }, 0],
  [{ utm_medium: 'organic', gclid: 'g1' }, 1],
  [{ utm_medium: 'banner', id: 'spring' }, 1],
])('an installation through %j makes %i reports, and none later', async (details, reports) => {
  install(details);
  await Promise.all([reportInstall(), reportInstall()]);
  await reportInstall();
  expect(sent).toHaveLength(reports);
});

test('a campaign is told by its id; a report that failed is made again', async () => {
  install({ utm_medium: 'banner', id: 'spring' });
  status = 500;
  await reportInstall();
  expect(getBoolItem('UTM_DATA_SEND')).toBeUndefined();
  status = 200;
  await reportInstall();
  expect(sent).toHaveLength(2);
  expect(sent[1]?.marketingParams).toEqual({
    userType: 'NEW',
    utmCampaign: 'spring',
    utmMedium: 'banner',
    appName: 'velkaRombu',
  });
  expect(store.getState().session.utmParams).toMatchObject({ campaignId: 'spring' });
});
