/*
 * Defines the wording used by the components of this design.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Placeholders are filled from `args` by position: `[title, agencyName]` puts the title before
 * "by".
 */
export const ferroxTexts = defineTexts({
  RideOptionByAgency: '{0} by {1}',
  LowerFares: 'Lower fares',
  TermsandConditions: 'Terms and conditions',
  PaidWith: 'Paid with {0}',
  PayVia: 'Pay via',
  PaymentOptions: 'Payment options',
  PayingViaCash: 'Paying in cash',
  AddPaymentCard: 'Add a card',
  AvailableOffers: 'Available offers',
  OfferIsApplied: 'Applied: {0}',
  Apply: 'Apply',
  BookShort: 'Book',
  SlideToConfirm: 'Slide to book',
});
