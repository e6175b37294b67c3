/*
 * Runs two picture caches, one keyed by the caller and one by address, against a picture store
 * held in memory. Both write to the same map of files, and every attempted download is noted, so
 * the tests can tell a reused copy from a new fetch. Files, attempts and the connection are reset
 * before each test, but the remote cache's own map of copies lives as long as the module.
 */
import { getStringItem } from '@/app/storage/storage';
import type { StoredPicture } from '@/platform/files/picture-store';
import { getRemoteAssetPathWithCache } from '../spare/remote-asset-path';
import { remoteImageCache } from './remote-image-cache';

/**
 * Jest lifts the mock's factory above these lines and lets it refer only to outer variables whose
 * names begin with "mock".
 */
const mockFiles = new Map<string, StoredPicture>();
const mockDownloads: string[] = [];
let mockIsOnline = true;
jest.mock('@/platform/files/picture-store', () => ({
  pictureStore: {
    list: async () => [...mockFiles.values()],
    find: async (name: string) => mockFiles.get(name),
    async download(address: string, name: string) {
      // Noted before the connection is checked, so failed attempts count too. The last test relies
      // on that for its second download.
      mockDownloads.push(address);
      if (!mockIsOnline) throw new Error('offline');
      const file = { name, uri: `file:///${name}`, savedAt: Date.now() };
      mockFiles.set(name, file);
      return file;
    },
    remove: async (name: string) => void mockFiles.delete(name),
  },
}));

beforeEach(() => {
  mockFiles.clear();
  mockDownloads.length = 0;
  mockIsOnline = true;
});

const pathOf = (key: string, url: string) =>
  new Promise<[string, boolean]>(resolve => {
    void getRemoteAssetPathWithCache(key, url, (path, isLocal) => resolve([path, isLocal]));
  });
const kept = () => Object.keys(JSON.parse(getStringItem('ALL_LOCAL_ASSETS') ?? '{}'));

test('a caller’s picture is downloaded once and replaced with its address', async () => {
  const [first, second] = await Promise.all([
    pathOf('banner', 'https://a.example/x/a.png'),
    pathOf('banner', 'https://a.example/x/a.png'),
  ]);
  expect(first).toEqual(second);
  expect([first?.[1], mockDownloads.length]).toEqual([true, 1]);

  // Another address means another picture, even if both end in the same file name.
  const [other] = await pathOf('banner', 'https://a.example/y/a.png');
  expect(other).not.toBe(first?.[0]);
  // The stored index and the files must name the same pictures: replacing the banner removes the
  // old file along with its entry.
  expect([...mockFiles.keys()]).toEqual(kept());
  expect(mockFiles.size).toBe(1);

  // The index still names the banner but its file is gone, so the path has to be checked against
  // the store and the picture downloaded again. The name derives from the address, which gives the
  // same path.
  mockFiles.clear();
  expect(await pathOf('banner', 'https://a.example/y/a.png')).toEqual([other, true]);
});

test('a download that fails gives the address, and leaves what was there', async () => {
  await pathOf('ad', 'https://a.example/old.png');
  mockIsOnline = false;
  expect(await pathOf('ad', 'https://a.example/new.png')).toEqual(['https://a.example/new.png', false]);
  expect(mockFiles.size).toBe(1);
});

test('a remote picture is kept, and fetched again when it has grown old', async () => {
  const address = 'https://a.example/car.webp?v=2';
  expect(await remoteImageCache.getCachedImage(address)).toBeUndefined();
  // Both calls wait for the index, then the second finds the first one's running download and
  // shares its promise. Hence two equal results but one download.
  const copies = await Promise.all([
    remoteImageCache.refreshImage(address),
    remoteImageCache.refreshImage(address),
  ]);
  expect(copies).toEqual([remoteImageCache.getCachedImageSync(address), copies[0]]);
  expect(copies[0]).toMatch(/^file:.*\.webp$/);
  expect(await remoteImageCache.refreshImage(address)).toBeUndefined();
  expect(mockDownloads).toHaveLength(1);

  // Eight days is past the seven for which a copy counts as fresh. Microtasks and nextTick stay
  // real so that awaited promises still settle.
  jest.useFakeTimers({
    now: Date.now() + 8 * 24 * 60 * 60 * 1000,
    doNotFake: ['queueMicrotask', 'nextTick'],
  });
  mockIsOnline = false;
  expect(await remoteImageCache.refreshImage(address)).toBeUndefined();
  jest.useRealTimers();
  expect(mockDownloads).toHaveLength(2);
  expect(remoteImageCache.getCachedImageSync(address)).toBe(copies[0]);
});
