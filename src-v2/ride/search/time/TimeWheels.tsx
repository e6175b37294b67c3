/*
 * Draws the pickup time as wheels side by side over one shared band that marks the selected row.
 * The options of each wheel follow from the window and the current choice, so turning one can
 * change what the others hold. A turn goes through `change` to the parent, which sends the fitted
 * choice back as props.
 */
import { View } from 'react-native';
import { twoDigits } from '@/app/time/date-texts';
import { leftToRight } from '@/design/layout/left-to-right';
import { useTheme } from '@/design/theme/theme';
import { Wheel } from '@/design/wheel/Wheel';
import { WHEEL_ITEM_HEIGHT } from '@/design/wheel/wheel-props';
import { halfOfDay, hasHalfDays } from '@/i18n/formats/dates';
import { useTranslate } from '@/i18n/translate';
import { daysIn, fitted, halfDayOf, hourOfDay, hoursIn, minutesIn, twelveHours } from './clock-choice';
import type { PickerBodyProps } from './picker-props';
import { dayLabel, timeTexts } from './time-texts';

/**
 * Day, hour, minute and, unless the clock has 24 hours, half of the day. Each wheel
 * holds only what can be chosen.
 */
export function TimeWheels({ window, choice, onChange }: PickerBodyProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { day, amPm } = choice;
  // Without halves the hour wheel runs on 0 to 23, while the choice still holds 1 to 12 and a
  // half. `hourOfDay` and `halfDayOf` convert between them: 18 on the wheel is stored as 6 PM.
  const isInHalves = hasHalfDays();
  const hours = hoursIn(window, day);
  // A half is left out when the day has no hour in it: if the window begins at 14:37 that day,
  // only PM remains.
  const halves = (['AM', 'PM'] as const).filter(half => hours.some(hour => hour < 12 === (half === 'AM')));
  // With 3:10 PM chosen on that day, turning the hour to 2 gives 2:37 PM, since 2:10 would be too
  // early.
  const change = (part: Partial<typeof choice>) => onChange(fitted(window, { ...choice, ...part }));
  // The band comes first so that the wheels are drawn over it. Its top is at half the height, and
  // the negative margin of half a row centres it.
  return (
    <View style={theme.style('flex-row items-center')}>
      <View
        style={[
          theme.style('absolute left-0 right-0 rounded-xl bg-fill'),
          { height: WHEEL_ITEM_HEIGHT, top: '50%', marginTop: -WHEEL_ITEM_HEIGHT / 2 },
        ]}
      />
      <Wheel
        testID="pickup-day"
        label={t(timeTexts.Day)}
        flex={3}
        options={daysIn(window).map(date => ({ value: date.getTime(), label: dayLabel(date) }))}
        value={day.getTime()}
        onChange={time => change({ day: new Date(time) })}
      />
      <View style={[theme.style('flex-row'), { flex: 2 }, leftToRight]}>
        <Wheel
          testID="pickup-hour"
          label={t(timeTexts.HourOfDay)}
          options={
            isInHalves
              ? twelveHours
                  .filter(hour => hours.includes(hourOfDay({ hour, amPm })))
                  .map(hour => ({ value: hour, label: String(hour) }))
              : hours.map(hour => ({ value: hour, label: twoDigits(hour) }))
          }
          value={isInHalves ? choice.hour : hourOfDay(choice)}
          onChange={hour => change(isInHalves ? { hour } : halfDayOf(hour))}
        />
        <Wheel
          testID="pickup-minute"
          label={t(timeTexts.MinuteOfHour)}
          options={minutesIn(window, choice).map(minute => ({
            value: minute,
            label: twoDigits(minute),
          }))}
          value={choice.minute}
          onChange={minute => change({ minute })}
        />
      </View>
      {isInHalves && (
        <Wheel
          testID="pickup-half"
          label={t(timeTexts.MorningOrAfternoon)}
          options={halves.map(half => ({ value: half, label: halfOfDay(half) }))}
          value={amPm}
          onChange={half => change({ amPm: half })}
        />
      )}
    </View>
  );
}
