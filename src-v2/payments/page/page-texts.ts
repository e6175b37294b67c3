/*
 * Holds the payment page's English texts, which its components refer to by key.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * {0} is filled from the `args` of the component that shows the text: the price in "Pay", the
 * app's name in the privacy line.
 */
export const pageTexts = defineTexts({
  PaymentPageTitle: 'Payment',
  PaymentPageSecure: 'Secure',
  PaymentPageAmount: 'Amount to pay',
  PaymentPagePay: 'Pay {0}',
  PaymentPageOrderNumber: 'Order number',
  PaymentPageNextStep: 'You choose how to pay on the next page.',
  PaymentPagePrivacy: '{0} never sees your card number or PIN.',
  PaymentPageWaiting: 'Finish the payment on the page that has opened. Please don’t pay a second time.',
  PaymentPageOffline: 'We can’t reach the payment service. Check your internet and try again.',
  PaymentPageBlocked: 'The payment page didn’t open. Allow pop-ups for this app and try again.',
  PaymentPageNoLink: 'This order can’t be paid here.',
  PaymentPageLeave: 'Go back',
});
