/*
 * Checks that a terms link set by the build beats the editions' own link.
 */
import { configManager } from '../remote/config-manager';

const TERMS = 'https://operator.example/terms';
// Jest lifts this mock above the import, which matters because the links are merged while the
// modules load.
jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) => (name === 'TERMS_URL' ? TERMS : ''),
}));

test.each([
  ['before the rider’s city is known', 'default'],
  ['in a city', 'chennai'],
])('the links that the build sets count %s', (_, city) => {
  for (const edition of ['velkaRombu', 'corvane', 'ulvo']) {
    expect(configManager.getAppSystemConfig(edition, city).constants.termsAndConditionLink).toBe(TERMS);
  }
});
