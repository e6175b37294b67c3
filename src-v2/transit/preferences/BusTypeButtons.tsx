/*
 * Lays out one checkbox button for each entry of BUS_TYPES and reports a press as the whole new
 * selection, not as the kind that was pressed. It keeps no state: the caller has to pass the
 * result back as selectedBusRoutes, from which the buttons take their marks.
 */
import { View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { BUS_TYPES, type BusType } from './bus-types';
import { preferenceTexts as texts } from './preference-texts';
import { toggled } from './TransitOption';

interface BusTypeButtonsProps {
  selectedBusRoutes: BusType[];
  onBusRoutePress(chosen: BusType[]): void;
}

/** The kinds of bus that the rider would take. At least one stays chosen. */
export function BusTypeButtons({ selectedBusRoutes: chosen, onBusRoutePress }: BusTypeButtonsProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View style={theme.style('flex-row flex-wrap gap-2 px-3 pb-3')}>
      {BUS_TYPES.map(({ name, value }, index) => {
        // The press handler also needs this, to drop a press on the only chosen kind. With ['ac']
        // chosen, pressing ac calls nothing, while pressing deluxe reports ['ac', 'deluxe'], the
        // new kind last.
        const isChosen = chosen.includes(value);
        return (
          <Pressable
            key={value}
            testID={`bus-type-${index}`}
            eventName="bus-type"
            eventProps={{ index }}
            accessibilityRole="checkbox"
            aria-checked={isChosen}
            accessibilityLabel={t(texts.BusTypeButton, [name])}
            hitSlop={4}
            onPress={() => (chosen.length > 1 || !isChosen) && onBusRoutePress(toggled(chosen, value))}
            style={theme.style(
              'grow min-h-9 items-center justify-center px-3 rounded-full border',
              isChosen ? 'border-primary bg-accentSoft' : 'border-line',
            )}
          >
            <Text textWithoutTranslation={name} type="body-5" tone={isChosen ? 'text' : 'muted'} />
          </Pressable>
        );
      })}
    </View>
  );
}
