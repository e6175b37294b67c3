/*
 * Holds the texts of the pickup time controls and turns instants into labels for them.
 */
import { timeInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import { defineTexts } from '@/i18n/define-texts';
import { formatDateTime, formatWeekday } from '@/i18n/formats/dates';
import { getTranslationString } from '@/i18n/translate';

export const timeTexts = defineTexts({
  RideNow: 'Now',
  PickupTime: 'Pickup time',
  ChoosePickupTime: 'When do you want to be picked up?',
  RideTimeShouldBeAtLeastMinFromNow: 'Pick a time at least {0} minutes from now',
  RideNowInstead: 'Ride now instead',
  Today: 'Today',
  Tomorrow: 'Tomorrow',
  DayChangedTo: 'Day changed to {0}',
  Day: 'Day',
  HourOfDay: 'Hour',
  MinuteOfHour: 'Minute',
  MorningOrAfternoon: 'AM or PM',
  SchedulePickup: 'Pickup time: {0}. Change',
  OpensPickupDateAndTimePicker: 'Opens the choice of date and time',
});

/** "05 Mar, 02:30 PM" */
export const dayAndTime = (time: Date | string) => formatDateTime(time, 'DD MMM, hh:mm A');

const DAY_MS = 86_400_000;
/**
 * The index is the number of days ahead. Any other number, also a negative one, finds nothing and
 * gets the weekday.
 */
const CLOSE_DAYS = [timeTexts.Today, timeTexts.Tomorrow];

/** "Today", "Tomorrow", "Mon, 5 Jan" */
export function dayLabel(day: Date): string {
  // Compares the beginnings of both days on the city's clock. Rounding is needed because a day on
  // which clocks change has 23 or 25 hours: 23 / 24 is about 0.96, which still has to count as 1.
  const daysAhead = Math.round((timeInCity(day.getTime()) - timeInCity(serverNow())) / DAY_MS);
  const close = CLOSE_DAYS[daysAhead];
  return close ? getTranslationString(close) : formatWeekday(day);
}
