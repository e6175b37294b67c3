/*
 * Offers the hours as a list that unfolds under a button. The chosen value belongs to the parent,
 * and only whether the list is open is kept here. A press on an option hands its hours to
 * `onChange` and folds the list, after which the button shows whatever `value` the parent passes
 * back.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { Dot, UnFilled } from '@/design/selection/RadioIcons';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { rentalTexts as texts } from './rental-texts';

interface HoursDropdownProps {
  /**
   * Both ends are included in the list.
   */
  min: number;
  max: number;
  value: number;
  onChange(hours: number): void;
}

/**
 * Only exactly 1 takes the singular. `CustomiseRental` uses this too, so the dial and the list
 * word their hours alike.
 */
export const hourWord = (hours: number) => (hours === 1 ? texts.RentalHour : texts.RentalHours);

/** The hours as a list, for whoever doesn't turn the dial. */
export function HoursDropdown({ min, max, value, onChange }: HoursDropdownProps) {
  // The defaults step in only where the theme leaves a colour undefined.
  const {
    APP_THEME_COLOR = '#000000',
    APP_THEME_COLOR_SECONDARY = '#F0F0F0',
    slider_secondary = '#E0E0E0',
  } = useThemeColors();
  const t = useTranslate();
  const [isOpen, setIsOpen] = useState(false);
  // The long wording, used on the button and in the labels for screen readers; the options
  // themselves show a shorter one.
  const hoursText = (hours: number) => `${hours} ${t(hourWord(hours))}`;
  // From 2 to 5 the length is 5 - 2 + 1 = 4, giving 2, 3, 4 and 5. A `max` below `min` gives an
  // empty list.
  const options = Array.from({ length: Math.max(0, max - min + 1) }, (_, i) => min + i);
  const toggle = () => {
    // `isOpen` is still the state before the press here, so a closed list announces that it is
    // expanded.
    screenReader.announce(t(isOpen ? 'Collapsed' : 'Expanded'));
    setIsOpen(!isOpen);
  };
  // Choosing the hours that are already selected still calls `onChange`, and folds the list as
  // well. Unlike `toggle`, this makes no announcement.
  const choose = (hours: number) => {
    onChange(hours);
    setIsOpen(false);
  };
  return (
    <View style={tailwind.style('gap-2')}>
      <Pressable
        testID="hours_dropdown_trigger"
        eventName="hours_dropdown_trigger"
        accessibilityRole="button"
        accessibilityLabel={t(texts.RentalDurationIs, [hoursText(value)])}
        aria-expanded={isOpen}
        onPress={toggle}
        style={[
          tailwind.style('flex-row items-center justify-between min-h-12 px-4 rounded-xl border'),
          { borderColor: APP_THEME_COLOR },
        ]}
      >
        <Text textWithoutTranslation={hoursText(value)} type="subhead-3" />
        <Text textWithoutTranslation={isOpen ? '▲' : '▼'} type="body-5" />
      </Pressable>
      {isOpen && (
        <ScrollView
          role="list"
          nestedScrollEnabled
          showsVerticalScrollIndicator={false}
          style={[tailwind.style('rounded-xl border'), { maxHeight: 240, borderColor: slider_secondary }]}
        >
          {options.map(hours => {
            // Compared with the parent's value, so no option is marked when `value` lies outside
            // the range.
            const isSelected = hours === value;
            return (
              <Pressable
                key={hours}
                testID={`hours_option_${hours}`}
                eventName="hours_option"
                eventProps={{ hour: hours }}
                accessibilityRole="radio"
                accessibilityLabel={hoursText(hours)}
                aria-checked={isSelected}
                onPress={() => choose(hours)}
                style={[
                  tailwind.style('flex-row items-center gap-3 min-h-12 px-4'),
                  isSelected && { backgroundColor: APP_THEME_COLOR_SECONDARY },
                ]}
              >
                {isSelected ? <Dot /> : <UnFilled />}
                <Text
                  textWithoutTranslation={`${hours} ${t(hours === 1 ? texts.RentalHr : texts.RentalHrs)}`}
                  type="subhead-4"
                  tone={isSelected ? 'accentText' : 'text'}
                />
              </Pressable>
            );
          })}
        </ScrollView>
      )}
    </View>
  );
}
