import { defineTexts } from '@/i18n/define-texts';

export const duesTexts = defineTexts({
  ClearDuesPayOutstandingPayment: 'Pay Outstanding Payment of {0}',
  ClearDuesPreviousTripNotPaid: 'Your previous ride wasn’t paid. Clear the amount to book your next ride.',
  ClearFees: 'Clear fees ({0})',
  SelectPaymentMethod: 'Select payment method',
  ClearDuesPaymentInProcess: 'Your payment is in process...',
  ClearDuesWaitingForPaymentConfirmation: 'Waiting for payment confirmation',
  ClearDuesPendingPaymentBanner: 'You have a {0} pending payment from your last ride!',
  PaymentFailedPleaseTryAgain: 'Payment failed. Please try again.',
  ThankYouForThePayment: 'Thank you for the payment',
  ClearDuesUnconfirmed: 'We can’t tell yet whether your payment went through. You won’t be charged twice.',
});
