/*
 * Holds the English texts for entering, applying, changing and removing a coupon. In the two offer
 * sentences {0} is the amount and {1} the code, so both take their arguments in the same order.
 */
import { defineTexts } from '@/i18n/define-texts';

export const couponTexts = defineTexts({
  EnterYourCouponCode: 'Enter your coupon code',
  CouponCodeInput: 'Coupon code input',
  InvalidCouponCode: 'Invalid coupon code',
  ViewMore: 'View more',
  ViewMoreOffers: 'View more offers',
  Apply: 'Apply',
  ApplyCouponOf: 'Apply coupon {0}',
  OfferCouponApplied: 'Coupon applied',
  OfferCashbackWithCode: 'Get {0} cashback with {1}',
  OfferDiscountWithCode: 'Save {0} with {1}',
  Applied: 'Applied',
  CouponIsApplied: 'Coupon {0} applied',
  YouPay: 'You pay {0}',
  CashbackOf: '{0} cashback',
  Change: 'Change',
  RemoveOffer: 'Remove offer',
});
