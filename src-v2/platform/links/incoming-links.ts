import { getCustomTabsSupportingBrowsersAsync, openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';
import { returnAddress } from '../accounts/provider-page';
import { linkBeforeRestart } from '../new-version/earlier-run';
import { asOwnLink } from './shared-place';

/** The last link that has opened the app, maybe before anyone was signed in to follow it. */
let latest: string | undefined;

function note(address: string) {
  // The answer of a sign-in comes as a link too.
  if (!address.startsWith(returnAddress())) latest = address;
}
Linking.addEventListener('url', ({ url }) => note(url));

/** Links from outside that lead into the app. */
export const incomingLinks = {
  /** The link that has brought the rider here, for everyone who asks. */
  async launch(): Promise<string | null> {
    // Android tells only what has opened the app last, which may be its icon.
    const address = await Linking.getInitialURL();
    if (address && address !== linkBeforeRestart) note(address);
    return latest ? asOwnLink(latest) : null;
  },
  /** The same, but only at the start that it caused. Here no other start brings it. */
  opening: (): Promise<string | null> => incomingLinks.launch(),
  /** From now on a restart needn't bring the link back. Here the phone decides that. */
  followed: () => {},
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
