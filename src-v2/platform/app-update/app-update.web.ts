const listeners = new Set<() => void>();
const LOOK_EVERY_MS = 15 * 60_000;

let lastLook = 0;

/** The page names its scripts by their contents, so other names mean a newer app. */
const scriptsIn = (page: Document) =>
  [...page.querySelectorAll('script[src]')].map(script => script.getAttribute('src')).join();

async function lookForNews() {
  if (document.hidden || Date.now() - lastLook < LOOK_EVERY_MS) return;
  lastLook = Date.now();
  try {
    const answer = await fetch(window.location.pathname, { cache: 'no-store' });
    const served = answer.ok && scriptsIn(new DOMParser().parseFromString(await answer.text(), 'text/html'));
    if (served && served !== runningScripts) for (const listener of listeners) listener();
  } catch {
    // Without a connection there is no news.
  }
}

/** Scripts that are loaded later are no part of the page as it was served. */
const runningScripts = scriptsIn(document);

/** In the browser an update is a newer page on the server. It is looked for whenever the rider comes back. */
export const appUpdate = {
  check(method: string) {
    if (method === 'ignore_update') return;
    void lookForNews();
    document.addEventListener('visibilitychange', lookForNews);
  },
  onDownloaded(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
  complete() {
    window.location.reload();
  },
};
