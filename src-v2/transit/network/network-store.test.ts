/*
 * Checks that the browser's store carries the network across restarts, whether it lies in a file
 * or among the small values. A restart is a fresh `openNetworkStore()`, so what it knows can only
 * come from `files` or `storedNetwork`. Both are shared by the tests and emptied after each one.
 */
import { logger } from '@/app/log/logger';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { openNetworkStore } from './network-store.web';
import { storedNetwork } from './stored-network';

const files = new Map<string, string>();
const mockFiles = {
  read: async (path: string) => files.get(path),
  write: async (path: string, content: string) => void files.set(path, content),
  remove: async (path: string) => void files.delete(path),
};
jest.mock('@/platform/files/file-store', () => ({
  fileStore: {
    // Looks `mockFiles` up at each call, because `jest.mock` is hoisted above that constant and
    // the spies put on it later must take effect.
    read: (path: string) => mockFiles.read(path),
    write: (path: string, content: string) => mockFiles.write(path, content),
    remove: (path: string) => mockFiles.remove(path),
  },
}));

const pune = { city: 'Pune', version: 'p-1', text: '{"stations":["a\\nb"]}' };
const kochi = { city: '', version: 'k-1', text: '{"stations":[]}' };

/** The app is closed and opened again in the browser; files have had their time. */
async function restart() {
  // A timer fires after the pending promise callbacks, so the steps queued by the previous store
  // are done before the next one opens.
  await new Promise(resolve => setTimeout(resolve));
  const store = openNetworkStore();
  await store.opened;
  return store;
}
const small = () => keyValueStore.getAllKeys().filter(key => key.startsWith('public_transport'));

afterEach(() => {
  jest.restoreAllMocks();
  storedNetwork.remove();
  files.clear();
});

test('the network that lay among the small values moves into a file, outlives restarts and can be removed', async () => {
  storedNetwork.write(pune);
  expect((await restart()).read()).toEqual(pune);
  expect((await restart()).read()).toEqual(pune);
  expect(small()).toEqual([]);

  (await restart()).write(kochi);
  const store = await restart();
  expect(store.read()).toEqual(kochi);
  store.remove();
  expect(store.read()).toBeUndefined();
  expect((await restart()).read()).toBeUndefined();
});

test('what is changed while the old copy moves is what stays', async () => {
  storedNetwork.write(pune);
  // Called before the move has run: its step queues behind the move's, so the file holds Pune
  // first and Kochi last.
  openNetworkStore().write(kochi);
  expect((await restart()).read()).toEqual(kochi);
  storedNetwork.write(pune);
  openNetworkStore().remove();
  expect((await restart()).read()).toBeUndefined();
});

test('a page without files keeps the network among the small values', async () => {
  for (const name of ['read', 'write', 'remove'] as const)
    jest.spyOn(mockFiles, name).mockRejectedValue(new Error('SecurityError'));
  jest.spyOn(logger, 'warn').mockReturnValue();
  storedNetwork.write(pune);
  // The failed write ends the move before the old copy is removed.
  expect((await restart()).read()).toEqual(pune);
  (await restart()).write(kochi);
  expect((await restart()).read()).toEqual(kochi);
  (await restart()).remove();
  expect((await restart()).read()).toBeUndefined();
});
