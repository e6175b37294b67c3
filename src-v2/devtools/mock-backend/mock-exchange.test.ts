/*
 * Sends real Request objects to the mock exchange and checks tokens, files, stories and merged
 * settings. Fake time runs throughout, so send keeps moving it on until its answer is there.
 * Tokens and uploads are shared state that the reset before each test clears. The story tests go
 * further and run the app's own store against the installed backend.
 */
import { selectToken } from '@/app/rider/auth-slice';
import { setStringItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { installMockBackend } from '../install-mock-backend';
import { openStory } from '../stories/open-story';
import { revokeToken, signIn } from './account/mock-tokens';
import { allStories } from './feature-table';
import { mockUploads } from './files/mock-uploads';
import { bodyOf, MockFile } from './files/request-body';
import { registerMockRoutes } from './mock-base-query';
import { mockExchange } from './mock-exchange';
import { createRoute } from './mock-routes';
import { resetMockBackend } from './reset-mock-backend';

// Jest lifts this call above the imports, so the map has to be created inside the factory. It
// keeps files in memory in place of the device's storage.
jest.mock('@/platform/files/file-store', () => {
  const files = new Map<string, string>();
  return {
    fileStore: {
      read: async (path: string) => files.get(path),
      write: async (path: string, content: string) => void files.set(path, content),
      remove: async (path: string) => void files.delete(path),
    },
  };
});

beforeEach(() => {
  jest.useFakeTimers();
  resetMockBackend();
});
afterEach(() => jest.useRealTimers());

const requestTo = (path: string, init?: RequestInit) => new Request(`https://backend.test${path}`, init);

async function send(path: string, init?: RequestInit) {
  const answer = mockExchange(requestTo(path, init));
  let isAnswered = false;
  void answer.finally(() => {
    isAnswered = true;
  });
  // How many delays a request goes through isn't known here, so time moves in steps of 100 ms
  // until the answer has settled.
  while (!isAnswered) await jest.advanceTimersByTimeAsync(100);
  return answer;
}

// The second row has another parameter name and no leading slash, yet answers the same calls as a
// route that is there, so it is refused too.
test.each([
  ['GET', '/profile'],
  ['get', 'rideBooking/v2/:otherName'],
])('%s %s cannot be registered a second time', (method, pattern) => {
  expect(() => registerMockRoutes([createRoute(method, pattern, {})])).toThrow('registered twice');
});

test('only a token that was given out and not taken back is accepted', async () => {
  const statusWith = async (token: string) => (await send('/profile', { headers: { token } })).status;
  const token = signIn();
  expect([await statusWith(token), await statusWith('guessed')]).toEqual([200, 401]);
  revokeToken(token);
  const next = signIn();
  // Signing in again must not bring a revoked token back to life.
  expect([await statusWith(token), await statusWith(next)]).toEqual([401, 200]);
  await send('/auth/logout', { method: 'POST', headers: { token: next } });
  expect([await statusWith(next), await statusWith(signIn())]).toEqual([401, 200]);
});

describe('files', () => {
  // Since 7 shares no factor with 256, every byte value occurs: i = 37 gives 259, which wraps to
  // 3. Bytes that aren't valid text would show a wrong conversion.
  const photo = Uint8Array.from({ length: 20_000 }, (_, i) => (i * 7) % 256);
  const upload = (body: Uint8Array<ArrayBuffer>) =>
    send('/files/upload', { method: 'POST', headers: { 'Content-Type': 'image/jpeg' }, body });

  test('what was uploaded is served byte for byte, and nothing else is', async () => {
    const { filePath } = await (await upload(photo)).json();
    // A second file makes sure that the first is found by its path and not as the latest.
    await upload(new Uint8Array([1, 2, 3]));
    const served = await (await send(`/files/media?filePath=${encodeURIComponent(filePath)}`)).json();
    expect(Uint8Array.from(atob(served), letter => letter.charCodeAt(0))).toEqual(photo);
    expect(await mockUploads.addressOf(filePath)).toBe(`data:image/jpeg;base64,${served}`);
    resetMockBackend();
    expect((await send(`/files/media?filePath=${filePath}`)).status).toBe(404);
  });

  test('a form as a phone keeps it arrives as its fields', async () => {
    const part = { name: 'note.mp3', type: 'audio/mpeg', arrayBuffer: async () => photo.buffer };
    // React Native keeps a form as such a list of pairs. A name that occurs twice becomes a list,
    // and one that occurs once stays a single value.
    const _bodyFormData = [
      ['tag', 'gate'],
      ['tag', 'north'],
      ['file', part],
    ];
    expect(await bodyOf(Object.assign(requestTo('/any'), { _bodyFormData }))).toEqual({
      tag: ['gate', 'north'],
      file: new MockFile('note.mp3', 'audio/mpeg', photo),
    });
  });
});

test.each([...allStories.values()])('the story $id opens, and the backend knows its rider', async story => {
  setStringItem('BASE_URL', 'https://backend.test');
  installMockBackend();
  let isOpen = false;
  const opening = openStory(story.id).finally(() => {
    isOpen = true;
  });
  // Opening a story waits on timers as well, so the time has to be moved on before the promise can
  // be awaited.
  while (!isOpen) await jest.advanceTimersByTimeAsync(100);
  await opening;
  const token = selectToken(store.getState());
  expect(token === null).toBe(!!story.isSignedOut);
  const profile = await (await send('/profile', { headers: { token: token ?? '' } })).json();
  expect('firstName' in profile).toBe(!story.isSignedOut);
});

test('the settings of several features are merged', async () => {
  installMockBackend();
  await openStory('home');
  // Both settings lie under flowConfig, so a merge that replaced whole top-level entries could
  // lose one of them.
  expect(selectAppConfig(store.getState()).flowConfig).toMatchObject({
    enableSilentReallocation: true,
    mapsLinkConfig: { enabled: true },
  });
});
