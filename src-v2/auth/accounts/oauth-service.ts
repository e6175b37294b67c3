import { logger } from '@/app/log/logger';
import { accountModules } from '@/platform/accounts/account-modules';
import { claimsOf } from '@/platform/accounts/token-claims';
import { buildSetting } from '@/platform/settings/build-settings';

/** What a provider tells of the rider. */
export interface OAuthResult {
  idToken: string | null;
  email: string | null;
  name: string | null;
}

/** The host doesn't offer this way of signing in. */
export class ServiceUnavailableError extends Error {}

const orNull = (value: unknown) => (typeof value === 'string' && value ? value : null);

async function signInWithGoogle(): Promise<OAuthResult> {
  const google = accountModules.GoogleSignInModule;
  if (!google) throw new ServiceUnavailableError('Google Sign-In is not available on this device');
  const clientId = buildSetting('GOOGLE_WEB_CLIENT_ID');
  google.configure({
    webClientId: clientId,
    iosClientId: clientId,
    offlineAccess: true,
    forceCodeForRefreshToken: true,
  });
  await google.hasPlayServices();
  const { idToken, user } = await google.signIn();
  return { idToken: orNull(idToken), email: orNull(user?.email), name: orNull(user?.name) };
}

const AUTHORIZED = 'AUTHORIZED';

async function signInWithApple(): Promise<OAuthResult> {
  const apple = accountModules.AppleSignInModule;
  if (!apple || !(await apple.isSupported())) {
    throw new ServiceUnavailableError('Apple Sign-In is not available on this device');
  }
  const { user, email, fullName, identityToken } = await apple.signIn(['email', 'fullName']);
  const state = await apple.getCredentialState(user);
  if (state !== AUTHORIZED) throw new Error(`Apple Sign-In credential not authorized. State: ${state}`);
  const name = [fullName?.givenName, fullName?.familyName].filter(Boolean).join(' ');
  return {
    idToken: orNull(identityToken),
    // Apple gives the address itself only the first time.
    email: orNull(email) ?? orNull(claimsOf(identityToken ?? '').email),
    name: orNull(name),
  };
}

/** Signs in with an account that the rider has elsewhere. */
export const oauthService = {
  signInWithGoogle,
  signInWithApple,
  /** No edition has a provider of its own. */
  signInWithGenericOAuth: (): Promise<OAuthResult> =>
    Promise.reject(new ServiceUnavailableError('OAuth2 provider not installed/configured')),
  /** Logging out goes on, whatever comes of this. */
  async signOut() {
    try {
      await accountModules.GoogleSignInModule?.signOut();
    } catch (error) {
      logger.warn('[oauth] Sign-Out failed:', error);
    }
  },
};
