/*
 * Holds the sentences that riders read about a deposit, from the request to pay it to the news
 * that their ride was cancelled for want of it. Callers pass a key such as
 * depositTexts.DepositLeftUnpaid.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * The 2 hours in DepositCancellation are written out, so they have to change together with
 * FREE_CANCELLATION_HOURS.
 */
export const depositTexts = defineTexts({
  PayDeposit: 'Pay {0}',
  PayFromBalance: 'Pay from your balance',
  DepositTitle: 'Pay a refundable deposit',
  DepositExplanation: 'You get it back after the ride.',
  DepositCancellation: 'Free cancellation until 2 hours before pickup.',
  DepositBalance: '{0} of it comes from your balance.',
  DepositProcessing: 'Your bank is confirming the payment',
  DepositProcessingDescription: 'This can take a minute. Don’t pay again.',
  DepositStillOpen: 'Your bank hasn’t confirmed the deposit yet. Your ride wasn’t cancelled.',
  DepositUnknown: 'We can’t check your deposit right now. If it isn’t paid, this ride will be cancelled.',
  DepositLeftUnpaid: 'The deposit wasn’t paid, so that ride was cancelled.',
  DepositNotPaid: 'The deposit wasn’t paid. You can try again.',
  SeeDeposit: 'Pay deposit',
  DepositLater: 'Pay the deposit later?',
  DepositLaterDescription: 'Your ride takes place only once its deposit is paid. You’ll find it on home.',
  PayLater: 'Pay later',
  DepositNotOpened: 'The payment didn’t open. Please try again.',
});
