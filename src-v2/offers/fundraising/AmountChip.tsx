/*
 * Renders a pressable chip with either an amount in rupees or a translated text. It serves as a
 * plain button or as one radio option in a group, depending on whether the parent passes
 * `isSelected`. The parent holds the selection and the busy state.
 */
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import type { AnyTextKey } from '@/i18n/translate';

interface AmountChipProps {
  /** In whole rupees; without one, the chip shows its text. */
  amount?: number;
  textKey?: AnyTextKey;
  /** What screen readers say in place of the amount. */
  label?: string;
  testID: string;
  /**
   * Falls back to `testID`. Chips whose test ids contain the amount can share one event name, as
   * the amount is sent along as a property.
   */
  eventName?: string;
  /** In a choice of amounts; elsewhere a press does something at once. */
  isSelected?: boolean;
  /**
   * A busy chip keeps its full opacity even when disabled, so it stands out from the dimmed chips
   * around it.
   */
  isBusy?: boolean;
  disabled?: boolean;
  onPress(): void;
}

export function AmountChip(props: AmountChipProps) {
  const { amount, textKey, label, isSelected, isBusy = false, disabled, ...press } = props;
  const theme = useTheme();
  // Leaving `isSelected` out differs from passing false: false is an unselected radio option,
  // undefined a plain button.
  const isChoice = isSelected !== undefined;
  return (
    <Pressable
      {...press}
      eventName={press.eventName ?? press.testID}
      eventProps={{ amount }}
      accessibilityRole={isChoice ? 'radio' : 'button'}
      accessibilityLabel={label}
      aria-checked={isSelected}
      aria-busy={isBusy}
      disabled={disabled}
      style={({ pressed }) => [
        theme.style(
          'grow min-w-16 h-12 px-3 items-center justify-center rounded-2xl border',
          isSelected ? 'bg-primary border-primary' : 'bg-surface border-line',
        ),
        pressed && { transform: [{ scale: 0.96 }] },
        disabled && !isBusy && { opacity: 0.5 },
      ]}
    >
      <Text
        textKey={textKey}
        textWithoutTranslation={amount === undefined ? undefined : formatCurrencyWithSymbol(amount, 'INR')}
        type="subhead-700"
        tone={isSelected ? 'onPrimary' : 'text'}
      />
    </Pressable>
  );
}
