/*
 * Pins down what the schemas accept and the exact wording of their complaints, for edition
 * sections, city flags and the built-in values.
 */
import { defaultConfigs, type RemoteKey } from '../remote-defaults/default-configs';
import { PartialAppConfig } from './app-config-schema';
import { ConfigsSchema } from './configs-schema';
import { UIConfig } from './ui-config-schema';

// Each row pairs a value with its first problem, or undefined if it fits. Unknown names are
// reported in the order they were written, and only once the known fields fit.
test.each([
  [{}, undefined],
  [{ useNewOffersUI: true }, undefined],
  [{ useNewOffersUI: 'yes' }, 'useNewOffersUI: Expected true or false'],
  [{ zebra: 1, useNewOffersUI: true, apple: 2 }, 'Unknown keys: zebra, apple'],
  [{ rideConfirmedVariants: { safetyCentre: 'ferrox' } }, undefined],
  [
    { rideConfirmedVariants: { safetyCentre: 'modern' } },
    'rideConfirmedVariants: safetyCentre: Expected one of classic, ferrox',
  ],
  [
    { rideConfirmedVariants: { waitingTimerConfig: { speed: 1 } } },
    'rideConfirmedVariants: waitingTimerConfig: Unknown keys: speed',
  ],
  [[], 'Expected a record'],
])('the UI section %j', (value, problem) => {
  expect(UIConfig.problemOf(value)).toBe(problem);
});

test('an edition record may not hold sections beyond its schema', () => {
  // One flag is enough here, since the edition schema makes fields optional inside `flowConfig`
  // too.
  expect(PartialAppConfig.problemOf({ flowConfig: { enableShareRide: true } })).toBeUndefined();
  expect(PartialAppConfig.problemOf({ sosConfig: {} })).toBe('Unknown keys: sosConfig');
});

test('feature flags are complete, and may hold more', () => {
  const { default: flags } = defaultConfigs.new_feature_flags;
  // Takes out one flag to show that a city's flags, unlike an edition's sections, must be
  // complete.
  const { enablePetRide, ...others } = flags;
  const schema = ConfigsSchema.new_feature_flags;
  expect(schema.problemOf({ pune: { ...flags, more: 1 } })).toBeUndefined();
  expect(schema.problemOf({ pune: others })).toBe('pune: enablePetRide: Expected true or false');
});

test('the built-in values fit their schemas', () => {
  // Editions may set more than their schema lists, so their key is left out.
  const { app_system_config, ...plain } = defaultConfigs;
  for (const [key, value] of Object.entries(plain)) {
    // The key stands on both sides so that a failure names it.
    expect([key, ConfigsSchema[key as RemoteKey].problemOf(value)]).toEqual([key, undefined]);
  }
});
