let launchLink: string | undefined;

/** In the browser the page's own address is the link. It is followed once, not again at each reload. */
export const incomingLinks = {
  async launch(): Promise<string | null> {
    if (launchLink === undefined) {
      launchLink = window.location.href;
      const isPlain = window.location.pathname === '/' && !window.location.search;
      if (!isPlain) window.history.replaceState(window.history.state, '', '/');
    }
    return launchLink;
  },
  /** In a browser, another link opens another page. */
  listen: (_follow: (address: string) => void) => () => {},
};

export async function openOutside(address: string): Promise<void> {
  // Only addresses of pages: a script would run as part of the app.
  const { protocol } = new URL(address, window.location.href);
  if (protocol === 'javascript:' || protocol === 'data:') throw new Error(`${protocol} is not opened`);
  // A computer has no apps to pay with, and its browser wouldn't say so.
  if (protocol === 'upi:' && !/android|iphone/i.test(navigator.userAgent)) throw new Error('No UPI app');
  window.open(address, '_blank', 'noopener');
}

/** Rejects for a page of the app's own site: the browser would only open this app again. */
export const openInBrowser = async (address: string): Promise<void> => {
  if (new URL(address).origin === window.location.origin) throw new Error('This app is the page');
  await openOutside(address);
};
