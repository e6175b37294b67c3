/*
 * Follows one waiting version through offer, report, logout and a second look, with the network
 * replaced by a function that records each request. The steps build on each other, since
 * `otaUpdates` keeps what it found and reported in module variables.
 */
import { replaceExchange } from '../http/exchange';
import { requestConfiguration } from '../http/request-configuration';
import { sessionActions } from '../session/session-slice';
import { dispatch, purge, store } from '../store/store';
import { otaUpdates } from './ota-updates';

jest.mock('@/platform/new-version/new-version', () => ({ newVersion: { waiting: async () => '1.2.3' } }));
jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) =>
    ({
      VORLE_URL: 'https://vorle.test',
      VORLE_KEY: 'key',
      UPDATES_URL: 'https://ota.test/release/org1/app1/9',
    })[name] ?? '',
}));

const sent: unknown[] = [];
requestConfiguration.packageId = () => 'in.edition.rider';
replaceExchange(async request => {
  sent.push([request.url, request.headers.get('X-Event-Key'), Object.entries(await request.json())]);
  return new Response('');
});
const isOffered = () => store.getState().session.otaReloadPromptShown;

test('a new version is offered until the restart, and reported once when it is known whose it is', async () => {
  await otaUpdates.lookForUpdate();
  // Nobody is signed in yet, so the version stays pending and nothing is sent.
  expect([isOffered(), sent]).toEqual([true, []]);

  await otaUpdates.flushPendingOTADownloadReport('p1');
  const report = { os: 'android', skelder_org: 'org1', skelder_app: 'app1', version: '1.2.3', user_id: 'p1' };
  // Compared as ordered pairs, so the order of the report's fields counts too.
  const body = [['package', 'in.edition.rider'], ...Object.entries(report)];
  expect(sent).toEqual([['https://vorle.test/downloaded', 'key', body]]);

  dispatch(sessionActions.clearSession());
  expect(isOffered()).toBe(true);
  dispatch(purge());
  expect(isOffered()).toBe(false);
  // Within five minutes the version found before is used again. It equals the reported one, so
  // only the offer returns and no second report goes out.
  await otaUpdates.lookForUpdate();
  await otaUpdates.flushPendingOTADownloadReport('p1');
  expect([isOffered(), sent.length]).toEqual([true, 1]);
});
