import { isObject } from '@/api/codec/decoder';
import { logger } from '@/app/log/logger';
import { safeJsonParseWithResult } from '@/app/log/safe-json-parse';
import { dispatch } from '@/app/store/store';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { defaultConfigs, type RemoteKey } from '../remote-defaults/default-configs';
import { ConfigsSchema } from '../schema/configs-schema';
import { deepMerge } from './deep-merge';
import { remoteValuesChanged } from './remote-values-slice';

const isRemoteKey = (key: string): key is RemoteKey => Object.hasOwn(ConfigsSchema, key);

/** Whether a value fits its schema once it is laid over the built-in one. If not, the log says why. */
function fits(key: string, value: unknown): boolean {
  if (!isRemoteKey(key)) return true;
  // An edition may set more than the schema lists, so for editions a misfit is only logged.
  const isHint = key === 'app_system_config';
  const problem = ConfigsSchema[key].problemOf(
    isObject(value) && !isHint ? deepMerge(defaultConfigs[key], value) : value,
  );
  if (problem) logger[isHint ? 'logWarn' : 'logError'](`Remote value ${key}: ${problem}`, 'RemoteConfig');
  return !problem || isHint;
}

/**
 * Sets a remote value by hand; the running app changes at once. A blank text takes the value back. Text that
 * isn't JSON or doesn't fit changes nothing: the answer is false then.
 * @internal For the developer tools and tests.
 */
export function setRemoteValue(key: string, json: string): boolean {
  const text = json.trim();
  if (text) {
    const { success, data } = safeJsonParseWithResult<unknown>(text, null, `remoteConfig_${key}`);
    if (!success || !fits(key, data)) return false;
  }
  remoteConfig.setText(key, text);
  dispatch(remoteValuesChanged());
  return true;
}
