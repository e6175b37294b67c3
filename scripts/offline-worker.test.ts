/*
 * Checks which page the offline worker gives a rider when the server answers well, badly or not at
 * all. The worker's real source runs in a fresh context with a fake cache and network, and one
 * navigation is passed to its fetch listener.
 */
import { readFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';

const PAGE = '<script src="/_expo/static/js/web/index.js"></script>';
const asPage = (text: string, status = 200) =>
  new Response(text, { status, headers: { 'content-type': 'text/html; charset=utf-8' } });

/** Runs the worker with this kept page and server, and tells what the browser gets for an address. */
async function opened(address: string, answer: () => Response | Promise<Response>) {
  let handle: (event: object) => void = () => undefined;
  const cache = { match: async () => asPage(`${PAGE} kept`) };
  runInNewContext(readFileSync('public/worker/offline.js', 'utf8'), {
    self: {
      location: { origin: 'https://app.test' },
      release: { version: '1', files: ['/index.html'] },
      // Only the fetch listener is kept, so nothing that the worker does on other events runs
      // here.
      addEventListener(name: string, listener: typeof handle) {
        if (name === 'fetch') handle = listener;
      },
    },
    caches: { open: async () => cache },
    fetch: async () => answer(),
    URL,
    // Timers never fire, so no outcome can come from a time limit.
    setTimeout: () => undefined,
  });
  let given: Promise<Response> | undefined;
  const respondWith = (response: Promise<Response>) => {
    given = response;
  };
  const request = { method: 'GET', mode: 'navigate', url: `https://app.test${address}` };
  handle({ request, respondWith });
  // Stays undefined when the worker doesn't call respondWith, which leaves the request to the
  // browser, as expected for /terms.html.
  return given && (await given).text();
}

// The login page has status 200 and the same content type as a new release, so only its text tells
// them apart.
test.each([
  ['a new release', '/', () => asPage(`${PAGE} new`), `${PAGE} new`],
  ['a server that refuses the page', '/ride', () => asPage('Forbidden', 403), `${PAGE} kept`],
  ['a deployment under way', '/', () => asPage('Not found', 404), `${PAGE} kept`],
  ['a server that fails', '/', () => asPage('Bad gateway', 502), `${PAGE} kept`],
  ['a proxy that wants a login', '/', () => asPage('<h1>Guest Wi-Fi</h1>'), `${PAGE} kept`],
  ['no network', '/', () => Promise.reject(new TypeError('Failed to fetch')), `${PAGE} kept`],
  ['another page of the operator', '/terms.html', () => asPage('Terms'), undefined],
])('with %s, the rider gets the right page', async (_, address, answer, page) => {
  expect(await opened(address, answer)).toBe(page);
});
