import { useEffect, useRef, useState } from 'react';
import { type TextInput, View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { useTheme } from '@/design/theme/theme';
import { useGlimraTranslation } from '@/i18n/translate';
import { FieldLabel } from './FieldLabel';
import type { ReferralCode } from './use-referral-code';

/**
 * A field for a referral code, which shows once the rider says that they have one. It ends the form, so what
 * is wrong with the code stands above the form’s button: right below the field it would be out of sight.
 */
export function ReferralField({ referral }: { referral: ReferralCode }) {
  const theme = useTheme();
  const { code, isApplied, error, isChecking, changeCode, handleVerifyReferral } = referral;
  const [isOpen, setIsOpen] = useState(false);
  const field = useRef<TextInput>(null);
  // Brings the field back into sight above what is said of the code.
  useEffect(() => {
    if (error) field.current?.focus();
  }, [error]);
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
        ref={field}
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
    </View>
  );
}
