import { buildSetting } from '../settings/build-settings';
import type { AccountModules } from './account-modules';
import { signInAtGoogle } from './google-window';

/** A browser reaches Google by a window of its own; the other services have no side for pages. */
export const accountModules: AccountModules = {
  GoogleSignInModule: buildSetting('GOOGLE_WEB_CLIENT_ID')
    ? {
        configure: () => undefined,
        hasPlayServices: async () => true,
        signIn: () => signInAtGoogle(buildSetting('GOOGLE_WEB_CLIENT_ID')),
        signOut: async () => undefined,
      }
    : undefined,
};
