import { Linking } from 'react-native';

/** Links from outside that lead into the app. */
export const incomingLinks = {
  /** The link that started the app, for everyone who asks. */
  launch: () => Linking.getInitialURL(),
  /** Links that are opened while the app runs. */
  listen(follow: (address: string) => void): () => void {
    const subscription = Linking.addEventListener('url', ({ url }) => follow(url));
    return () => subscription.remove();
  },
};

/** Leaves the app for an address. Fails when nothing on the phone can open it. */
export const openOutside = (address: string): Promise<unknown> => Linking.openURL(address);
