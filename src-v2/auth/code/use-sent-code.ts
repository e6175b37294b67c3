/*
 * Connects the screen for an already sent code with the backend: it picks the way to send another
 * code, verifies the entered one and passes the answer on to authValidation. The flow itself runs
 * in useCodeVerification, which calls the functions given here. They share the authId, which a
 * resend may replace and the next verification uses. Failures are told either in a toast or,
 * through the returned value, below the code.
 */
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { isNetworkError } from '@/app/http/api-error';
import { wishTakenBack } from '@/app/http/once/open-calls-slice';
import { logger } from '@/app/log/logger';
import { getStringItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { getTranslationString } from '@/i18n/translate';
import { newId } from '@/platform/ids/new-id';
import { useAuthResendOtpMutation, useAuthVerifyMutation } from '../auth-endpoints';
import type { CodeChannel, OnboardingRoute } from '../onboarding-routes';
import { AuthRefusedError, authValidation, VerificationChannel } from '../session/auth-validation';
import { getAppSignatures, requestPhoneCode } from '../sign-in/request-code';
import { showErrorToast } from '../sign-in/show-error-toast';
import { explainSignInError, knownReason } from '../sign-in/sign-in-errors';
import { codeSent } from './sent-code-slice';
import { triggerEmailOTP } from './trigger-email-otp';
import { useCodeVerification } from './use-code-verification';

const RESEND_AFTER_SECONDS = 30;
const wayNames = { WHATSAPP: 'WhatsApp', SMS: 'SMS' };

const tellConnectionFailure = () => void showErrorToast({ textKey: 'UnableToConnectCheckInternetTryAgain' });

function tellResendFailure(failure: unknown, channel: CodeChannel | undefined) {
  const { status } = failure as { status?: unknown };
  const way = channel ? wayNames[channel] : 'Email';
  logger.logError(`[Onboarding] ${way} OTP resend failed: ${status}`, 'Onboarding');
  if (isNetworkError(failure)) return tellConnectionFailure();
  // A status of 500 is appended as " - 500"; without a status, the text for an unknown error takes
  // its place.
  const text = `${getTranslationString('Somethingwentwrong')} - ${status ?? getTranslationString('Unknownerror')}`;
  showErrorToast(knownReason(failure) ?? { text });
}

/** Whether the code itself was refused, and not the person or the number. */
const isWrongCode = (failure: unknown) =>
  !(failure instanceof AuthRefusedError) || failure.refusal === 'NO_TOKEN';

/** Verifies the code that signing in has sent, or sends another the same way. */
export function useSentCode({ params }: OnboardingRoute<'OTPVerification'>) {
  const { email, phoneNumber, mobileCountryCode, otpChannel, commsConsent } = params;
  const [authId, setAuthId] = useState(params.authId);
  // Made once per mount, so that repeated attempts carry the same id even where no token is
  // stored.
  const [deviceToken] = useState(() => getStringItem('FCM_TOKEN') || newId());
  const lastTried = useRef<string>(undefined);
  const [verifyCode] = useAuthVerifyMutation();
  const [resendCode] = useAuthResendOtpMutation();

  const requestAnother = async (): Promise<{ authId?: string }> => {
    // Without a phone number the code went by e-mail, which has a request of its own.
    if (!phoneNumber) return triggerEmailOTP(email);
    // SMS and an unset channel share this way, which refers to the running authId; WhatsApp below
    // starts a new request from the number instead.
    if (otpChannel !== 'WHATSAPP') {
      return resendCode({ authId, senderHash: await getAppSignatures() }).unwrap();
    }
    return { authId: await requestPhoneCode({ mobileNumber: phoneNumber, mobileCountryCode }, otpChannel) };
  };

  const handleResentOTP = async () => {
    logger.logDebug('[Onboarding] Resend OTP clicked', 'Onboarding');
    const sent = await requestAnother();
    if (sent.authId) setAuthId(sent.authId);
    // Storing the code again restarts its ten minutes and keeps the old id if the answer brought
    // none.
    dispatch(codeSent({ ...params, authId: sent.authId ?? authId }));
    showToast('ResentOTP', { durationMs: 2000 });
  };

  const validateOTP = async (otp: string) => {
    Keyboard.dismiss();
    logger.logInfo('[Onboarding] Entered 4 digit OTP', 'Onboarding');
    // The same code is sent as a repetition of the last request, since the backend may have accepted it
    // although its answer got lost. Another code is a new request.
    if (otp !== lastTried.current) dispatch(wishTakenBack('authVerify'));
    // Set before the request, so that the code is remembered even if the call fails: after 1234
    // and a lost answer, a second 1234 takes nothing back, while 1235 does.
    lastTried.current = otp;
    const verified = await verifyCode({ authId, data: { otp, deviceToken, commsConsent } }).unwrap();
    const channel = VerificationChannel.OTP;
    authValidation(verified, { channel, phoneNumber, mobileCountryCode, email, commsConsent });
  };

  // The first code is already out, so the wait of 30 seconds begins on mounting.
  return useCodeVerification({
    channel: phoneNumber || email,
    resendAfterSeconds: RESEND_AFTER_SECONDS,
    isSent: true,
    send: handleResentOTP,
    verify: validateOTP,
    explain(failure, step) {
      // The toast functions return nothing, so no error appears below the code and the entered
      // digits stay.
      if (step === 'send') return tellResendFailure(failure, otpChannel);
      if (isNetworkError(failure)) return tellConnectionFailure();
      // Only logs the event; the words for the rider come from explainSignInError in either case.
      if (isWrongCode(failure)) {
        const error = getTranslationString('PINseemstobeincorrect');
        logEvent('FORM_VALIDATION_ERROR', { form: 'otp_verification', field: 'otp', error });
      }
      return explainSignInError(failure);
    },
  });
}
