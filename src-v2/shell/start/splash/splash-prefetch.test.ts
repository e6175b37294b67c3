/*
 * Publishes launch media into a file store kept in memory, with a fake exchange that answers by
 * path. The tests compare the reported result with the files that are left, and the second also
 * with the requests made. They share the files, and the first ends with none, which the second
 * relies on to see its first download.
 */
import { replaceExchange } from '@/app/http/exchange';
import type { SplashConfig } from '@/config/remote-defaults/screens/onboarding';
import { publishSplash, readManifest } from './splash-prefetch';

/**
 * Jest lifts the mock below above the imports and lets its factory use only outer variables whose
 * names begin with "mock".
 */
const mockFiles = new Map<string, string | Uint8Array>();
jest.mock('@/platform/files/file-store', () => ({
  fileStore: {
    read: async (path: string) => mockFiles.get(path),
    write: async (path: string, content: string | Uint8Array) => void mockFiles.set(path, content),
    remove: async (path: string) => void mockFiles.delete(path),
    // Names come without the folder, because publish looks for the manifest's bare file name among
    // them.
    list: async () => Array.from(mockFiles.keys(), path => path.replace('splash/', '')),
  },
}));

const answers: Record<string, [number, string]> = {
  '/a.json': [200, '{"v":"5"}'],
  '/b.lottie': [200, 'PK..'],
  '/page.mp4': [200, '<html>'],
  '/empty.json': [200, ''],
  '/gone.json': [404, ''],
};
const asked: string[] = [];
replaceExchange(async request => {
  const { pathname } = new URL(request.url);
  asked.push(pathname);
  const [status, body] = answers[pathname] ?? [500, ''];
  return new Response(body, { status });
});

/**
 * The type stays "lottie" for the .mp4 too: the ending of the address is looked at first, so that
 * page is checked as a video and refused.
 */
const media = (path: string, more: Partial<SplashConfig> = {}): SplashConfig => ({
  type: 'lottie',
  url: path && `https://media.test${path}`,
  ...more,
});
const files = () => [...mockFiles.keys()].sort();

test('a city’s media take the place of the last ones; bad media and settings leave them alone', async () => {
  await expect(publishSplash(media('/a.json'))).resolves.toMatchObject({ status: 'published' });
  const published = files();
  const cases: [SplashConfig, object][] = [
    [media('/a.json'), { status: 'reused' }],
    [media('/gone.json'), { status: 'failed', reason: 'statusCode=404' }],
    [media('/page.mp4'), { status: 'failed', reason: 'invalid-asset' }],
    [media('/empty.json'), { status: 'failed', reason: 'invalid-asset' }],
    [media('/a.json', { expiresAt: 'soon' }), { status: 'skipped' }],
    [{ type: 'lottie', url: 'file:///a.json' }, { status: 'skipped' }],
  ];
  for (const [config, result] of cases) {
    await expect(publishSplash(config)).resolves.toEqual(result);
    // Neither a failed download nor a senseless setting may touch the manifest or the media
    // published before.
    expect(files()).toEqual(published);
  }

  await publishSplash(
    media('/b.lottie', { fit: 'fill', expiresAt: '2999-01-01 10:00', showAppLogo: 'true' }),
  );
  // The manifest and the new media; those of /a.json are deleted once the manifest names the new
  // file.
  expect(files()).toHaveLength(2);
  // A time without a zone is read as +05:30, so 10:00 becomes 04:30 UTC.
  await expect(readManifest()).resolves.toMatchObject({
    fit: 'fill',
    showAppLogo: true,
    expiresAt: Date.parse('2999-01-01T04:30Z'),
  });

  await expect(publishSplash(media('/b.lottie', { expiresAt: '2020-01-01T10:00Z' }))).resolves.toEqual({
    status: 'cleared',
  });
  expect(files()).toEqual([]);
});

test('the city asked for last wins, also when it is the first one again', async () => {
  asked.length = 0;
  await Promise.all(['/a.json', '/a.json', '/b.lottie', '/a.json'].map(path => publishSplash(media(path))));
  // Four calls make three requests. The second shares the result of the first, which has the same
  // key and is still pending. The last can't, as /b.lottie came between, and it downloads again
  // because publishing /b.lottie deleted the first file.
  expect(asked).toEqual(['/a.json', '/b.lottie', '/a.json']);
  expect((await readManifest())?.file).toMatch(/json$/);
});
