import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { getStringItem } from '@/app/storage/storage';
import { Button } from '@/design/button/Button';
import { tailwind } from '@/design/styling/utility-classes';
import { newId } from '@/platform/ids/new-id';
import { useAuthResendOtpMutation, useAuthVerifyMutation } from '../auth-endpoints';
import { FormScreen } from '../FormScreen';
import { OnboardingHeader } from '../OnboardingHeader';
import type { OnboardingRoute } from '../onboarding-routes';
import { authValidation } from '../session/auth-validation';
import { FieldError } from '../sign-in/FieldError';
import { groupDigits } from '../sign-in/phone-number';
import { getAppSignature } from '../sign-in/request-code';
import { explainSignInError } from '../sign-in/sign-in-errors';
import { OTPComponentNew } from './OTPComponentNew';
import { CODE_LENGTH, useCodeVerification } from './use-code-verification';

const RESEND_AFTER_SECONDS = 30;

/** The second step of signing in: the code that was sent. A complete code is verified at once. */
export function OTPVerificationScreen() {
  const navigation = useNavigation();
  const { mobileNumber, mobileCountryCode, ...route } = useRoute<OnboardingRoute<'OTPVerification'>>().params;
  const [authId, setAuthId] = useState(route.authId);
  const [deviceToken] = useState(() => getStringItem('FCM_TOKEN') || newId());
  const [verifyCode] = useAuthVerifyMutation();
  const [resendCode] = useAuthResendOtpMutation();

  const { code, error, status, secondsToResend, send, verify, changeCode } = useCodeVerification({
    channel: mobileNumber,
    resendAfterSeconds: RESEND_AFTER_SECONDS,
    isSent: true,
    send: async () => {
      const sent = await resendCode({ authId, senderHash: await getAppSignature() }).unwrap();
      if (sent.authId) setAuthId(sent.authId);
    },
    verify: async otp => {
      const verified = await verifyCode({ authId, data: { otp, deviceToken } }).unwrap();
      authValidation(verified, { phoneNumber: mobileNumber });
    },
    explain: (failure, step) => {
      if (step === 'verify') logEvent('FORM_VALIDATION_ERROR', { form: 'otp_verification', field: 'otp' });
      return explainSignInError(failure);
    },
  });

  return (
    <FormScreen
      top={<OnboardingHeader onBack={navigation.goBack} />}
      titleKey="EnterCode"
      descriptionKey="CodeSentTo"
      descriptionArgs={[`${mobileCountryCode} ${groupDigits(mobileNumber)}`]}
      action={
        <Button
          textKey="VerifyCode"
          testID="verify-code"
          eventName="verify-code"
          isLoading={status === 'verifying' || status === 'verified'}
          disabled={code.length < CODE_LENGTH}
          onPress={verify}
        />
      }
    >
      <OTPComponentNew
        value={code}
        onChange={changeCode}
        error={error !== undefined}
        isLocked={status === 'verifying'}
      />
      <FieldError error={error} />
      <View style={tailwind.style('items-start mt-4')}>
        <Button
          type="link"
          size="md"
          textKey={secondsToResend > 0 ? 'ResendCodeIn' : 'ResendCode'}
          args={[secondsToResend]}
          testID="resend-code"
          eventName="resend-code"
          isLoading={status === 'sending'}
          disabled={secondsToResend > 0}
          onPress={send}
        />
      </View>
    </FormScreen>
  );
}
