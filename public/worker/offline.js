// Keeps the exported app on the device, so that it starts and opens every screen without a network.
// Only the release's own files are kept, never an answer of the backend.

const CACHE_PREFIX = 'app-';
const APP_PAGE = '/index.html';
/** On a network that hardly answers, the kept file is better than waiting. */
const LONGEST_WAIT_MS = 3000;
/** Few enough to leave the connection to the rider's own calls. */
const PARALLEL_DOWNLOADS = 3;

const releaseCache = () => caches.open(CACHE_PREFIX + self.release.version);

/** These files carry the hash of their content in their name, so they never change. */
const isImmutable = path => path.startsWith('/_expo/static/') || path.startsWith('/assets/');

async function download(path) {
  const response = await fetch(path, { cache: isImmutable(path) ? 'default' : 'no-cache' });
  // Many hosts answer a missing file with the app's page.
  const isPage = response.headers.get('content-type')?.startsWith('text/html');
  if (!response.ok || (isPage && !path.endsWith('.html'))) throw new Error(`${path} is missing`);
  // A copy, since a browser won't show a page that a host has redirected ("/index.html" to "/").
  return new Response(response.body, response);
}

/** Fails unless every file has come: the release before it then stays in charge. */
async function keepRelease() {
  const cache = await releaseCache();
  const waiting = [...self.release.files];
  const keepNext = async () => {
    for (let path = waiting.shift(); path; path = waiting.shift()) {
      const known = isImmutable(path) && (await caches.match(path));
      await cache.put(path, known || (await download(path)));
    }
  };
  await Promise.all(Array.from({ length: PARALLEL_DOWNLOADS }, keepNext));
}

/** The release before this one stays too: a page that is still open loads its screens from there. */
async function dropOldReleases() {
  const current = CACHE_PREFIX + self.release.version;
  const others = (await caches.keys()).filter(name => name.startsWith(CACHE_PREFIX) && name !== current);
  const pages = await Promise.all(others.map(cacheName => caches.match(APP_PAGE, { cacheName })));
  // The page is kept last, so a release that has it is complete.
  const previous = others.findLast((_, index) => pages[index]);
  await Promise.all(others.filter(name => name !== previous).map(name => caches.delete(name)));
}

/**
 * Whether the server has answered with the app's own file. In the middle of a deployment it may refuse the
 * page, and a proxy may answer with one of its own. A redirect is followed, since the app may have moved.
 */
async function isFromRelease(response, path) {
  if (response.type === 'opaqueredirect') return true;
  const isPage = response.headers.get('content-type')?.startsWith('text/html') ?? false;
  if (!response.ok || isPage !== path.endsWith('.html')) return false;
  return path !== APP_PAGE || (await response.clone().text()).includes('/_expo/static/');
}

/**
 * What the server has now, so that a reload brings a new release. The kept file
 * stands in for whatever else comes.
 */
async function freshOrKept(request, path) {
  const kept = await (await releaseCache()).match(path);
  if (!kept) return fetch(request);
  const fresh = fetch(request).then(async response =>
    (await isFromRelease(response, path)) ? response : kept,
  );
  const tooLate = new Promise(resolve => setTimeout(resolve, LONGEST_WAIT_MS, kept));
  return Promise.race([fresh, tooLate]).catch(() => kept);
}

function answerFor(request) {
  const { origin, pathname } = new URL(request.url);
  if (request.method !== 'GET' || origin !== self.location.origin) return undefined;
  if (isImmutable(pathname)) return caches.match(pathname).then(kept => kept ?? fetch(request));
  if (self.release.files.includes(pathname)) return freshOrKept(request, pathname);
  // An address with a file ending is another page of the operator's.
  const isOfApp = request.mode === 'navigate' && !/\.\w+$/.test(pathname);
  return isOfApp ? freshOrKept(request, APP_PAGE) : undefined;
}

if (self.release) {
  self.addEventListener('install', event => event.waitUntil(keepRelease()));
  self.addEventListener('activate', event => event.waitUntil(dropOldReleases()));
  self.addEventListener('fetch', event => {
    const answer = answerFor(event.request);
    if (answer) event.respondWith(answer);
  });
}
