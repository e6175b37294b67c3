import { newId } from '../ids/new-id';
import { keyValueStore } from '../storage/key-value-store';

/** A browser has no id, so it is given one, which stays until the site's data is cleared. */
export function getDeviceId(): string {
  if (!keyValueStore.contains('UTS_DEVICE_ID')) keyValueStore.set('UTS_DEVICE_ID', newId());
  return keyValueStore.getString('UTS_DEVICE_ID') ?? '';
}
