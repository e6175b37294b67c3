/*
 * The title and the hint on the live journey's card.
 */
import { defineTexts } from '@/i18n/define-texts';

export const liveJourneyTexts = defineTexts({
  JourneyInProgress: 'Journey in progress',
  TapToTrackYourJourney: 'Tap to track your journey',
});
