import { useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { isNetworkError } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { sessionActions } from '@/app/session/session-slice';
import { getStringItem } from '@/app/storage/storage';
import { useAppDispatch } from '@/app/store/hooks';
import { getTranslationString } from '@/i18n/translate';
import { newId } from '@/platform/ids/new-id';
import { useAuthResendOtpMutation, useAuthVerifyMutation } from '../auth-endpoints';
import type { OnboardingRoute } from '../onboarding-routes';
import { AuthRefusedError, authValidation, VerificationChannel } from '../session/auth-validation';
import { getAppSignatures, requestPhoneCode } from '../sign-in/request-code';
import { showErrorToast } from '../sign-in/show-error-toast';
import { explainSignInError } from '../sign-in/sign-in-errors';
import { triggerEmailOTP } from './trigger-email-otp';
import { useCodeVerification } from './use-code-verification';

const RESEND_AFTER_SECONDS = 30;

/** Verifies the code that signing in has sent, or sends another the same way. */
export function useSentCode({ params }: OnboardingRoute<'OTPVerification'>) {
  const { email, phoneNumber, mobileCountryCode, otpChannel, commsConsent } = params;
  const dispatch = useAppDispatch();
  const [authId, setAuthId] = useState(params.authId);
  const [deviceToken] = useState(() => getStringItem('FCM_TOKEN') || newId());
  const [verifyCode] = useAuthVerifyMutation();
  const [resendCode] = useAuthResendOtpMutation();

  const sendAgain = async (): Promise<{ authId?: string }> => {
    if (!phoneNumber) return triggerEmailOTP(email);
    if (otpChannel !== 'WHATSAPP') {
      return resendCode({ authId, senderHash: await getAppSignatures() }).unwrap();
    }
    return { authId: await requestPhoneCode({ mobileNumber: phoneNumber, mobileCountryCode }, otpChannel) };
  };

  return useCodeVerification({
    channel: phoneNumber || email,
    resendAfterSeconds: RESEND_AFTER_SECONDS,
    isSent: true,
    async send() {
      const sent = await sendAgain();
      if (sent.authId) setAuthId(sent.authId);
      dispatch(
        sessionActions.setToastProps({ visible: true, messageTextKey: 'ResentOTP', autoDismissAfter: 2000 }),
      );
    },
    async verify(otp) {
      const verified = await verifyCode({ authId, data: { otp, deviceToken, commsConsent } }).unwrap();
      const channel = VerificationChannel.OTP;
      authValidation(verified, { channel, phoneNumber, mobileCountryCode, email, commsConsent });
    },
    explain(failure, step) {
      if (isNetworkError(failure)) {
        showErrorToast({ textKey: 'UnableToConnectCheckInternetTryAgain' });
        return undefined;
      }
      if (step === 'send') {
        const { status = 'unknown' } = failure as { status?: unknown };
        logger.logError(`[Onboarding] OTP resend failed: ${status}`, 'Onboarding');
      } else if (!(failure instanceof AuthRefusedError)) {
        const error = getTranslationString('PINseemstobeincorrect');
        logEvent('FORM_VALIDATION_ERROR', { form: 'otp_verification', field: 'otp', error });
      }
      return explainSignInError(failure);
    },
  });
}
