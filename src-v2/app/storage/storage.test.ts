/*
 * Runs the typed accessors against the key-value store itself: values go in through one side and
 * are read or checked through the other. The logout case fills every fixed key first, so it relies
 * on the owners in the tables of stored keys.
 */
import { keyValueStore } from '@/platform/storage/key-value-store';
import {
  deleteItem,
  deleteRiderItems,
  getArrayItem,
  getNumberItem,
  getStringItem,
  setArrayItem,
  setNumberItem,
  setStringItem,
} from './storage';
import { storedKeys } from './stored-keys';

test('an absent value reads as nothing, an empty list as a list, a damaged one as nothing', () => {
  expect(getNumberItem('SHUTTLE_RIDE_COUNT')).toBeUndefined();
  // Zero is a real count, so it must not read as absent.
  setNumberItem('SHUTTLE_RIDE_COUNT', 0);
  expect(getNumberItem('SHUTTLE_RIDE_COUNT')).toBe(0);

  setArrayItem('UPGRADE_SHOWN_RIDE_IDS', []);
  expect(getArrayItem('UPGRADE_SHOWN_RIDE_IDS')).toEqual([]);
  // The first text fails to parse; the second parses but isn't a list. Both end as undefined.
  for (const damaged of ['[1', '{"a":1}']) {
    keyValueStore.set('UPGRADE_SHOWN_RIDE_IDS', damaged);
    expect(getArrayItem('UPGRADE_SHOWN_RIDE_IDS')).toBeUndefined();
  }
});

test('keys and store handles reach the same values', () => {
  keyValueStore.set('RECENT_SEARCHES', '[]');
  expect(getStringItem('RECENT_SEARCHES')).toBe('[]');
  deleteItem('RECENT_SEARCHES');
  // Deleting a key that is already gone must not throw.
  deleteItem('RECENT_SEARCHES');
  expect(keyValueStore.contains('RECENT_SEARCHES')).toBe(false);
});

test('logging out deletes what is the rider’s and keeps what is the device’s', () => {
  // The two keys with an id are found by their prefix: map_snapshot_ is the rider's, cached_asset:
  // the device's.
  for (const key of [...Object.keys(storedKeys), 'map_snapshot_j1', 'cached_asset:logo'])
    keyValueStore.set(key, 'x');
  deleteRiderItems();
  const personal = [
    'REGISTRATION_TOKEN',
    'SESSION_KEY',
    'SIGN_AUTH_REQ',
    'MOBILE_NUMBER',
    'PAYMENT_PAGE_PAYLOAD',
    'QUICK_TRIP_HISTORY',
    'SHUTTLE_RECENT_SEARCHES',
    'SUGGESTED_LOCATIONS',
    'rider_location_history',
    'cached_journeys',
    'map_snapshot_j1',
  ] as const;
  // The key is compared along with its value, so that a failure shows which key it was.
  for (const key of personal) expect([key, getStringItem(key)]).toEqual([key, undefined]);
  for (const key of [
    'USER_LANGUAGE',
    'LANGUAGE_INITIALIZED',
    'BASE_URL',
    'RIDE_PREFERENCES',
    'RIDE_CHECKS',
    'DISMISSED_LIVE_JOURNEY_POPUP_IDS',
    'cached_asset:logo',
  ] as const)
    expect([key, getStringItem(key)]).toEqual([key, 'x']);

  setStringItem('USER_NAME', 'Asha');
  expect(getStringItem('USER_NAME')).toBe('Asha');
});
