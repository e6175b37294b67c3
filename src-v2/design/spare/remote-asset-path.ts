import { appMonitor } from '@/app/log/app-monitor';
import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { pictureStore } from '@/platform/files/picture-store';
import { pictureFileName } from '../pictures/picture-file-name';

const CATEGORY = 'assetCache';
/** Keeps callers' keys apart from everything else that is stored. */
const indexKey = (cacheKey: string) => `cached_asset:${cacheKey}` as const;

/** Uses of the same file share one download. */
const downloads = new Map<string, Promise<string | undefined>>();

function updateStoredAssets(path: string, action: 'add' | 'remove') {
  try {
    const { [path]: _, ...others } = safeJsonParse<Record<string, string>>(
      getStringItem('ALL_LOCAL_ASSETS'),
      {},
      CATEGORY,
    );
    const assets = action === 'add' ? { ...others, [path]: new Date().toUTCString() } : others;
    setStringItem('ALL_LOCAL_ASSETS', JSON.stringify(assets));
  } catch (error) {
    appMonitor.addLog('ERROR', `Failed to update assets map:, e: ${error}`, CATEGORY, {
      path,
      action,
      error: String(error),
    });
  }
}

async function download(url: string, name: string): Promise<string | undefined> {
  try {
    return (await pictureStore.download(url, name)).uri;
  } catch (error) {
    appMonitor.addLog('WARN', `asset download failed: ${url}, e: ${error}`, CATEGORY);
    return undefined;
  } finally {
    downloads.delete(name);
  }
}

/** Points the key to this file, and deletes the file that it pointed to before. */
function keepUnder(cacheKey: string, name: string) {
  const earlier = getStringItem(indexKey(cacheKey));
  setStringItem(indexKey(cacheKey), name);
  if (!earlier || earlier === name) return;
  updateStoredAssets(earlier, 'remove');
  pictureStore.remove(earlier).catch(error => logger.warn('file cleanup error:', error));
}

/**
 * Calls `onResult` with the local copy of a picture, which is downloaded first if there is none, or with the
 * address itself if that fails.
 */
export async function getRemoteAssetPathWithCache(
  cacheKey: string,
  url: string,
  onResult: (path: string, isLocal: boolean) => void,
) {
  const name = pictureFileName('asset', url);
  const stored = getStringItem(indexKey(cacheKey));
  let uri =
    stored === name
      ? await pictureStore.find(name).then(
          file => file?.uri,
          () => undefined,
        )
      : undefined;
  if (!uri) {
    const running = downloads.get(name) ?? download(url, name);
    downloads.set(name, running);
    uri = await running;
  }
  if (uri) {
    keepUnder(cacheKey, name);
    updateStoredAssets(name, 'add');
    onResult(uri, true);
    return;
  }
  appMonitor.addLog(
    'WARN',
    `not able to download and give filePath, falling back to url: ${url}${cacheKey}${stored ?? ''}`,
    CATEGORY,
  );
  onResult(url, false);
}
