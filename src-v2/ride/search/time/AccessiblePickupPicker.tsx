/*
 * Shows one picked time as four groups of radio buttons: day, hour, half of the day and minute.
 * The picker keeps no state: each press merges one part into the current choice, passes it through
 * `fitted` and hands the result to `onChange`, and the parent sends it back as `choice`. Which
 * options exist or are disabled is worked out again from the window on each render. Days and
 * minutes that can't be chosen are left out, while hours and halves stay in place, disabled.
 */
import { ScrollView, View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import type { TextType } from '@/design/styling/typography';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { halfOfDay } from '@/i18n/formats/dates';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { daysIn, fitted, hourOfDay, hoursIn, minutesIn, twelveHours } from './clock-choice';
import type { PickerBodyProps } from './picker-props';
import { dayLabel, timeTexts } from './time-texts';

// The same in every edition, for the contrast that this picker is there for.
const chosenLook = { borderColor: '#1F67CB', backgroundColor: '#EBF2FF' };
const plainLook = { borderColor: '#F1F2F2', backgroundColor: '#FAFAFA' };

interface OptionProps {
  text: string;
  /**
   * What a screen reader says for the option; without it, the visible text.
   */
  label?: string;
  isSelected: boolean;
  isDisabled?: boolean;
  /**
   * Applies only while the option isn't selected, since a selected one has its own type.
   */
  plainType?: TextType;
  testID: string;
  eventName: string;
  eventProps: Record<string, unknown>;
  onPress(): void;
}

/**
 * What isn't taken out by name here, such as `testID`, the event's name and props and `onPress`,
 * goes on to the Pressable as it is. `disabled` stops the press and `aria-disabled` tells of it.
 */
const Option = ({
  text,
  label = text,
  isSelected,
  isDisabled,
  plainType = 'body-7',
  ...press
}: OptionProps) => (
  <Pressable
    {...press}
    accessibilityRole="radio"
    accessibilityLabel={label}
    aria-checked={isSelected}
    aria-disabled={isDisabled}
    disabled={isDisabled}
    style={[
      tailwind.style('min-w-12 h-12 px-3 items-center justify-center rounded-xl border'),
      isSelected ? chosenLook : plainLook,
      isDisabled && { opacity: 0.3 },
    ]}
  >
    <Text
      textWithoutTranslation={text}
      type={isSelected ? 'subhead-700' : plainType}
      style={{ color: isSelected ? '#1F67CB' : '#3B3B3B' }}
    />
  </Pressable>
);

/**
 * The title serves twice: as the name of the radio group and as a header that can be seen above
 * it. Options wrap onto more rows when one is full.
 */
function Group({ titleKey, children }: { titleKey: AnyTextKey; children: React.ReactNode }) {
  const t = useTranslate();
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={t(titleKey)} style={tailwind.style('gap-2')}>
      <Text textKey={titleKey} type="body-1" accessibilityRole="header" />
      <View style={tailwind.style('flex-row flex-wrap gap-2')}>{children}</View>
    </View>
  );
}

/** The pickup time as lists of options that a screen reader can announce, in place of the wheels. */
export function AccessiblePickupPicker({ window, choice, onChange }: PickerBodyProps) {
  const t = useTranslate();
  const { day, amPm, hour: chosenHour, minute: chosenMinute } = choice;
  // Hours from 0 to 23 on the chosen day, which decide both the hour and the half. If the window
  // begins at 14:37 that day, 12 and 1 PM are disabled, as 12 and 13 are missing here, and so is
  // AM, as no hour is below 12.
  const hours = hoursIn(window, day);
  // Depends on the chosen hour too, and includes the chosen minute if it is within bounds: 52
  // stands between 50 and 55.
  const minutes = minutesIn(window, choice);
  // One part can make the others impossible, so they are moved along. With 9:10 AM chosen, going
  // to a day that begins at 14:37 gives 2:37 PM.
  const change = (part: Partial<typeof choice>) => onChange(fitted(window, { ...choice, ...part }));
  // `fitted` never changes the day, so the day announced is the one that ends up in the choice,
  // even if hour and minute were moved.
  const changeDay = (date: Date) => {
    change({ day: date });
    screenReader.announce(t(timeTexts.DayChangedTo, [dayLabel(date)]));
  };
  return (
    <ScrollView style={{ maxHeight: 420 }} contentContainerStyle={tailwind.style('gap-4 pb-2')}>
      <Group titleKey={timeTexts.Day}>
        {daysIn(window).map((date, index) => (
          <Option
            key={date.getTime()}
            text={dayLabel(date)}
            plainType="subhead-800"
            isSelected={date.getTime() === day.getTime()}
            testID={`accessible-day-option-${index}`}
            eventName="accessible-day-option"
            eventProps={{ index }}
            onPress={() => changeDay(date)}
          />
        ))}
      </Group>
      <Group titleKey={timeTexts.HourOfDay}>
        {twelveHours.map(hour => (
          <Option
            key={hour}
            text={String(hour)}
            label={`${hour} `}
            isSelected={hour === chosenHour}
            isDisabled={!hours.includes(hourOfDay({ hour, amPm }))}
            testID={`accessible-hour-${hour}`}
            eventName="accessible-hour"
            eventProps={{ hour }}
            onPress={() => change({ hour })}
          />
        ))}
      </Group>
      <Group titleKey={timeTexts.MorningOrAfternoon}>
        {(['AM', 'PM'] as const).map(half => (
          <Option
            key={half}
            text={halfOfDay(half)}
            isSelected={half === amPm}
            isDisabled={!hours.some(hour => hour < 12 === (half === 'AM'))}
            testID={`accessible-ampm-${half}`}
            eventName="accessible-ampm"
            eventProps={{ amPm: half }}
            onPress={() => change({ amPm: half })}
          />
        ))}
      </Group>
      <Group titleKey={timeTexts.MinuteOfHour}>
        {minutes.map(minute => (
          <Option
            key={minute}
            text={String(minute).padStart(2, '0')}
            isSelected={minute === chosenMinute}
            testID={`accessible-minute-${minute}`}
            eventName="accessible-minute"
            eventProps={{ minute }}
            onPress={() => change({ minute })}
          />
        ))}
      </Group>
    </ScrollView>
  );
}
