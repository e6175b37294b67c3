/*
 * Defines the English texts for a payment's progress and result, and exports the keys under which
 * other code translates them. `fulfilments.ts` picks a title and a detail for each status from
 * here, and `product.ts` builds the product's name and the line with the amount. The tests look
 * for toasts by these key names, so renaming a key affects them too.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * `{0}` is mostly what was bought, put within a sentence and therefore in lower case, such as
 * "ticket". The two amount texts carry a ₹ of their own, which `amountLine` drops when the amount
 * brings a sign: "₹50" gives "Ticket amount: ₹₹50" and then "Ticket amount: ₹50".
 */
export const resultTexts = defineTexts({
  ProductTicket: 'Ticket',
  ProductTicketFromTo: 'ticket from {0} to {1}',
  ProductBusPass: 'Bus Pass',
  PaymentDetails: 'Payment details',
  TicketAmountColonRupee: 'Ticket amount: ₹{0}',
  BusPassAmountColonRupee: 'Bus pass amount: ₹{0}',
  PaymentProcessing: 'Payment processing',
  ThepaymentforTicketsisgettingprocessed: 'The payment for your {0} is being processed. Please wait.',
  PaymentStatusOutOfReach:
    'We can’t check your payment right now. We’ll keep trying, so please don’t pay again.',
  PaymentTakesLong:
    'Your bank is taking longer than usual. You can leave: what you bought appears once the bank confirms.',
  TransactionNoteWarning: 'Please don’t pay again or close the app until the payment is complete.',
  AreYouSureYouWantToCancelPayment: 'Are you sure you want to cancel the payment?',
  PaymentRequestWillGetCancelled:
    'We’ll stop waiting for it. If your bank has taken the money, you’ll still get what you paid for, or a refund.',
  YesCancel: 'Yes, cancel',
  KeepWaitingForPayment: 'No',
  TicketBookingFailed: 'Booking failed',
  SorryYourBookingIsFailed:
    'Sorry, your booking didn’t go through. Any money that was taken goes back to your account.',
  PaymentStatusSpoken: 'Payment status: {0}. {1}',
  FulfillmentSucceeded: 'Payment successful',
  LeftPaymentSucceeded: 'Your payment went through, and your {0} is ready.',
  LeftPaymentFailed: 'Your {0} wasn’t bought. Any money that was taken goes back to your account.',
  LeftTicketExpired: 'Your payment went through, but your {0} has expired by now.',
  ProductIsNotPaid:
    'No payment has come in yet. If you have paid, your {0} will follow. Otherwise, you can try again.',
  ShowWhatWasBought: 'Show',
  FulfillmentSucceededDetail: 'Getting your {0} ready…',
  FulfillmentFailed: 'Payment failed',
  FulfillmentFailedDetail: 'Your {0} wasn’t bought.',
  FulfillmentRefunding: 'Refund on its way',
  FulfillmentRefundingDetail: 'We couldn’t issue your {0}, so your money is going back to you.',
  FulfillmentRefundFailed: 'Refund failed',
  FulfillmentRefundFailedDetail: 'We couldn’t issue your {0} or return the money. Please contact support.',
  FulfillmentRefunded: 'Payment refunded',
  FulfillmentRefundedDetail: 'We couldn’t issue your {0}. The money is back with your bank.',
});
