import type { User } from '@react-native-google-signin/google-signin';
import { buildSetting } from '../settings/build-settings';
import { loadVendor } from '../vendors/vendors';

export interface GoogleAccount {
  /** Nothing when the rider backs out. */
  signIn(): Promise<
    (Pick<User, 'idToken'> & { user: Partial<Pick<User['user'], 'email' | 'name'>> }) | undefined
  >;
  signOut(): Promise<unknown>;
}

/** The Google account on the phone; nothing in a build without a client id. */
export const googleAccount = loadVendor('google', (): GoogleAccount => {
  const {
    GoogleSignin,
  }: typeof import('@react-native-google-signin/google-signin') = require('@react-native-google-signin/google-signin');
  // Signing out needs it too, perhaps in a later run than signing in.
  const configure = () =>
    GoogleSignin.configure({
      webClientId: buildSetting('GOOGLE_WEB_CLIENT_ID'),
      offlineAccess: true,
      forceCodeForRefreshToken: true,
    });
  return {
    async signIn() {
      configure();
      await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: true });
      return (await GoogleSignin.signIn()).data ?? undefined;
    },
    signOut() {
      configure();
      return GoogleSignin.signOut();
    },
  };
});
