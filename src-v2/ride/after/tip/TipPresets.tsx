/*
 * Lays out the preset tip amounts as a group of radio buttons that wraps onto further lines. The
 * amounts and the currency come from `tip`, while `choice` holds the selection and receives each
 * press, so nothing is stored here.
 */
import { View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { tipTexts } from './tip-texts';
import type { TipChoice } from './use-tip-choice';
import type { Tip } from './use-tip-handling';

interface TipPresetsProps {
  tip: Tip;
  choice: TipChoice;
  /** Each design logs the press under its own name. */
  eventName: 'tip-amount' | 'tip_preset';
}

/**
 * One preset. Its test id follows the design: an amount of 20 gives `tip-amount-20` or
 * `tip_preset_20`. While some amount above 0 is chosen, the presets that aren't selected are
 * muted.
 */
function TipItem({ amount, tip, choice, eventName }: TipPresetsProps & { amount: number }) {
  const t = useTranslate();
  const theme = useTheme();
  const isSelected = amount === choice.selectedAmount;
  // The symbol goes directly before the number, and the same text is shown and read out.
  const text = tip.currencySymbol + amount;
  return (
    <Pressable
      testID={`${eventName}${eventName === 'tip_preset' ? '_' : '-'}${amount}`}
      eventName={eventName}
      eventProps={{ amount }}
      accessibilityRole="radio"
      accessibilityLabel={t(tipTexts.TipOfAmount, [text])}
      aria-checked={isSelected}
      onPress={() => choice.onAmountSelect(amount)}
      style={({ pressed }) => [
        theme.style(
          'grow min-w-16 h-13 items-center justify-center rounded-2xl border',
          isSelected ? 'bg-primary border-primary' : 'bg-surface border-line',
        ),
        pressed && { transform: [{ scale: 0.96 }] },
      ]}
    >
      <Text
        textWithoutTranslation={text}
        type="subhead-700"
        tone={isSelected ? 'onPrimary' : choice.amount > 0 ? 'muted' : 'text'}
      />
    </Pressable>
  );
}

/**
 * The amount serves as the key, so the preset values must differ from one another.
 */
export const TipPresets = (props: TipPresetsProps) => (
  <View accessibilityRole="radiogroup" style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 10 }}>
    {props.tip.tipPresetValues.map(amount => (
      <TipItem key={amount} amount={amount} {...props} />
    ))}
  </View>
);
