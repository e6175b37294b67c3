/*
 * Holds the texts for the offer screens and cards, looked up by key.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * The {0} slots are filled by position from the array given to t: CopyCodeOf receives the code and
 * OfferTermsOf the title, both as accessibility labels in OfferCard.
 */
export const offerTexts = defineTexts({
  AvailableOffers: 'Available offers',
  NoOffersAvailable: 'No offers right now',
  NoOffersAvailableHint: 'New offers will appear here.',
  CouponTermsAndConditions: 'Coupon terms',
  OfferCode: 'Code',
  CopyCodeOf: 'Code {0}',
  OfferTermsOf: 'Terms of {0}',
  CouponTermDeclared:
    'We reserve the right to declare any coupon invalid at any point in time at our own discretion.',
  CouponTermNewCustomers: 'The customer should not be pre-existing who has already taken rides on the app.',
  CouponTermValidRide:
    'A valid ride needs to be completed after which customer will receive cashback amount. Customer will not receive cashback for invalid rides.',
});
