import { safeJsonParseWithResult } from '@/app/log/safe-json-parse';
import { dispatch } from '@/app/store/store';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { remoteValuesChanged } from './remote-values-slice';

/**
 * Sets a remote value by hand; the running app changes at once. A blank text takes the value back. Text that isn't
 * JSON is logged and changes nothing: the answer is false then.
 */
export function setRemoteValue(key: string, json: string): boolean {
  const text = json.trim();
  if (text && !safeJsonParseWithResult(text, null, `remoteConfig_${key}`).success) return false;
  remoteConfig.setText(key, text);
  dispatch(remoteValuesChanged());
  return true;
}
