import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { askApple } from '@/platform/accounts/apple-page';
import { googleAccount } from '@/platform/accounts/google-account';
import { hasVendor } from '@/platform/vendors/vendors';

/** What a provider tells of the rider. */
export interface OAuthResult {
  idToken: string | null;
  email: string | null;
  name: string | null;
}

interface AppleUser {
  email?: string;
  name?: { firstName?: string; lastName?: string };
}

/** This build doesn't offer this way of signing in. */
export class ServiceUnavailableError extends Error {}

const orNull = (value: unknown) => (typeof value === 'string' && value ? value : null);

async function signInWithGoogle(): Promise<OAuthResult | undefined> {
  if (!googleAccount) throw new ServiceUnavailableError('Google Sign-In is not available on this device');
  const account = await googleAccount.signIn();
  if (!account) return undefined;
  const { idToken, user } = account;
  return { idToken: orNull(idToken), email: orNull(user.email), name: orNull(user.name) };
}

async function signInWithApple(): Promise<OAuthResult | undefined> {
  if (!hasVendor('apple')) throw new ServiceUnavailableError('Apple Sign-In is not available on this device');
  const answer = await askApple();
  if (!answer) return undefined;
  const { idToken, claims, fields } = answer;
  // Apple tells the name only the first time, and outside the token.
  const user = safeJsonParse<AppleUser | null>(fields.get('user') ?? 'null', null, 'appleUser');
  const name = [user?.name?.firstName, user?.name?.lastName].filter(Boolean).join(' ');
  return { idToken, email: orNull(claims.email) ?? orNull(user?.email), name: orNull(name) };
}

/** Signs in with an account that the rider has elsewhere. Gives nothing when the rider backs out. */
export const oauthService = {
  hasGoogle: !!googleAccount,
  hasApple: hasVendor('apple'),
  signInWithGoogle,
  signInWithApple,
  /** No edition has a provider of its own. */
  signInWithGenericOAuth: (): Promise<OAuthResult> =>
    Promise.reject(new ServiceUnavailableError('OAuth2 provider not installed/configured')),
  /** Never rejects, so that logging out goes on even if this fails. */
  async signOut() {
    try {
      await googleAccount?.signOut();
    } catch (error) {
      logger.warn('[oauth] Sign-Out failed:', error);
    }
  },
};
