import dayjs from 'dayjs';
import timezone from 'dayjs/plugin/timezone';
import { use, useEffect, useRef } from 'react';
import { View } from 'react-native';
import DateTimePicker from 'react-native-ui-datepicker';
import { CurrentLanguage } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import { typography } from '../styling/typography';
import { useTheme } from '../theme/theme';
import { calendarWords } from './calendar-words';

// The date picker converts its days into a zone even where none is named, and in many engines midnight comes
// out of that as 24:00: the rider would get the day after the one they pressed.
dayjs.extend(timezone);
dayjs.extend((_, { prototype }) => {
  const convert = prototype.tz;
  prototype.tz = function tz(zone, keepsLocalTime) {
    return zone ? convert.call(this, zone, keepsLocalTime) : this;
  };
});

const CHEVRON_LEFT = ['M15 6l-6 6 6 6'];

interface CalendarProps {
  /** The chosen day. Days are midnights in the device's time zone. */
  day?: Date;
  onPick(day: Date): void;
  minDate?: Date;
  maxDate?: Date;
  /** Greys a day out. */
  isClosed?(day: Date): boolean;
  testID?: string;
}

const midnightOf = (date: dayjs.ConfigType) => dayjs(date).startOf('day').toDate();

/** A month from which the rider picks a day. */
export function Calendar({ day, onPick, minDate, maxDate, isClosed, testID = 'calendar' }: CalendarProps) {
  const theme = useTheme();
  const language = use(CurrentLanguage);
  // The date picker keeps calling the `onChange` of its first render, so `onPick` is read from a ref.
  const latestOnPick = useRef(onPick);
  useEffect(() => {
    latestOnPick.current = onPick;
  });
  const label = { ...typography['body-1'], color: theme.text };
  const round = { borderRadius: 12 };
  return (
    <View testID={testID}>
      <DateTimePicker
        mode="single"
        locale={calendarWords(language)}
        date={day}
        minDate={minDate && midnightOf(minDate)}
        maxDate={maxDate}
        disabledDates={isClosed && (date => isClosed(midnightOf(date)))}
        onChange={({ date }) => date && latestOnPick.current(midnightOf(date))}
        firstDayOfWeek={1}
        containerHeight={264}
        disableMonthPicker
        disableYearPicker
        components={{
          IconPrev: <LineIcon name={CHEVRON_LEFT} size={20} />,
          IconNext: <LineIcon name="chevron-right" size={20} isFixed />,
        }}
        styles={{
          month_selector_label: { ...typography['subhead-1'], color: theme.text },
          year_selector_label: { ...typography['subhead-1'], color: theme.text },
          button_prev: { padding: 6 },
          button_next: { padding: 6 },
          weekday_label: { ...typography['body-7'], color: theme.muted },
          day: round,
          day_label: label,
          today: { ...round, borderWidth: 1, borderColor: theme.line },
          selected: { ...round, backgroundColor: theme.primary, borderColor: theme.primary },
          selected_label: { color: theme.onPrimary },
          disabled: { opacity: 0.35 },
        }}
      />
    </View>
  );
}
