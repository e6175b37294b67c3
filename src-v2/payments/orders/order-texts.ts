/*
 * Wording shown to riders about their orders; payOrder fills {0} with the formatted amount.
 */
import { defineTexts } from '@/i18n/define-texts';

export const orderTexts = defineTexts({
  EarlierPaymentFirst: 'This payment was still open. Pay or close it, and the new one follows.',
  PriceHasChanged: 'The price has changed. You pay {0} now.',
});
