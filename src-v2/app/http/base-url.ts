import { nativeHost } from '@/platform/host/native-host';
import { buildSetting } from '@/platform/settings/build-settings';
import { logger } from '../log/logger';
import { deleteItem, getStringItem, setStringItem } from '../storage/storage';

const lockedUrl = () => (buildSetting('DEVBOX_LOCK_BASE_URL') === 'true' ? buildSetting('BASE_URL') : '');
const tellNativeCode = (url: string) => nativeHost.MainAppUtils?.updateSharedPreferences?.({ BASE_URL: url });

/** Where the backend is: the build's address, or the one that was stored on this device in its place. */
export function getBaseUrl(): string {
  const stored = getStringItem('BASE_URL');
  const url = lockedUrl() || (stored?.trim() && stored) || buildSetting('BASE_URL');
  if (!url) logger.error('[BaseUrl] CRITICAL: Config.BASE_URL is undefined or empty!');
  return url;
}

/** @internal For tests. */
export function setBaseUrl(url: string) {
  const candidate = (lockedUrl() || url).trim();
  if (!candidate) return;
  setStringItem('BASE_URL', candidate);
  tellNativeCode(candidate);
}

/** @public The way back from `setBaseUrl`. */
export function resetBaseUrl() {
  deleteItem('BASE_URL');
  const url = buildSetting('BASE_URL');
  if (url) tellNativeCode(url);
}

export const joinUrl = (base: string, path: string) =>
  `${base.replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}`;
