import { exchange } from '@/app/http/exchange';
import { deleteItem, getBoolItem, setBoolItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import type { SplashConfig } from '@/config/remote-defaults/screens/onboarding';
import { selectCityConfig } from '@/config/selectors';
import { fileStore } from '@/platform/files/file-store';
import { isMediaName, manifestFor, parseManifest, type SplashManifest } from './splash-manifest';

const FOLDER = 'splash';
const MANIFEST = `${FOLDER}/manifest.json`;

type Result =
  | { status: 'published'; fileName: string }
  | { status: 'reused' | 'skipped' | 'cleared' }
  | { status: 'failed'; reason: string };

/** Whether the content is what the name says: servers answer with error pages too. */
function isAsset(name: string, content: Uint8Array): boolean {
  const head = (length: number) => new TextDecoder().decode(content.subarray(0, length));
  if (content.length === 0) return false;
  if (name.endsWith('.mp4')) return head(8).endsWith('ftyp');
  if (name.endsWith('.lottie')) return head(2) === 'PK';
  return /^(\{|$)/.test(head(64).trim());
}

async function deleteMediaBut(kept?: string) {
  for (const name of await fileStore.list(FOLDER)) {
    if (isMediaName(name) && name !== kept)
      await fileStore.remove(`${FOLDER}/${name}`).catch(() => undefined);
  }
}

/**
 * Whether there are media to show. Stored as a value of its own, because files can't be read before the
 * first render.
 */
export const hasSplashMedia = () => getBoolItem('HAS_SPLASH_MEDIA') ?? false;

async function clear(): Promise<Result> {
  deleteItem('HAS_SPLASH_MEDIA');
  await fileStore.remove(MANIFEST);
  await deleteMediaBut();
  return { status: 'cleared' };
}

export const readManifest = async (): Promise<SplashManifest | null> =>
  parseManifest(await fileStore.read(MANIFEST).catch(() => undefined));

/**
 * Downloads the media, then writes the manifest, so that it never names a file that is missing or
 * incomplete.
 */
async function publish(url: string, manifest: SplashManifest): Promise<Result> {
  const text = JSON.stringify(manifest);
  const isThere = (await fileStore.list(FOLDER)).includes(manifest.file);
  if (isThere && JSON.stringify(await readManifest()) === text) {
    setBoolItem('HAS_SPLASH_MEDIA', true);
    return { status: 'reused' };
  }
  if (!isThere) {
    const response = await exchange(url);
    if (response.status !== 200) return { status: 'failed', reason: `statusCode=${response.status}` };
    const content = new Uint8Array(await response.arrayBuffer());
    if (!isAsset(manifest.file, content)) return { status: 'failed', reason: 'invalid-asset' };
    await fileStore.write(`${FOLDER}/${manifest.file}`, content);
  }
  await fileStore.write(MANIFEST, text);
  setBoolItem('HAS_SPLASH_MEDIA', true);
  await deleteMediaBut(manifest.file);
  return isThere ? { status: 'reused' } : { status: 'published', fileName: manifest.file };
}

let last: { key: string; result: Promise<Result> } | undefined;

const attempt = (task: () => Promise<Result>): Promise<Result> =>
  task().catch(error => ({
    status: 'failed',
    reason: (error instanceof Error && error.message) || 'unknown',
  }));

/** Runs one task after the other. A call with the same key as the last one shares its result. */
function inTurn(key: string, task: () => Promise<Result>): Promise<Result> {
  if (last?.key === key) return last.result;
  const previous = last?.result ?? Promise.resolve();
  const mine = { key, result: previous.then(() => attempt(task)) };
  last = mine;
  void mine.result.then(() => {
    if (last === mine) last = undefined;
  });
  return mine.result;
}

/** Puts a city's launch media on the device, for the next start, or takes away what is out of date. */
export async function publishSplash(config: SplashConfig | undefined): Promise<Result> {
  if (!config?.url) return inTurn('clear', clear);
  const manifest = manifestFor(config);
  if (!manifest) return { status: 'skipped' };
  if (manifest.expiresAt !== null && manifest.expiresAt <= Date.now()) return inTurn('clear', clear);
  return inTurn(JSON.stringify(manifest), () => publish(config.url, manifest));
}

export const prefetchSplashForCurrentCity = () =>
  publishSplash(selectCityConfig(store.getState(), 'splash_config'));

export type PublishedMedia = SplashManifest & { uri: string };

/** What an earlier run has published for the launch screen, unless it has expired. */
export async function findSplashMedia(): Promise<PublishedMedia | undefined> {
  const manifest = await readManifest();
  if (!manifest || !isMediaName(manifest.file) || (manifest.expiresAt ?? Infinity) <= Date.now())
    return undefined;
  const uri = await fileStore.uriOf(`${FOLDER}/${manifest.file}`);
  return uri ? { ...manifest, uri } : undefined;
}
