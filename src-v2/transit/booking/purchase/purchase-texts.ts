/*
 * Holds the English words that a rider sees or hears while buying a ticket; the toasts for
 * refusals and the announcement of the payment page take theirs from here.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Callers pass the members on as text keys, so the wording can change freely, but a renamed key
 * has to be renamed at its callers too.
 */
export const purchaseTexts = defineTexts({
  TakingLongerThanExpectedPleaseTryAgain: 'This is taking longer than expected. Please try again.',
  SelectedSeatNoLongerAvailable: 'The seat you chose is no longer available.',
  FRFSRateLimitTryAgain: 'Too many tries. Please wait a moment and try again.',
  FRFSSomethingWentWrongTryAgain: 'We couldn’t book your ticket. Please try again.',
  TicketBookingOffline: 'No connection. Check your network and try again.',
  JourneyExpiredRefreshing: 'That fare has expired. Check the new one and book again.',
  ChosenWayIsGone: 'The route you chose is no longer on sale. Check the one shown now before you pay.',
  TicketPaymentPageNotOpened: 'The payment page didn’t open. Please try again.',
  AnotherTicketNeedsNewSearch: 'Another ticket needs a new search for this trip.',
  OpeningPaymentScreen: 'Opening payment screen',
});
