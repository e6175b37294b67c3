import { getCustomTabsSupportingBrowsersAsync, openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';
import { asOwnLink } from './shared-place';

/** The last link opened since the app has started, maybe before anyone was signed in to follow it. */
let latest: string | undefined;
Linking.addEventListener('url', ({ url }) => {
  latest = url;
});

/** Links from outside that lead into the app. */
export const incomingLinks = {
  /** The link that has brought the rider here, for everyone who asks. */
  async launch(): Promise<string | null> {
    const address = latest ?? (await Linking.getInitialURL());
    return address ? asOwnLink(address) : null;
  },
  /** Links that are opened while the app runs. */
  listen(follow: (address: string) => void): () => void {
    const subscription = Linking.addEventListener('url', ({ url }) => void asOwnLink(url).then(follow));
    return () => subscription.remove();
  },
};

/** Leaves the app for an address. Fails when nothing on the phone can open it. */
export const openOutside = (address: string): Promise<unknown> => Linking.openURL(address);

/**
 * Opens a page in a browser even if its address belongs to this app, where `openOutside` would lead back
 * into the app. Fails without a browser.
 */
export async function openInBrowser(address: string): Promise<void> {
  const { preferredBrowserPackage, browserPackages } = await getCustomTabsSupportingBrowsersAsync();
  const browserPackage = preferredBrowserPackage ?? browserPackages[0];
  if (!browserPackage) throw new Error('No browser');
  await openBrowserAsync(address, { browserPackage });
}
