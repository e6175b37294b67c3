let launchLink: string | undefined;
let isKept = false;

const WAITING = 'waitingLink';

/** What this tab keeps through its reloads; missing where the browser keeps nothing for the app. */
function tabStore(): Storage | undefined {
  try {
    return window.sessionStorage;
  } catch {
    return undefined;
  }
}

/** The link that has brought this tab here. Links that lead somewhere have a path. */
function readLink(): string {
  const { href, pathname, search } = window.location;
  const isPlain = pathname === '/' && !search;
  if (isPlain) {
    const waiting = tabStore()?.getItem(WAITING);
    isKept = !!waiting;
    return waiting ?? href;
  }
  window.history.replaceState(window.history.state, '', '/');
  if (pathname !== '/') tabStore()?.setItem(WAITING, href);
  return href;
}

/**
 * In the browser the page's own address is the link. It is followed once, not again at each reload. Until
 * then it outlives them: a phone may end the page while its rider looks up the code that signs them in.
 */
export const incomingLinks = {
  async launch(): Promise<string | null> {
    launchLink ??= readLink();
    return launchLink;
  },
  /** The same, but not when only a reload has brought it back. */
  async opening(): Promise<string | null> {
    const link = await incomingLinks.launch();
    return isKept ? null : link;
  },
  followed: () => tabStore()?.removeItem(WAITING),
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
