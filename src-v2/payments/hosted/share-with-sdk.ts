/*
 * Gathers a fixed list of stored values, renames them for native code and writes them to its
 * preferences in one call. Failures are logged and not thrown, so callers needn't await or catch.
 */
import { logger } from '@/app/log/logger';
import { selectCurrentLocation } from '@/app/session/session-selectors';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { nativeHost } from '@/platform/host/native-host';

/** Stored keys, each with the key under which native code reads it. */
const COPIED = [
  ['REGISTRATION_TOKEN', 'REGISTERATION_TOKEN'],
  ['FCM_TOKEN', 'FCM_TOKEN'],
  ['OPERATING_CITY', 'CUSTOMER_LOCATION'],
  ['MOBILE_NUMBER', 'MOBILE_NUMBER'],
  ['LAST_KNOWN_LAT', 'LAST_KNOWN_LAT'],
  ['LAST_KNOWN_LON', 'LAST_KNOWN_LON'],
  ['USER_NAME', 'USER_NAME'],
] as const;

function handleLocationChange() {
  try {
    const { lat, lng } = selectCurrentLocation(store.getState()) ?? {};
    // Each coordinate is checked by type, so 0 is stored, and a missing one leaves the last known
    // value in place.
    if (typeof lat === 'number') setStringItem('LAST_KNOWN_LAT', String(lat));
    if (typeof lng === 'number') setStringItem('LAST_KNOWN_LON', String(lng));
  } catch (error) {
    logger.error('Error handling location change:', error);
  }
}

/** Copies what the payment SDK's own sections need to the native preferences. */
export async function shareWithSdk() {
  // Comes first, because the copy below reads the coordinates back from storage.
  handleLocationChange();
  try {
    // For example, a stored `OPERATING_CITY` of "Bangalore" becomes `CUSTOMER_LOCATION`.
    const values = COPIED.map(([stored, native]) => [native, getStringItem(stored)]);
    await nativeHost.MainAppUtils?.updateSharedPreferences(
      Object.fromEntries(values.filter(([, value]) => value !== undefined)),
    );
  } catch (error) {
    logger.error('updateSharedPreferences: failed', error);
  }
}
