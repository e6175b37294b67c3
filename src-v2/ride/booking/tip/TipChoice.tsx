import { View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { useGlimraTranslation } from '@/i18n/translate';

interface TipChoiceProps {
  tips: readonly number[];
  currency?: string;
  chosen: number;
  onChoose(tip: number): void;
}

/** The tips side by side, of which one is chosen. */
export function TipChoice({ tips, currency, chosen, onChoose }: TipChoiceProps) {
  const noTip = useGlimraTranslation('NoTip');
  return (
    <View accessibilityRole="radiogroup" style={tailwind.style('flex-row gap-2')}>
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
              tailwind.style('flex-1 h-11 items-center justify-center rounded-xl border'),
              {
                borderColor: isChosen ? colors.neutral900 : colors.neutral400,
                backgroundColor: isChosen ? colors.neutral900 : colors.white,
              },
            ]}
          >
            <Text
              textWithoutTranslation={tip === 0 ? noTip : formatCurrencyWithSymbol(tip, currency)}
              type="callout-2"
              style={{ color: isChosen ? colors.white : colors.neutral900 }}
            />
          </Pressable>
        );
      })}
    </View>
  );
}
