import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { fundraisingTexts as texts } from '../fundraising-texts';
import type { ContributionAmount } from './use-contribution-amount';

const LONGEST_AMOUNT = 4;

interface CustomAmountFieldProps {
  amount: ContributionAmount;
  maxAmount: number | null;
  editable: boolean;
  testID: string;
}

/** Where the rider types an own amount, with the limit below it. */
export function CustomAmountField({ amount, maxAmount, editable, testID }: CustomAmountFieldProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { customText, isOverMax, handleCustomChange } = amount;
  return (
    <View style={theme.style('gap-2')}>
      <InputField
        type="secondary"
        Input={SheetTextInput}
        testID={testID}
        accessibleLabel={t(texts.CustomTipAmount)}
        prefix={<Text textWithoutTranslation="₹" type="title-2" style={theme.style('mr-1')} />}
        value={customText}
        onChangeText={handleCustomChange}
        hasError={isOverMax}
        keyboardType="number-pad"
        maxLength={LONGEST_AMOUNT}
        editable={editable}
        autoFocus
        style={{ fontSize: 22 }}
      />
      {maxAmount !== null && (
        <View aria-live="polite" style={theme.style('flex-row items-center gap-1.5')}>
          {!isOverMax && <LineIcon name="info" size={16} color={theme.muted} />}
          <Text
            textKey={isOverMax ? texts.contributionovermax : texts.contributeupto}
            args={[formatCurrencyWithSymbol(maxAmount, 'INR')]}
            type="body-4"
            tone={isOverMax ? 'danger' : 'muted'}
          />
        </View>
      )}
    </View>
  );
}
