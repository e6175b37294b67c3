/*
 * Runs a Google or Apple sign-in from the button to the finished session. The provider's own
 * dialog gives an account, whose id token is exchanged at the backend, and socialAuthValidation
 * takes over the answer. The busy state spans all of this, so it ends only after the profile has
 * been fetched or a step has failed.
 */
import { useState } from 'react';
import { logger } from '@/app/log/logger';
import { MERCHANT_CLIENT_CONFIG } from '@/config/running-edition';
import { useSocialLoginPostMutation } from '../auth-endpoints';
import { showErrorToast } from '../sign-in/show-error-toast';
import { type OAuthResult, oauthService, ServiceUnavailableError } from './oauth-service';
import { type SocialVerificationChannel, socialAuthValidation } from './social-auth-validation';

const providers = {
  Google: { name: 'Google', signIn: oauthService.signInWithGoogle },
  IOS: { name: 'Apple', signIn: oauthService.signInWithApple },
};

/** Signing in with a Google or Apple account. */
export function useAccountSignIn() {
  const [socialLogin] = useSocialLoginPostMutation();
  const [busyWith, setBusyWith] = useState<SocialVerificationChannel>();

  const handleSocialLogin = async (account: OAuthResult, provider: SocialVerificationChannel) => {
    const body = {
      email: account.email ?? undefined,
      oauthProvider: provider,
      merchantShortId: MERCHANT_CLIENT_CONFIG.value.mobilityMid,
      enableOtpLessRide: false,
      tokenId: account.idToken ?? '',
    };
    // Failures from here on are caught here and get a general message. They do not reach the catch
    // in signInWith, whose messages name the provider.
    try {
      await socialAuthValidation(await socialLogin({ body }).unwrap(), account, provider);
    } catch (error) {
      logger.warn('[LoginScreen] Social login failed:', error);
      showErrorToast({ textKey: 'Somethingwentwrong' });
    }
  };

  const signInWith = async (provider: SocialVerificationChannel) => {
    // While one provider is busy, a request for either of them is dropped.
    if (busyWith) return;
    setBusyWith(provider);
    const { name, signIn } = providers[provider];
    try {
      const account = await signIn();
      // Without an account the attempt ends quietly: no request and no toast.
      if (account) await handleSocialLogin(account, provider);
    } catch (error) {
      logger.warn(`Signing in with ${name} did not go through:`, error);
      const isMissing = error instanceof ServiceUnavailableError;
      showErrorToast({ textKey: isMissing ? 'AccountServiceMissing' : 'AccountSignInFailed', args: [name] });
    } finally {
      setBusyWith(undefined);
    }
  };

  return { busyWith, signInWith };
}
