/*
 * Draws a row for one mode, with its texts and a switch, and the finer choices beneath while the
 * mode is on. What a row says comes from a table whose keys also define which modes are allowed.
 * The row keeps no state: a press calls onToggle, and the caller answers with a new isEnabled. The
 * list helper at the end works out such a change for callers that hold their choices in an array.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { Switch } from '@/design/selection/Switch';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { ModeTile } from '../modes/ModeIcon';
import { preferenceTexts as texts } from './preference-texts';

/**
 * Taxi spells out an undefined type so that the field can be read from any row. Its row is drawn
 * without a tile.
 */
const rows = {
  Bus: { type: 'bus', titleKey: texts.BusTransit, subtitleKey: texts.Frequentlyavailable },
  Metro: { type: 'metro', titleKey: texts.MetroTransit, subtitleKey: texts.LessFrequentlyavailable },
  Subway: { type: 'train', titleKey: texts.LocalTrain, subtitleKey: texts.LessFrequentlyavailable },
  Taxi: { type: undefined, titleKey: texts.LastMileConnection, subtitleKey: texts.Frequentlyavailable },
} as const;

/**
 * Taken from the table, so a new row there is at once a permitted mode.
 */
export type SwitchableMode = keyof typeof rows;

interface TransitOptionProps {
  mode: SwitchableMode;
  isEnabled: boolean;
  /**
   * Called for a press anywhere on the head of the row, as the Switch is given only the state to
   * show. The subOptions lie outside that pressable, so pressing them doesn't switch the mode.
   */
  onToggle(): void;
  /** Finer choices, shown while the mode is on. */
  subOptions?: ReactNode;
}

/** A way of travelling with its switch. */
export function TransitOption({ mode, isEnabled, onToggle, subOptions }: TransitOptionProps) {
  const theme = useTheme();
  const { type, titleKey, subtitleKey } = rows[mode];
  return (
    <View style={theme.style('rounded-[20px] bg-surface')}>
      <Pressable
        testID={`transit-option-${mode}`}
        eventName={`transit-option-${mode}`}
        accessibilityRole="switch"
        aria-checked={isEnabled}
        onPress={onToggle}
        style={theme.style('flex-row items-center gap-3 p-3')}
      >
        {type && <ModeTile type={type} />}
        <View style={theme.style('flex-1')}>
          <Text textKey={titleKey} type="callout-1" />
          <Text textKey={subtitleKey} type="body-4" tone="muted" />
        </View>
        <Switch isOn={isEnabled} />
      </Pressable>
      {isEnabled && subOptions}
    </View>
  );
}

/** A list with an item taken out, or put in where it was missing. */
export const toggled = <Item,>(list: readonly Item[], item: Item) =>
  list.includes(item) ? list.filter(each => each !== item) : [...list, item];
