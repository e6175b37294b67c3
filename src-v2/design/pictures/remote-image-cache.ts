import { logger } from '@/app/log/logger';
import { pictureStore, type StoredPicture } from '@/platform/files/picture-store';
import { pictureFileName } from './picture-file-name';

const FRESH_FOR = 7 * 24 * 60 * 60 * 1000;
const MOST_PICTURES = 300;

const held = new Map<string, StoredPicture>();
const downloads = new Map<string, Promise<string | undefined>>();
let loading: Promise<void> | undefined;
let isReady = false;

const nameOf = (address: string) => pictureFileName('picture', address);

async function readIndex() {
  try {
    for (const picture of await pictureStore.list()) {
      // The folder also holds the files of other caches.
      if (picture.name.startsWith('picture-')) held.set(picture.name, picture);
    }
  } catch (error) {
    logger.warn('Stored pictures can’t be read:', error);
  }
  isReady = true;
}
const load = () => {
  loading ??= readIndex();
  return loading;
};

function forgetOldest() {
  const tooMany = [...held.values()].sort((a, b) => b.savedAt - a.savedAt).slice(MOST_PICTURES);
  for (const { name } of tooMany) {
    held.delete(name);
    void pictureStore.remove(name);
  }
}

async function download(address: string): Promise<string | undefined> {
  try {
    const picture = await pictureStore.download(address, nameOf(address));
    held.set(picture.name, picture);
    forgetOldest();
    return picture.uri;
  } catch {
    return undefined;
  } finally {
    downloads.delete(address);
  }
}

/** Keeps copies of remote pictures on the device. None of its operations fails. */
export const remoteImageCache = {
  isImageCacheIndexReady() {
    void load();
    return isReady;
  },
  getCachedImageSync: (address: string) => held.get(nameOf(address))?.uri,
  async getCachedImage(address: string) {
    await load();
    return remoteImageCache.getCachedImageSync(address);
  },
  /**
   * Downloads the picture if there is no copy yet or only an old one, and gives the new copy. Otherwise
   * gives nothing.
   */
  async refreshImage(address: string) {
    await load();
    const copy = held.get(nameOf(address));
    if (copy && Date.now() - copy.savedAt < FRESH_FOR) return undefined;
    const running = downloads.get(address) ?? download(address);
    downloads.set(address, running);
    return running;
  },
};
