/** Starts the app anew in a tab that shows this address. */
function openPage(address: string, sessionStorage: object) {
  const location = { href: address, pathname: new URL(address).pathname, search: new URL(address).search };
  const replaceState = jest.fn();
  Object.assign(globalThis, { window: { location, history: { replaceState }, sessionStorage } });
  let page: typeof import('./incoming-links.web') | undefined;
  // The module keeps its link in variables, so each page needs a fresh copy of it, as after a real
  // reload. Only the storage passed in carries over.
  jest.isolateModules(() => {
    page = require('./incoming-links.web');
  });
  return { links: page?.incomingLinks, replaceState };
}

function newTab() {
  const kept = new Map<string, string>();
  return {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => void kept.set(key, value),
    removeItem: (key: string) => void kept.delete(key),
  };
}

test('a link outlives the reloads of its tab until it is followed', async () => {
  const home = 'https://app.example/';
  const link = `${home}refer?referrer=x`;
  const tab = newTab();
  const first = openPage(link, tab);
  expect([await first.links?.launch(), await first.links?.opening()]).toEqual([link, link]);
  // The fake history has no state, hence undefined. The path is cleared so that a reload finds a
  // plain address.
  expect(first.replaceState.mock.calls).toEqual([[undefined, '', '/']]);
  expect(await openPage(home, newTab()).links?.launch()).toBe(home);

  const reloaded = openPage(home, tab);
  // The link now comes from the tab's storage, so `launch` still gives it while `opening` gives
  // null.
  expect([await reloaded.links?.launch(), await reloaded.links?.opening()]).toEqual([link, null]);
  reloaded.links?.followed();
  // `followed` empties only the storage. This page still holds the link in its variable, and the
  // next reload falls back to the plain address.
  expect(await reloaded.links?.launch()).toBe(link);
  expect(await openPage(home, tab).links?.launch()).toBe(home);
});
