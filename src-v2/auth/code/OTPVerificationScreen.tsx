/*
 * Lets the rider enter the code that was sent, or ask for another. useSentCode holds the code, its
 * status and the countdown; the screen maps these to the field, the error and the two buttons.
 * Typed digits and codes handed over by useSmsCode both go through changeCode, so they are treated
 * alike. Leaving the screen dispatches codeLeft.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { View } from 'react-native';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { FieldError } from '@/design/inputs/FieldError';
import { FormScreen } from '@/design/layout/FormScreen';
import { tailwind } from '@/design/styling/utility-classes';
import { OnboardingHeader } from '../OnboardingHeader';
import type { OnboardingRoute } from '../onboarding-routes';
import { groupDigits } from '../sign-in/phone-number';
import { OTPComponentNew } from './OTPComponentNew';
import { codeLeft } from './sent-code-slice';
import { CODE_LENGTH } from './use-code-verification';
import { useSentCode } from './use-sent-code';
import { useSmsCode } from './use-sms-code';

/** The second step of signing in: the code that was sent. A complete code is verified at once. */
export function OTPVerificationScreen({ route }: { route: OnboardingRoute<'OTPVerification'> }) {
  const navigation = useNavigation();
  const { email, phoneNumber, mobileCountryCode, otpChannel } = route.params;
  const { code, error, status, secondsToResend, send, verify, changeCode } = useSentCode(route);
  useSmsCode(changeCode);
  // beforeRemove fires when the screen is taken off the stack, not when another one covers it.
  // addListener returns its own unsubscribe function, which the effect passes on as its cleanup.
  useEffect(() => navigation.addListener('beforeRemove', () => void dispatch(codeLeft())), [navigation]);

  // A phone number, if there is one, is shown in place of the e-mail address. The verify button
  // keeps its spinner after success too, so it does not look ready again before the screen
  // changes. The keyboard's submit key works only in the status "sent", which keeps it from
  // starting a second check.
  return (
    <FormScreen
      top={<OnboardingHeader stepIndicator={{ currentStep: 2, totalSteps: 3 }} onBack={navigation.goBack} />}
      titleKey="EnterCode"
      descriptionKey={otpChannel === 'WHATSAPP' ? 'CodeSentByWhatsapp' : 'CodeSentTo'}
      descriptionArgs={[phoneNumber ? `${mobileCountryCode} ${groupDigits(phoneNumber)}` : email]}
      action={
        <Button
          textKey="VerifyCode"
          testID="verify-code"
          isLoading={status === 'verifying' || status === 'verified'}
          disabled={code.length < CODE_LENGTH}
          onPress={verify}
        />
      }
    >
      <OTPComponentNew
        value={code}
        onChange={changeCode}
        onSubmit={status === 'sent' ? verify : undefined}
        error={error !== undefined}
        isLocked={status === 'verifying'}
      />
      <FieldError error={error} style={tailwind.style('mt-3')} />
      <View style={tailwind.style('items-start mt-4')}>
        <Button
          type="link"
          size="md"
          textKey={secondsToResend > 0 ? 'ResendCodeIn' : 'ResendCode'}
          args={[secondsToResend]}
          testID="resend-code"
          isLoading={status === 'sending'}
          disabled={secondsToResend > 0}
          onPress={send}
        />
      </View>
    </FormScreen>
  );
}
