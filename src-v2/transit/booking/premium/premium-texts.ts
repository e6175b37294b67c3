/*
 * Defines the English wording around premium buses, from stops and times to the terms of tickets
 * and passes, with numbered places for values.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * The number in braces picks the value, not its place in the sentence. ScheduledOnDayAt names the
 * day as {2} before {1}, so the time stays second, as in the text for tomorrow. One and many have
 * separate keys, such as DurationHour and DurationHours.
 */
export const premiumTexts = defineTexts({
  PremiumBus: 'Premium bus',
  PremiumBusSubtitle: 'A seat of your own, booked ahead',
  SelectPremiumBus: 'Select premium bus {0}',
  YourBoardingStop: 'your boarding stop',
  BusIsExpectedAround: 'Bus is expected to arrive around {0}.',
  ScheduledAtStop: 'Scheduled at {0}.',
  ScheduledTodayAt: 'Scheduled at {0} at {1}.',
  ScheduledTomorrowAt: 'Scheduled at {0} tomorrow at {1}.',
  ScheduledOnDayAt: 'Scheduled at {0} on {2} at {1}.',
  Today: 'Today',
  Tomorrow: 'Tomorrow',
  DurationHour: '{0} hr',
  DurationHours: '{0} hrs',
  DurationMin: '{0} min',
  DurationMins: '{0} mins',
  FewMins: 'few mins',
  PremiumWhichWay: 'Which way are you going?',
  BusTermsTitle: 'Terms and conditions',
  BusTermsOneTrip: 'Your ticket is valid only for the trip and seat you booked.',
  BusTermsBeOnTime: 'Be at your stop five minutes early. The bus can’t wait.',
  BusTermsShowInApp: 'Show it in the app when the crew asks. A screenshot is not valid.',
  BusTermsPersonal: 'Your pass is personal, and works on one phone at a time.',
  BusTermsNonAcBuses: 'It is valid in the city’s buses without air conditioning, on the days it shows.',
  BusTermsAllBuses:
    'It is valid in the city’s buses with and without air conditioning, on the days it shows.',
});
