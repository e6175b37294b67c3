/*
 * Signs a rider in with the profile that the Truecaller app hands over. The host is asked whether
 * Truecaller is supported, then for the profile; a request built from it is turned into text,
 * signed by the host and posted, and authValidation takes the answer. The signature reaches the
 * request through storage, so signing must be finished before posting. If the country is unknown,
 * the caller gets just the phone number and can go on in another way.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { setStringItem } from '@/app/storage/storage';
import { MERCHANT_CLIENT_CONFIG } from '@/config/running-edition';
import { nativeHost, type TruecallerProfile } from '@/platform/host/native-host';
import { useAuthSignaturePostMutation } from '../auth-endpoints';
import { AuthRefusedError, authValidation, VerificationChannel } from '../session/auth-validation';
import { showErrorToast } from '../sign-in/show-error-toast';
import { explainSignInError } from '../sign-in/sign-in-errors';
import { transformTrueCallerRespToAuthReq } from './truecaller-request';

const notSignedIn = { textKey: 'AccountSignInFailed' as const, args: ['Truecaller'] };

/**
 * The message of an Error is not enumerable, so JSON.stringify would give "{}" for it; it is
 * therefore copied into a plain object first.
 */
const jsonOf = (error: unknown) =>
  JSON.stringify(error instanceof Error ? { message: error.message } : error);

async function checkIfTrueCallerInstalled(): Promise<boolean> {
  try {
    // A host without the module or the method gives undefined, which counts as not installed, as
    // does a call that throws.
    return (await nativeHost.TrueCallerModule?.isSupported?.()) ?? false;
  } catch {
    return false;
  }
}

/** Has the host sign the text and keeps the signature, which travels with the request. */
async function sign(text: string): Promise<boolean> {
  try {
    const answer = await nativeHost.TrueCallerModule?.getSignature?.(text);
    if (!answer) throw new Error('no signature');
    logEvent('TRUECALLER_SIGNATURE_GET_SUCCESS');
    // The authSignaturePost endpoint reads this key to fill its x-sdk-authorization header.
    setStringItem('SIGN_AUTH_REQ', answer.signature ?? '');
    return true;
  } catch (error) {
    logger.warn('[TrueCaller] Signature Err', error);
    showErrorToast({ textKey: 'TrueCallerSignatureErrorWithMessage', args: [jsonOf(error)] });
    logEvent('TRUECALLER_SIGNATURE_GET_FAILURE', { error: jsonOf(error) });
    return false;
  }
}

/** Signing in with the number that the Truecaller app has confirmed: no code is needed. */
export function useTruecallerSignIn(onNumberOnly: (phoneNumber: string) => void) {
  const [authSignature] = useAuthSignaturePostMutation();
  const [isBusy, setIsBusy] = useState(false);

  const onTrueCallerSDKSuccess = async (profile: TruecallerProfile) => {
    Keyboard.dismiss();
    if (!nativeHost.TrueCallerModule?.getSignature) return;
    logEvent('TRUECALLER_PROFILE_FETCH_SUCCESS');
    const { mobilityMid } = MERCHANT_CLIENT_CONFIG.value;
    const request = transformTrueCallerRespToAuthReq(profile, mobilityMid);
    if (!request) return onNumberOnly(profile.phone_number);

    // The text is made once and used for both signing and sending. Building it again could change
    // the timestamp, and the signature would no longer match the body.
    const signedText = JSON.stringify(request);
    if (!(await sign(signedText))) return;
    try {
      const answer = await authSignature(signedText).unwrap();
      logEvent('TRUECALLER_AUTH_SIGNATURE_SUCCESS');
      authValidation(answer, {
        channel: VerificationChannel.TrueCaller,
        phoneNumber: request.mobileNumber,
        mobileCountryCode: request.mobileCountryCode,
        email: profile.email,
        gender: profile.gender,
        givenName: profile.given_name,
      });
    } catch (error) {
      // A refusal is no failed request: only a blocked person gets an explanation, other refusals
      // get the general message.
      if (error instanceof AuthRefusedError) {
        const isBlocked = error.refusal === 'PERSON_BLOCKED';
        showErrorToast(isBlocked ? explainSignInError(error) : notSignedIn);
        return;
      }
      logger.warn('[SignAuth] Err', error);
      // Errors without data, such as a lost connection, fall back to UNKNOWN_AUTH_ERR and "Please
      // try again".
      const { errorCode, errorMessage } = (error as { data?: Record<string, string> }).data ?? {};
      const args = [errorCode ?? 'UNKNOWN_AUTH_ERR', errorMessage ?? 'Please try again'];
      showErrorToast({ textKey: 'AuthFailedWithCodeAndMessage', args });
      logEvent('TRUECALLER_AUTH_SIGNATURE_FAILURE', { error: jsonOf(error) });
    }
  };

  const signInWithTruecaller = async () => {
    if (isBusy) return;
    setIsBusy(true);
    try {
      const isInstalled = await checkIfTrueCallerInstalled();
      // The profile is false if Truecaller is not installed and empty if the host gives none; both
      // end in the same toast.
      const profile = isInstalled && (await nativeHost.TrueCallerModule?.requestProfile?.());
      if (profile) await onTrueCallerSDKSuccess(profile);
      else showErrorToast({ textKey: 'AccountServiceMissing', args: ['Truecaller'] });
    } catch (error) {
      logger.warn('[TrueCaller] No profile', error);
      showErrorToast(notSignedIn);
    } finally {
      setIsBusy(false);
    }
  };

  return { isBusy, signInWithTruecaller };
}
