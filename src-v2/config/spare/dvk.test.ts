import { nativeHost } from '@/platform/host/native-host';
import { DVKConfig, defaultDvkConfigs } from './dvk-config';
import { updateDvkContext } from './dvk-context';

const { maxDriverPickupETA } = defaultDvkConfigs;

test.each([
  ['a value of the right kind', () => ({ maxDriverPickupETA: 7 }), 7],
  ['a value of another kind', () => ({ maxDriverPickupETA: 'soon' }), maxDriverPickupETA],
  ['an answer for another key', () => ({ enableAddStop: false }), maxDriverPickupETA],
  ['no answer', () => null, maxDriverPickupETA],
  [
    'a failure',
    () => {
      throw new Error('not ready');
    },
    maxDriverPickupETA,
  ],
])('the service gives %s', (_, getConfig, expected) => {
  nativeHost.DVKModule = { getConfig };
  expect(DVKConfig.getConfig('maxDriverPickupETA')).toBe(expected);
});

// Both updates start while the stored text is still empty. If each read it before the other had
// written, the later write would hold only its own member.
test('members of the context are added one by one, also when two are set at once', async () => {
  let stored = '';
  nativeHost.MainAppUtils = {
    getSharedPreferencesForKey: async () => stored,
    updateSharedPreferences(values) {
      stored = values.dvk_context ?? stored;
    },
  };
  await Promise.all([updateDvkContext('city', 'pune'), updateDvkContext('language', 'MARATHI')]);
  expect(JSON.parse(stored)).toEqual({ city: 'pune', language: 'MARATHI' });
});
