/*
 * Takes remoteConfig through several starts of the app with a mocked fetch, store and settings.
 * startApp loads the modules afresh, while the mocked store and settings live outside them, so one
 * start finds what an earlier one fetched or set. The steps of the first test build on each other
 * and must keep their order.
 */
import type * as Module from './remote-config';

const mockSettings: Record<string, string> = {};
const mockStored = new Map<string, string>();
// Jest lifts these calls above the variables, and a factory may use outer variables only if their
// names begin with "mock".
jest.mock('../settings/build-settings', () => ({ buildSetting: (name: string) => mockSettings[name] ?? '' }));
jest.mock('../storage/key-value-store', () => ({
  keyValueStore: {
    getString: (key: string) => mockStored.get(key),
    set: (key: string, text: string) => void mockStored.set(key, text),
    remove: (key: string) => mockStored.delete(key),
  },
}));

const fetch = jest.fn();

/** One run of the app: its modules start afresh, what lies on the device stays. */
function startApp() {
  let app = {} as typeof Module;
  jest.isolateModules(() => {
    app = require('./remote-config');
  });
  global.fetch = fetch;
  // Needs no await: the body of setDefaults has run by the time the call returns.
  void app.remoteConfig.setDefaults({ colour: 'built in', size: 'built in' });
  return app.remoteConfig;
}

test('fetched texts count before the built-in ones, also without a network later; those of the device come first', async () => {
  await startApp().fetchAndActivate();
  expect(fetch).not.toHaveBeenCalled();

  Object.assign(mockSettings, {
    FIRESTORE_PROJECT_ID: 'p',
    FIRESTORE_API_KEY: 'k&',
    FIREBASE_APP_ID: '1:2:web:3',
  });
  // The 4 isn't a string, so getText gives the empty text for "odd".
  fetch.mockResolvedValueOnce({ ok: true, json: async () => ({ entries: { colour: 'fetched', odd: 4 } }) });
  const first = startApp();
  await first.fetchAndActivate();
  expect(fetch.mock.lastCall[0]).toMatch(/\/projects\/p\/namespaces\/firebase:fetch\?key=k%26$/);
  const asked = JSON.parse(fetch.mock.lastCall[1].body);
  expect(asked).toMatchObject({ appId: '1:2:web:3', appInstanceId: expect.stringMatching(/^[\w-]{36}$/) });
  expect(['colour', 'size', 'odd'].map(first.getText)).toEqual(['fetched', 'built in', '']);

  fetch.mockResolvedValueOnce({ ok: false, status: 503 });
  const second = startApp();
  await expect(second.fetchAndActivate()).rejects.toThrow('503');
  expect(second.getText('colour')).toBe('fetched');
  // Equal bodies show that the second start sent the stored appInstanceId, not a new one.
  expect(JSON.parse(fetch.mock.lastCall[1].body)).toEqual(asked);
  second.setText('colour', 'typed');
  expect(startApp().getText('colour')).toBe('typed');
});

test('a damaged store gives the built-in texts', () => {
  mockStored.clear();
  // JSON.parse throws on this cut-off text while the module loads; storedFetch catches it and goes
  // on with no fetched texts.
  mockStored.set('remote_config_fetched', '{"colour":');
  expect(startApp().getText('colour')).toBe('built in');
});
