import { newId } from '@/platform/ids/new-id';
import { buildSetting } from '@/platform/settings/build-settings';
import { getStringItem, setStringItem } from '../storage/storage';

/** Names this installation in logs. A production build's name ends in "-p". */
export function getEnvironmentName(): string {
  const stored = getStringItem('LOGGER_ENVIRONEMT_NAME');
  const name = stored || newId() + (buildSetting('SDK_ENV') === 'production' ? '-p' : '');
  if (!stored) setStringItem('LOGGER_ENVIRONEMT_NAME', name);
  Object.assign(globalThis, { localEnvironment: name });
  return name;
}
