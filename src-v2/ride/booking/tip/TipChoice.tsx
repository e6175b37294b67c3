/*
 * Draws equally wide radio buttons in a row and reports the amount of the one pressed. It keeps no
 * state, so a press is marked only once the parent passes the new amount back as chosen. If that
 * amount isn't among the tips, no button is marked.
 */
import { View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { useGlimraTranslation } from '@/i18n/translate';

interface TipChoiceProps {
  /**
   * The amounts also serve as React keys, so none may occur twice. A 0 is shown as the text for no
   * tip.
   */
  tips: readonly number[];
  currency?: string;
  chosen: number;
  onChoose(tip: number): void;
}

/** The tips side by side, of which one is chosen. */
export function TipChoice({ tips, currency, chosen, onChoose }: TipChoiceProps) {
  const theme = useTheme();
  // Translated up here, since a hook may not be called in the loop below.
  const noTip = useGlimraTranslation('NoTip');
  return (
    <View accessibilityRole="radiogroup" style={theme.style('flex-row gap-2')}>
      {tips.map(tip => {
        const isChosen = tip === chosen;
        return (
          <Pressable
            key={tip}
            testID={`tip-${tip}`}
            eventName="search-tip"
            eventProps={{ tip }}
            accessibilityRole="radio"
            aria-checked={isChosen}
            onPress={() => onChoose(tip)}
            style={[
              theme.style('flex-1 h-11 items-center justify-center rounded-xl border'),
              {
                borderColor: isChosen ? theme.primary : theme.line,
                backgroundColor: isChosen ? theme.primary : theme.surface,
              },
            ]}
          >
            <Text
              textWithoutTranslation={tip === 0 ? noTip : formatCurrencyWithSymbol(tip, currency)}
              type="callout-2"
              tone={isChosen ? 'onPrimary' : 'text'}
            />
          </Pressable>
        );
      })}
    </View>
  );
}
