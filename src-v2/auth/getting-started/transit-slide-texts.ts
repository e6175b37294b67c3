/*
 * Defines English titles and descriptions for three public transport slides; each description's
 * key is its title's key with `Description` added, and the `\n` breaks the first title into two
 * lines.
 */
import { defineTexts } from '@/i18n/define-texts';

export const transitSlideTexts = defineTexts({
  TransitSlideCity: 'Navigating City is\nEasy Now!',
  TransitSlideCityDescription:
    'Experience fastest, connected ways to travel with all your options in one place.',
  TransitSlideTimes: 'Real-time Bus, Train, Metro schedules for booking!',
  TransitSlideTimesDescription: 'Never miss a connection with live updates keeping your journey on track.',
  TransitSlideAnywhere: 'Your place to anywhere! Travel with public transport seamlessly',
  TransitSlideAnywhereDescription:
    'With a single QR for all the travel modes, skip the queues at all stations.',
});
