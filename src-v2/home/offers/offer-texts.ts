/*
 * Holds the offer banner's texts; {0} is filled with the offer's code.
 */
import { defineTexts } from '@/i18n/define-texts';

export const homeOfferTexts = defineTexts({
  YourOffers: 'Your offers',
  AboutYourOffers: 'About your offers',
  OfferCodeLine: 'Code: {0}',
});
