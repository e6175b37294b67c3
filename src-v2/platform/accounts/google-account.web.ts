import { buildSetting } from '../settings/build-settings';
import type { GoogleAccount } from './google-account';
import { signInAtGoogle } from './google-window';

const clientId = buildSetting('GOOGLE_WEB_CLIENT_ID');

/** A browser reaches Google by a window of its own, and keeps no sign-in that could be ended. */
export const googleAccount: GoogleAccount | undefined = clientId
  ? { signIn: () => signInAtGoogle(clientId), signOut: async () => undefined }
  : undefined;
