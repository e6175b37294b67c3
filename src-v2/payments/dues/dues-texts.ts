/*
 * Gives the wording for paying dues, looked up by key, with {0} standing for the amount. The texts
 * keep apart what is known: ClearDuesNotSent fits only where no earlier charge may still be open,
 * as it says that nothing was taken, while ClearDuesUnconfirmed leaves the outcome open and
 * promises only that there is no second charge.
 */
import { defineTexts } from '@/i18n/define-texts';

export const duesTexts = defineTexts({
  NotPaidYet: 'Not paid yet',
  ClearDuesPayOutstandingPayment: 'Pay Outstanding Payment of {0}',
  ClearDuesPreviousTripNotPaid: 'Your previous ride wasn’t paid. Clear the amount to book your next ride.',
  ClearFees: 'Clear fees ({0})',
  SelectPaymentMethod: 'Select payment method',
  ClearDuesPaymentInProcess: 'Your payment is in process...',
  ClearDuesWaitingForPaymentConfirmation: 'Waiting for payment confirmation',
  ClearDuesPendingPaymentBanner: 'You have a {0} pending payment from your last ride!',
  PaymentFailedPleaseTryAgain: 'Payment failed. Please try again.',
  ThankYouForThePayment: 'Thank you for the payment',
  ClearDuesNotSent: 'Nothing was charged. Press again to pay.',
  PayDuesAgain: 'Pay again?',
  PayDuesAgainDescription:
    'Your bank hasn’t confirmed your payment of {0}. Look at your account first. If the money was taken, don’t pay again.',
  PayDuesLater: 'Not now',
  PayDuesNow: 'Pay again',
  ClearDuesUnconfirmed: 'We can’t tell yet whether your payment went through. You won’t be charged twice.',
});
