/*
 * Holds the English texts of the feedback screens, under the keys by which the components ask for
 * them.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * {0} takes the first of the args: for a mode of "Bus 2", TransitModeRide becomes "Bus 2 ride".
 */
export const feedbackTexts = defineTexts({
  HowWasYourJourney: 'How was your journey?',
  YourRatingOfJourney: 'Your rating',
  RateYourTravelModes: 'Rate your travel modes',
  TransitModeRide: '{0} ride',
  RateExperienceForRide: 'Rate your experience for {0} ride',
  ThumbsUpForRide: 'Thumbs up button for {0} ride',
  ThumbsDownForRide: 'Thumbs down button for {0} ride',
  ThisRideWord: 'this',
  JourneyCommentPlaceholder: 'Anything to add? (optional)',
  SubmitJourneyFeedback: 'Submit feedback',
  SkiptoHome: 'Skip to home',
  JourneyFeedbackNotSent: 'Your rating wasn’t sent. Please try again.',
  Rateyourrideexperience: 'Rate your ride experience',
  Thanksforyourfeedback: 'Thanks for your feedback!',
});
