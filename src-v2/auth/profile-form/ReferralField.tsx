import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { FieldError } from '@/design/inputs/FieldError';
import { InputField } from '@/design/inputs/InputField';
import { useTheme } from '@/design/theme/theme';
import { useGlimraTranslation } from '@/i18n/translate';
import { FieldLabel } from './FieldLabel';
import type { ReferralCode } from './use-referral-code';

/** A field for a referral code, which shows once the rider says that they have one. */
export function ReferralField({ referral }: { referral: ReferralCode }) {
  const theme = useTheme();
  const { code, isApplied, error, isChecking, changeCode, handleVerifyReferral } = referral;
  const [isOpen, setIsOpen] = useState(false);
  const placeholder = useGlimraTranslation('ReferralCodePlaceholder');

  if (!isOpen) {
    return (
      <View style={theme.style('items-start')}>
        <Button
          type="link"
          size="md"
          textKey="HaveReferralCode"
          testID="open-referral"
          prefix={<LineIcon name="gift" size={20} color={theme.info} />}
          onPress={() => setIsOpen(true)}
        />
      </View>
    );
  }
  return (
    <View>
      <FieldLabel textKey="ReferralCode" />
      <InputField
        type="secondary"
        testID="referral-code"
        placeholder={placeholder}
        value={code}
        onChangeText={changeCode}
        hasError={!!error}
        editable={!isApplied}
        autoCapitalize="characters"
        autoFocus
        maxLength={9}
        suffix={
          isApplied ? (
            <LineIcon name="check" color={theme.success} />
          ) : (
            <Button
              type="link"
              size="md"
              textKey="VerifyCode"
              testID="verify-referral"
              isLoading={isChecking}
              disabled={!code}
              onPress={handleVerifyReferral}
            />
          )
        }
      />
      <FieldError error={error && { textKey: error }} style={theme.style('mt-3')} />
    </View>
  );
}
