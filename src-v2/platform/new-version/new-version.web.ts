import type { NewVersion } from './new-version';

/**
 * Each build gives its scripts new names. Those that the page adds while it runs
 * aren't deferred, and don't count.
 */
const scriptsOf = (page: Document) =>
  Array.from(page.querySelectorAll('script[src][defer]'), script => script.getAttribute('src')).join(' ');

const runningScripts = scriptsOf(document);

/** In the browser a new version waits where the page came from. */
export const newVersion: NewVersion = {
  running: async () => runningScripts,
  async waiting() {
    const response = await fetch('/', { cache: 'no-store' });
    if (!response.ok) return undefined;
    const page = new DOMParser().parseFromString(await response.text(), 'text/html');
    const scripts = scriptsOf(page);
    if (!scripts || scripts === runningScripts) return undefined;
    // The service worker downloads it now, so that it is there for a start without a network too.
    navigator.serviceWorker
      ?.getRegistration()
      .then(worker => worker?.update())
      .catch(() => undefined);
    return scripts;
  },
  async restart() {
    window.location.reload();
    return true;
  },
};
