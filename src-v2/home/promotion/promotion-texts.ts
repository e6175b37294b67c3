/*
 * Names the promotion sheet's translatable texts; {0} takes the coupon code.
 */
import { defineTexts } from '@/i18n/define-texts';

export const promotionTexts = defineTexts({
  CopyTheCode: 'Copy the code {0}',
  AllTerms: 'All terms and conditions',
  CloseThePromotion: 'Got it',
});
