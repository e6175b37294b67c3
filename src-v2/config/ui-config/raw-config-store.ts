import { isObject } from '@/api/codec/decoder';
import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { generateDigest } from '@/app/storage/digest';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { fileStore } from '@/platform/files/file-store';
import { buildSetting } from '@/platform/settings/build-settings';
import { deepMerge, inShapeOf } from '../remote/deep-merge';
import { defaultAppConfig, type RawConfig } from './raw-config';

/** Where the configuration lies on the device, and the hash that the service knows it by. */
interface CacheInfo {
  appConfigPath: string;
  lateshConfigHash: string;
  /**
   * The digest of the built-in configuration that was current then. It is the same
   * hash while nothing was downloaded.
   */
  builtInHash: string;
}

const pathOf = (hash: string) => `raw/config/${hash}.conf`;
/** The hash comes from outside and becomes part of a path and of an address. */
const isHash = (value: unknown): value is string => typeof value === 'string' && /^[\w-]{1,64}$/.test(value);

let inUse: RawConfig = defaultAppConfig;
const listeners = new Set<() => void>();

function use(raw: RawConfig) {
  inUse = raw;
  for (const listener of listeners) listener();
}

/** The looks in use: those built in, then the stored and the downloaded ones. */
export const rawConfigStore = {
  current: () => inUse,
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  },
};

const readCacheInfo = () =>
  safeJsonParse<CacheInfo | null>(getStringItem('CONFIG_CACHE_INFO'), null, 'CONFIG_CACHE_INFO');

export const hasStoredUiConfig = () => readCacheInfo() !== null;

async function save(raw: RawConfig, hash: string, builtInHash: string) {
  const previous = readCacheInfo();
  const info: CacheInfo = { appConfigPath: pathOf(hash), lateshConfigHash: hash, builtInHash };
  await fileStore.write(info.appConfigPath, JSON.stringify(raw));
  setStringItem('CONFIG_CACHE_INFO', JSON.stringify(info));
  if (previous && previous.appConfigPath !== info.appConfigPath)
    await fileStore.remove(previous.appConfigPath);
}

/** Asks the service for the changes since the configuration in use. */
async function updateConfigFromRemote({ lateshConfigHash, builtInHash }: Omit<CacheInfo, 'appConfigPath'>) {
  const url = buildSetting('UI_CONFIG_URL');
  if (!url) return;
  try {
    const headers = { 'Content-Type': 'application/json' };
    const response = await fetch(`${url}?latestHash=${lateshConfigHash}`, { headers });
    const { updates, newHash } = await response.json();
    if (!isObject(updates) || !isHash(newHash)) return;
    const updated = inShapeOf(defaultAppConfig, deepMerge(inUse, updates));
    await save(updated, newHash, builtInHash);
    use(updated);
  } catch (error) {
    logger.error('failed to udpate from remote', error);
  }
}

/**
 * What was downloaded outlives an update of the app. A built-in configuration
 * gives way to that of the new build.
 */
const isOutdated = ({ lateshConfigHash, builtInHash }: CacheInfo, builtInNow: string) =>
  lateshConfigHash === builtInHash && builtInHash !== builtInNow;

/**
 * Takes the stored configuration into use, then asks for changes to it. The first run only stores the
 * built-in one, and the next run asks for changes.
 */
export async function loadUiConfig() {
  const builtInHash = generateDigest(defaultAppConfig);
  try {
    const info = readCacheInfo();
    const text =
      info && !isOutdated(info, builtInHash) ? await fileStore.read(info.appConfigPath) : undefined;
    const stored = safeJsonParse<RawConfig | null>(text, null, 'uiConfig');
    if (stored) use(inShapeOf(defaultAppConfig, stored));
    else await save(defaultAppConfig, builtInHash, builtInHash);
    if (info) await updateConfigFromRemote(stored ? info : { lateshConfigHash: builtInHash, builtInHash });
  } catch (error) {
    logger.error('failed to update the cache details', error);
  }
}
