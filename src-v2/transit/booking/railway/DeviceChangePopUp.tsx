/*
 * Draws the two sheets a rider passes through to move their number to this phone: one that
 * requests a code, then one that takes it. The exported component picks the sheet by `stage` and
 * spreads the whole result of useDeviceChange into it, so the sheets keep no progress of their own
 * and report each press back through the hook's functions. Both show the same errorKey and share
 * requestCode, which the second sheet uses to resend.
 */
import { View } from 'react-native';
import { getStringItem } from '@/app/storage/storage';
import { useEachSecond } from '@/app/time/use-each-second';
import { OTPComponentNew } from '@/auth/code/OTPComponentNew';
import { CODE_LENGTH } from '@/auth/code/use-code-verification';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { useKeyboardState } from '@/platform/keyboard/keyboard-controller';
import { subwayErrorConfigs } from './railway-refusals';
import { railwayTexts as texts } from './railway-texts';
import type { useDeviceChange } from './use-device-change';

/**
 * Derived from the hook, so a field changed there shows up here as a type error.
 */
type DeviceChange = ReturnType<typeof useDeviceChange>;

const Problem = ({ errorKey }: Pick<DeviceChange, 'errorKey'>) =>
  errorKey && (
    <Text textKey={errorKey} type="body-5" tone="danger" accessibilityRole="alert" aria-live="assertive" />
  );

function GetOTPView({ isLoading, errorKey, requestCode }: DeviceChange) {
  const { body, buttonTitle, testId } = subwayErrorConfigs.deviceChange;
  return (
    <SheetFrame titleKey={texts.InitiateHandsetChange} testID="device-change">
      <Text textKey={body} type="body-2" />
      <Problem errorKey={errorKey} />
      <Button textKey={buttonTitle} testID={testId} isLoading={isLoading} onPress={requestCode} />
    </SheetFrame>
  );
}

function VerifyOTPView({
  isLoading,
  errorKey,
  code,
  resendAt = 0,
  typeCode,
  submit,
  requestCode,
}: DeviceChange) {
  const t = useTranslate();
  // Rounds up, so the resend button stays disabled until the whole wait is over: with 12,300 ms to
  // go it shows 13. The floor of 0 covers a time already past, and also a missing resendAt, which
  // lets the rider resend at once.
  const secondsLeft = useEachSecond(() => Math.max(0, Math.ceil((resendAt - Date.now()) / 1000)));
  const keyboardHeight = useKeyboardState(keyboard => keyboard.height);
  return (
    <SheetFrame titleKey={texts.EnterOTP} testID="device-change-code">
      <Text
        textKey={texts.WeHaveSentYouADigitCode}
        args={[getStringItem('MOBILE_NUMBER') || t(texts.YourRegisteredNumber)]}
        type="body-2"
      />
      <OTPComponentNew value={code} onChange={typeCode} error={!!errorKey} isLocked={isLoading} />
      <Problem errorKey={errorKey} />
      <Button
        type="link"
        size="md"
        textKey={texts.ResendCodeWithCooldown}
        args={[secondsLeft > 0 ? t(texts.CooldownTimer, [secondsLeft]) : '']}
        testID="device-change-resend-otp"
        disabled={secondsLeft > 0 || isLoading}
        onPress={requestCode}
      />
      <Button
        textKey="Continue"
        testID="device-change-submit-otp"
        disabled={code.length !== CODE_LENGTH}
        isLoading={isLoading}
        onPress={submit}
      />
      {keyboardHeight > 0 && <View style={{ height: keyboardHeight }} />}
    </SheetFrame>
  );
}

/** Moves the rider's number to this phone, with a code. The railway binds each number to one phone. */
export const DeviceChangePopUp = (change: DeviceChange) =>
  change.stage === 'GET_OTP' ? <GetOTPView {...change} /> : <VerifyOTPView {...change} />;
