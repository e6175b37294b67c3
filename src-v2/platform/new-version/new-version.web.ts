import type { NewVersion } from './new-version';

/** Each build gives its scripts new names. */
const scriptsOf = (page: Document) =>
  Array.from(page.querySelectorAll('script[src]'), script => script.getAttribute('src')).join(' ');

// Later on the page holds more scripts than it came with.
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
