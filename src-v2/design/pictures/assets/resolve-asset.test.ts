/*
 * Runs the lookup of pictures, animations and drawings against two small packaged lists held in
 * memory. The order of the tests matters: a list is read once and then kept for the module's life,
 * so the check for an unread list has to come before anything that loads it.
 */
import { resolveLottieSource } from '../../animations/resolve-animation';
import { findDrawnPicture } from '../drawn-picture-names';
import { checkAssetExists, resolveAsset, resolveAssetSync, toImageString } from './resolve-asset';

/**
 * Only `packaged` counts as a picture that came with the app. `number` is dropped because its
 * value isn't text, and `empty` is kept but fails the truth check.
 */
const mockFiles: Record<string, string> = {
  'image_manifest.json': '{"packaged":"yes","empty":"","number":1}',
  'lottie_manifest.json': '{"confetti":".json"}',
};
jest.mock('@/platform/files/packaged-text', () => ({
  // Jest lifts the mock above the imports and lets its factory name outer variables only if they
  // start with `mock`. The record is read at the call, when it has been filled.
  readPackagedText: async (name: string) => mockFiles[name],
}));

const host = 'https://assets.rombu.example/media/zv';

test('addresses and local files are known at once, names only when the list of packaged pictures is read', async () => {
  // Undefined means "not known yet", unlike the empty record further down, which means "nowhere".
  expect(resolveAssetSync('packaged', 'velkaRombu')).toBeUndefined();
  for (const [image, resolved] of [
    ['http://a.example/b.png', { url: 'http://a.example/b.png' }],
    ['data:image/png;base64,AA', { uri: 'data:image/png;base64,AA' }],
    ['blob:http://localhost/a-b', { uri: 'blob:http://localhost/a-b' }],
    ['file:///a.png', { uri: 'file:///a.png' }],
    ['', {}],
    [7, {}],
  ] as const) {
    expect(resolveAssetSync(image, 'velkaRombu')).toEqual(resolved);
  }
  // This loads the list, and the synchronous lookup behind it then finds the name.
  expect(await resolveAsset('packaged', 'velkaRombu')).toEqual({ uri: 'packaged' });
  expect([await checkAssetExists('packaged'), await checkAssetExists('empty')]).toEqual([true, false]);
});

// The last name shows the escaping: `/` turns into `%2F`, so `../a b?` stays one segment of the
// path and can't climb out of the folder.
test.each([
  ['velkaRombu', 'scan', `${host}/velkaRombu/user/scan.webp`],
  ['ulvo', 'scan', `${host}/drusk/user/scan.webp`],
  ['ulvo', 'number', `${host}/drusk/user/number.webp`],
  ['ulvo', '../a b?', `${host}/drusk/user/..%2Fa%20b%3F.webp`],
])('in %s the picture %s lies on the asset host', async (appName, image, url) => {
  expect(await resolveAsset(image, appName)).toEqual({ url });
});

test('an animation comes with the app, from its address or from the asset host', async () => {
  const sources = ['confetti', 'https://a.example/b.lottie', 'unknown', ''];
  expect(await Promise.all(sources.map(name => resolveLottieSource(name, 'ulvo')))).toEqual([
    'lottie/confetti.json',
    { uri: 'https://a.example/b.lottie' },
    { uri: `${host}/drusk/user/unknown.lottie` },
    { uri: '' },
  ]);
});

test('a drawn picture is found by its name and by its address on the asset host; others of that name are shown', () => {
  const names = ['AUTO_RICKSHAW', `${host}/x/zv_ic_ambulance.webp`, 'hatchback'];
  expect(names.map(findDrawnPicture)).toEqual(['auto', 'ambulance', 'hatchback']);
  const others = ['scan', `${host}/scan.webp`, 'https://events.example/family.png', 'file:///gift.png'];
  expect(others.filter(findDrawnPicture)).toEqual([]);
});

test('an image value as text', () => {
  // A record counts only if its `uri` is text, so `{ uri: 3 }` gives an empty string, as a bare
  // number does.
  expect([undefined, 'a', { uri: 'b' }, { uri: 3 }, 4].map(toImageString)).toEqual(['', 'a', 'b', '', '']);
});
