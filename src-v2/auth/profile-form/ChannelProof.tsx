/*
 * Shows the two halves of proving a phone number or an e-mail address by a code. Both take the
 * result of useChannelVerification and keep no state of their own: its status decides which
 * button, icon or code cells are drawn, and presses and typing go straight back to its functions.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { FieldError } from '@/design/inputs/FieldError';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { OTPComponentNew } from '../code/OTPComponentNew';
import type { useChannelVerification } from '../code/use-channel-verification';

type Verification = ReturnType<typeof useChannelVerification>;

/** Stands at the end of a field: asks for a code, or shows that none is needed any more. */
export const ProofButton = ({ status, send, secondsToResend }: Verification) => {
  const theme = useTheme();
  // Once a code is out, the label turns to ResendCode and the button stays disabled until
  // secondsToResend has come down to 0.
  return status === 'verified' ? (
    <LineIcon name="check" color={theme.success} />
  ) : (
    <Button
      type="link"
      size="md"
      textKey={status === 'idle' || status === 'sending' ? 'SendOTP' : 'ResendCode'}
      testID="send-otp"
      isLoading={status === 'sending'}
      disabled={secondsToResend > 0}
      onPress={send}
    />
  );
};

/** Stands below the field while a code is awaited. */
export function ProofCode({ status, code, error, secondsToResend, changeCode, verify }: Verification) {
  // The cells stay during 'verifying' too, but locked. The error is drawn outside this condition,
  // so it shows in every status.
  const isAwaited = status === 'sent' || status === 'verifying';
  return (
    <View>
      {isAwaited && (
        <View style={tailwind.style('mt-4 gap-2')}>
          <OTPComponentNew
            value={code}
            onChange={changeCode}
            onSubmit={verify}
            error={error !== undefined}
            isLocked={status === 'verifying'}
            cellStyle={tailwind.style('w-14 h-14')}
          />
          {secondsToResend > 0 && (
            <Text textKey="ResendCodeIn" args={[secondsToResend]} type="body-subtext" />
          )}
        </View>
      )}
      <FieldError error={error} style={tailwind.style('mt-3')} />
    </View>
  );
}
