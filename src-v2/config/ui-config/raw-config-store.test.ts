/*
 * Plays several runs of the app against one device, to check how the stored and the downloaded
 * looks follow each other. The two maps stand for the device's files and key-value store, and
 * `fetch` for the service. `startApp` loads the module afresh each time, so only what lies in the
 * maps passes from run to run. The import brings in types alone, since a real one would load the
 * module outside those runs.
 */
import type * as Module from './raw-config-store';

/**
 * Jest lifts `jest.mock` calls above the other statements and lets their factories use outer
 * variables only if the names begin with `mock`.
 */
const mockFiles = new Map<string, string>();
const mockStored = new Map<string, string>();
jest.mock('@/platform/files/file-store', () => ({
  fileStore: {
    read: async (path: string) => mockFiles.get(path),
    write: async (path: string, text: string) => void mockFiles.set(path, text),
    remove: async (path: string) => void mockFiles.delete(path),
  },
}));
jest.mock('@/platform/storage/key-value-store', () => ({
  keyValueStore: {
    whenFull: jest.fn(),
    getString: (key: string) => mockStored.get(key),
    set: (key: string, text: string) => void mockStored.set(key, text),
  },
}));
jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) => (name === 'UI_CONFIG_URL' ? 'https://looks.example/config' : ''),
}));

const fetch = jest.fn();
const answerWith = (answer: unknown) => fetch.mockResolvedValue({ json: async () => answer });

/** One run of the app: its modules start afresh, what lies on the device stays. */
async function startApp() {
  let app = {} as typeof Module;
  // A registry of its own gives each run a new `inUse`, which begins with the built-in looks.
  jest.isolateModules(() => {
    app = require('./raw-config-store');
  });
  global.fetch = fetch;
  // Resolves after the request and the saving are over, so tests can look at the files right away.
  await app.loadUiConfig();
  const { light, dark } = app.rawConfigStore.current().themeColors.default;
  return { light: light.APP_THEME_COLOR, dark: dark.APP_THEME_COLOR };
}

const BUILT_IN = { light: '#FFD506', dark: '#FFD506' };
const updates = { themeColors: { default: { light: { APP_THEME_COLOR: '#123456' } } } };

beforeEach(() => {
  // Drops the recorded calls along with the answers. The empty answer set next has no `updates`,
  // so it changes nothing.
  fetch.mockReset();
  answerWith({});
  mockFiles.clear();
  mockStored.clear();
});

test('a downloaded configuration counts at once and in later runs, and takes the place of the old file', async () => {
  expect(await startApp()).toEqual(BUILT_IN);
  // The first run finds no cache info. It stores the built-in looks and asks for nothing.
  expect(fetch).not.toHaveBeenCalled();
  const [builtInFile] = mockFiles.keys();
  const hash = builtInFile?.match(/^raw\/config\/(\w+)\.conf$/)?.[1];

  answerWith({ updates, newHash: 'v2' });
  expect(await startApp()).toEqual({ ...BUILT_IN, light: '#123456' });
  expect(fetch.mock.lastCall[0]).toBe(`https://looks.example/config?latestHash=${hash}`);
  expect([...mockFiles.keys()]).toEqual(['raw/config/v2.conf']);

  fetch.mockRejectedValue(new Error('offline'));
  jest.spyOn(console, 'error').mockImplementationOnce(() => {});
  expect(await startApp()).toEqual({ ...BUILT_IN, light: '#123456' });
  expect(fetch.mock.lastCall[0]).toMatch(/latestHash=v2$/);
});

// A configuration counts as built-in while both stored hashes are equal. With 'v2' and 'old' they
// differ, so the file is kept and 'v2' is sent. With 'old' twice, and a digest that is now
// another, the file is replaced and the new digest is sent.
test.each([
  ['a downloaded configuration stays', 'v2', 'v2', '#123456'],
  ['a built-in one gives way to the new', 'old', expect.not.stringMatching('old'), BUILT_IN.light],
])('after an update of the app %s, and changes to it are asked for', async (_, hash, asked, light) => {
  await startApp();
  answerWith({ updates, newHash: 'v2' });
  // Only the first case needs a download on the device. In the other, the file is still the one
  // the first run stored.
  if (hash === 'v2') await startApp();
  const info = JSON.parse(mockStored.get('CONFIG_CACHE_INFO') ?? '');
  const ofOldBuild = { ...info, lateshConfigHash: hash, builtInHash: 'old' };
  mockStored.set('CONFIG_CACHE_INFO', JSON.stringify(ofOldBuild));
  answerWith({});
  expect(await startApp()).toEqual({ ...BUILT_IN, light });
  expect(new URL(fetch.mock.lastCall[0]).searchParams.get('latestHash')).toEqual(asked);
});

// `isHash` takes 1 to 64 letters, digits, underscores and hyphens. The third hash has dots and
// slashes, the last is one letter too long.
test.each([
  ['without changes', { newHash: 'v2' }],
  ['without a hash', { updates }],
  ['with a hash that leads out of the folder', { updates, newHash: '../../secrets' }],
  ['with a hash of any length', { updates, newHash: 'a'.repeat(65) }],
])('an answer %s changes nothing', async (_, answer) => {
  await startApp();
  const before = [...mockFiles.keys()];
  answerWith(answer);
  expect(await startApp()).toEqual(BUILT_IN);
  expect([...mockFiles.keys()]).toEqual(before);
});

test('an answer can change values, not take away what screens read them from', async () => {
  await startApp();
  answerWith({ updates: { themeColors: null, cityComponentMode: 'lite' }, newHash: 'v2' });
  // This run gets the looks from the answer, the next one from the file saved under 'v2'.
  expect(await startApp()).toEqual(BUILT_IN);
  expect(await startApp()).toEqual(BUILT_IN);
});

test.each([
  ['missing', undefined],
  ['cut short', '{"themeColors":'],
])('a file that is %s is made anew', async (_, damaged) => {
  await startApp();
  const [[path, whole] = ['', '']] = mockFiles;
  if (damaged) mockFiles.set(path, damaged);
  else mockFiles.clear();
  expect(await startApp()).toEqual(BUILT_IN);
  // The name comes from the digest of the built-in looks, so the same content returns to the same
  // path.
  expect([...mockFiles]).toEqual([[path, whole]]);
});
