/*
 * The words of the tutorial's tooltip, which the component shows by key.
 */
import { defineTexts } from '@/i18n/define-texts';

export const tutorialTexts = defineTexts({
  TutorialBusesTitle: 'Buses at your stop, live',
  TutorialBusesText: 'See which bus comes next and when. Tap one to follow it on the map.',
  TutorialGotIt: 'Got it',
});
