/*
 * Checks ride preferences at three levels: the pure rules, the rows built from them, and the slice
 * in the real store. The cases name only the fields that matter, and `withDefaults` fills in the
 * others. The store tests call `freshApp()` first, then commit a choice and read it back.
 */
import { persistor, store } from '@/app/store/store';
import { startSearch } from '@/places/search/start/start-search';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { freshApp } from '@/testing/fresh-app';
import {
  DEFAULT_RIDE_PREFERENCES,
  type RidePreferenceConfig,
  type RidePreferences,
  resolveInitialRidePreferences,
} from './preference-rules';
import { preferenceRows } from './preference-table';
import { commitPreferences, selectRidePreferences } from './preferences-slice';

type Some = Partial<RidePreferences>;
const withDefaults = (some: Some) => ({ ...DEFAULT_RIDE_PREFERENCES, ...some });
const transit = { isTransitEnabled: true };

// Each case gives what was saved, the configuration and the expected result. Where pet is fixed to
// true, saved transit is dropped as well, because the pet rule runs after the fixed values are
// filled in.
test.each<[string, Some | null, RidePreferenceConfig, Some]>([
  ['transit alone stays', transit, {}, transit],
  ['a pet ends transit', { ...transit, isPetRide: true }, {}, { isPetRide: true }],
  ['a fixed value wins', transit, { pet: { enabled: false, defaultValue: true } }, { isPetRide: true }],
  ['fixed without a value is the default', transit, { transit: { enabled: false } }, {}],
  ['the rider wins over a default', {}, { autoAssign: { enabled: true, defaultValue: false } }, {}],
  ['nothing saved takes the defaults', null, { business: { defaultValue: true } }, { isBusiness: true }],
])('%s', (_, saved, config, expected) => {
  // `saved &&` lets null through. Spread over the defaults, null would become a full record, and
  // the configured `isBusiness: true` would not be reached.
  expect(resolveInitialRidePreferences(saved && withDefaults(saved), config)).toEqual(withDefaults(expected));
});

test('what is fixed has no row, and the transit row says what keeps it off', () => {
  // `toMatchObject` also compares the length of an array, so three expected rows prove that
  // business has none.
  const rows = preferenceRows(withDefaults({ isPetRide: true }), { business: { enabled: false } });
  expect(rows).toMatchObject([
    { id: 'pet', value: true, disabled: false },
    { id: 'transit', disabled: true, subtitleKey: 'TurnOffPetRideToEnableTransit' },
    { id: 'autoAssign', value: true },
  ]);
});

test('what was chosen last stands after logging out, as it does after a restart', () => {
  freshApp();
  // True differs from the default, and false then shows that a later choice replaces an earlier
  // one.
  for (const isPetRide of [true, false]) {
    commitPreferences(withDefaults({ isPetRide }), true);
    persistor.purge();
    expect(store.getState().ridePreferences).toMatchObject({ prefs: { isPetRide }, remember: true });
  }
});

test('what is chosen for one ride outlives a restart, after which the rider may change the destination', () => {
  freshApp();
  commitPreferences(withDefaults({ isAutoAssign: false }), false);
  // A new module registry stands for the restart: slice and store are built again, while the mock
  // hands them the same `keyValueStore` with what was written before.
  jest.isolateModules(() => {
    jest.doMock('@/platform/storage/key-value-store', () => ({ keyValueStore }));
    const restarted: typeof import('./preferences-slice') = require('./preferences-slice');
    const app: typeof import('@/app/store/store') = require('@/app/store/store');
    expect(restarted.selectRidePreferences(app.store.getState()).isAutoAssign).toBe(false);
  });
});

test.each([
  ['for one ride', false],
  ['for all rides', true],
])('what is chosen %s counts so long', (_, remember) => {
  freshApp();
  commitPreferences({ ...DEFAULT_RIDE_PREFERENCES, isAutoAssign: false }, remember);
  const isAutoAssign = () => selectRidePreferences(store.getState()).isAutoAssign;
  expect(isAutoAssign()).toBe(false);
  startSearch({ source: 'test' });
  // A new search drops a choice for one ride, so auto-assign returns to its default, true. A
  // remembered choice stays false.
  expect(isAutoAssign()).toBe(!remember);
});
