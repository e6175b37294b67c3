/**
 * The calls that cost money, book something or begin a talk with support. Until one has an answer, its
 * repeats get the same request id, by which the backend drops them. What makes a call a repeat: "address": it
 * goes to the same address, whatever the rider has changed meanwhile. "content": its body is the same, too,
 * but for the times in it. Any other call is new, and takes the place of the one before, but for those that
 * the app sends again by itself.
 */
export const onceOnlyCalls = {
  // Paying
  paymentClearDuesPost: 'address',
  paymentRideIdAddTipPost: 'address',
  fundraisingAddTip: 'content',
  bookingDepositBookingIdPaymentIntentPost: 'address',
  // Rides
  postSelect2: 'content',
  rideSearchQuotesQuoteIdConfirmPost: 'address',
  cancelBooking: 'content',
  rideBookingRideBookingIdEditLocationPost: 'content',
  editResultBookingUpdateRequestIdConfirmPost: 'address',
  bookingBookingIdChangeServiceTierConfirmPost: 'content',
  rideBookingRideBookingIdAddStopPost: 'content',
  rideBookingRideBookingIdEditStopPost: 'content',
  multimodalExtendJourneyIdLegPost: 'content',
  // Signing in, where a code and an invitation are taken once. A code isn't written down with its call.
  authVerify: 'address',
  profileUpdateAuthDataVerifyOTPPost: 'content',
  personApplyReferralPost: 'content',
  // Tickets, passes and events
  frfsQuoteV2QuoteIdConfirmPost: 'content',
  multimodalJourneyIdConfirmPost: 'content',
  multimodalJourneyIdOrderLegOrderCancelPost: 'address',
  multimodalJourneyIdOrderLegOrderReschedulePost: 'content',
  multimodalPassV2PassIdSelectPost: 'content',
  multimodalPassPurchasedPassIdVerifyPost: 'content',
  ticketPlacesPlaceIdBookPost: 'content',
  // Telling support of a problem
  issuePost: 'content',
} as const satisfies Record<string, 'address' | 'content'>;

export type OnceOnlyCall = keyof typeof onceOnlyCalls;

/** Without an answer, the app sends these again by itself, however late it finds a connection. */
export const sentAgainByApp: readonly string[] = [
  'multimodalPassPurchasedPassIdVerifyPost',
  'issuePost',
] satisfies OnceOnlyCall[];

export const isOnceOnly = (endpoint: string): endpoint is OnceOnlyCall =>
  Object.hasOwn(onceOnlyCalls, endpoint);
