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
    const response = await fetch(document.baseURI, { cache: 'no-store' });
    if (!response.ok) return undefined;
    const page = new DOMParser().parseFromString(await response.text(), 'text/html');
    const scripts = scriptsOf(page);
    return scripts && scripts !== runningScripts ? scripts : undefined;
  },
  async restart() {
    window.location.reload();
    return true;
  },
};
