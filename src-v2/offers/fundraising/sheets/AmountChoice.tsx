/*
 * Draws a row of chips for the suggested amounts plus one for another amount, and under it a text
 * field while that last chip is chosen. The choice itself lives in the `amount` object that the
 * parent passes in, so this component keeps no state.
 */
import { View } from 'react-native';
import { useTheme } from '@/design/theme/theme';
import { AmountChip } from '../AmountChip';
import { fundraisingTexts as texts } from '../fundraising-texts';
import { CustomAmountField } from './CustomAmountField';
import type { ContributionAmount } from './use-contribution-amount';

interface AmountChoiceProps {
  amount: ContributionAmount;
  /**
   * Goes to the custom field only; the suggested amounts are not compared with it here.
   */
  maxAmount: number | null;
  /**
   * While true, neither the chips nor the field can be changed, so the amount on show stays the
   * one being sent.
   */
  submitInFlight: boolean;
  /** Begins the test ids and event names. */
  name: 'fundraising' | 'fundraising_edit';
  /**
   * A suggested amount is reported to the parent, while the chip for another amount calls
   * onCustomActivate directly.
   */
  onPresetPress(amount: number): void;
}

/** The suggested amounts, and the field for another one. */
export function AmountChoice({ amount, maxAmount, submitInFlight, name, onPresetPress }: AmountChoiceProps) {
  const theme = useTheme();
  // isCustom outranks selectedAmount: with it set, no suggested chip looks chosen, even if its
  // amount is the same.
  const { presetAmounts, selectedAmount, isCustom, onCustomActivate } = amount;
  return (
    <View style={theme.style('gap-3')}>
      <View accessibilityRole="radiogroup" style={theme.style('flex-row flex-wrap gap-2')}>
        {presetAmounts.map(preset => (
          <AmountChip
            key={preset}
            testID={`${name}_amount_${preset}`}
            eventName={`${name}_amount`}
            amount={preset}
            isSelected={!isCustom && selectedAmount === preset}
            disabled={submitInFlight}
            onPress={() => onPresetPress(preset)}
          />
        ))}
        <AmountChip
          testID={`${name}_amount_other`}
          textKey={texts.OtherAmount}
          isSelected={isCustom}
          disabled={submitInFlight}
          onPress={onCustomActivate}
        />
      </View>
      {isCustom && (
        <CustomAmountField
          testID={`${name}_custom_amount`}
          amount={amount}
          maxAmount={maxAmount}
          editable={!submitInFlight}
        />
      )}
    </View>
  );
}
