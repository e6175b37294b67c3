import { quietly } from '@/app/async/quietly';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { nativeHost } from '@/platform/host/native-host';

async function setMember(key: string, value: unknown) {
  const { MainAppUtils } = nativeHost;
  const stored = await MainAppUtils?.getSharedPreferencesForKey?.('dvk_context');
  const context = { ...safeJsonParse(stored, {}, 'dvk_context'), [key]: value };
  await quietly('The context was not stored:', () =>
    MainAppUtils?.updateSharedPreferences({ dvk_context: JSON.stringify(context) }),
  );
}

let latest = Promise.resolve();

/**
 * Sets one field of what native code knows about the rider. Updates run one after the other, so that none
 * loses the change of another.
 */
export function updateDvkContext(key: string, value: unknown): Promise<void> {
  const update = latest.then(() => setMember(key, value));
  latest = update.catch(() => undefined);
  return update;
}
