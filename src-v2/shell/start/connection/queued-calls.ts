/**
 * The calls that may wait for a connection, each with the file that declares its endpoint. That
 * file is loaded when such a call is still waiting after a restart. Queueing a call that has no
 * row here fails the type check.
 */
export const queuedCalls = {
  multimodalJourneyIdOrderLegOrderSublegSubLegOrderSetStatusV2TrackingStatusPost: () =>
    import('@/transit/endpoints/journey-status-endpoints'),
  // Only earlier releases have left such calls waiting.
  bookingBookingIdFeedbackPost: () => import('@/ride/after/feedback-questions/question-endpoints'),
  multimodalPassPurchasedPassIdVerifyPost: () => import('@/transit/passes/pass-endpoints'),
  cancelBooking: () => import('@/booking/endpoints/booking-endpoints'),
  issuePost: () => import('@/support/issues/issue-endpoints'),
  rateRide: () => import('@/app/endpoints/feedback'),
  savedLocationPost: () => import('@/places/saved/saved-place-endpoints'),
  submitFeedback: () => import('@/app/endpoints/feedback'),
  updateProfile: () => import('@/app/endpoints/profile-endpoints'),
};

declare module '@/app/http/connection/pending-requests' {
  interface QueuedCalls extends Record<keyof typeof queuedCalls, unknown> {}
}
