import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { api } from '@/app/http/api';
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { allStories } from '@/devtools/mock-backend/feature-table';
import { openStory } from '@/devtools/stories/open-story';
import { backend, noNetwork } from './backend';
import { freshApp } from './fresh-app';
import { renderApp } from './render';
import { pass } from './time';

// The content package asks no service without an address.
jest.mock('@/platform/settings/build-settings', () => {
  const settings = jest.requireActual('@/platform/settings/build-settings');
  return {
    ...settings,
    buildSetting: (name: string) =>
      name === 'GLIMRA_URL' ? 'https://posts.test' : settings.buildSetting(name),
  };
});

const GAP_MS = 2500;
const BACK_FOR_MS = 9000;

/** What a screen reads and still lacks. */
function lacking() {
  const middleware = dispatch(api.util.getMiddlewareState());
  return Object.entries(store.getState().api.queries).flatMap(([key, query]) =>
    query?.status === 'rejected' && middleware?.getSubscriptionCount(key) ? key : [],
  );
}

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  freshApp();
});
afterEach(cleanupAsync);

test.each([...allStories.keys()])('%s lacks nothing that a gap of seconds has kept away', async id => {
  await renderApp();
  await pass(1000);
  backend.answer('*', noNetwork);
  await act(async () => void openStory(id).catch(() => undefined));
  await pass(GAP_MS);
  backend.answer('*');
  await pass(BACK_FOR_MS);
  // What a tab lacks is asked for when the rider comes to it, so what the
  // story's screen still lacks stays so.
  await act(async () => navigate('homeTab_homeScreen'));
  await pass(2000);
  expect(lacking()).toEqual([]);
});
