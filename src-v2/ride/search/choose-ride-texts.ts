/*
 * Holds the English wording for choosing a ride, passed by key to `Text` or `t`.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * The two ambulance texts are inserted into another text as its argument, so they stay full
 * sentences.
 */
export const chooseRideTexts = defineTexts({
  OpensRateCard: 'Opens the rate card',
  DrivenByWomen: 'Driven by women',
  LearnMore: 'Learn more',
  ByTheHour: 'By the hour',
  WithTip: 'Includes a tip of {0}',
  OneAmbulanceSelected: '1 selected.',
  NoAmbulanceSelected: 'None selected.',
  PickupTimePassed: 'That pickup time has passed',
  RideNowOrLater: 'Try again for a ride now, or choose a later time.',
});
