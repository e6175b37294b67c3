/*
 * Holds the wording for the ticket footer, its notes and the dialogs around a payment. Components
 * refer to a text by its key, as a textKey or through the translate function, so a wording can
 * change here without touching them.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Numbered braces are filled from the arguments by position: in BookBusAtFare the first argument
 * precedes "at" and the second follows it, so a new wording has to keep both. The two DoubleTap
 * hints state the outcome of a tap, not the gesture that their keys mention.
 */
export const footerTexts = defineTexts({
  BookTickets: 'Book tickets',
  BookTicketsAt: 'Book tickets at',
  BookBus: 'Book bus',
  BookMetro: 'Book metro',
  BookTrain: 'Book train',
  StartJourney: 'Start journey',
  ProcessingPaymentPleaseWait: 'Processing payment, please wait',
  ProcessingYourBooking: 'Processing your booking, please wait',
  TeravinLoader_CheckingYourLocation: 'Checking your location',
  TeravinLoader_ConnectingToRailways: 'Connecting to railways',
  TeravinLoader_VerifyingBookingEligibility: 'Verifying booking eligibility',
  TeravinLoader_TakingLongerPleaseWait: 'Taking longer, please wait',
  TicketPaymentInformation: 'Good to know before you pay',
  DoubleTapToShowTicketInformation: 'Shows the ticket information',
  DoubleTapToHideTicketInformation: 'Hides the ticket information',
  TicketNoteWhereToFind:
    'Your ticket appears under Tickets as soon as you have paid, and shows without a network.',
  TicketNoteRefund: 'If money is taken and no ticket is issued, it goes back to you by itself.',
  TicketNoteTrain: 'Train tickets can’t be cancelled, and are valid on this phone only.',
  StartWithoutTicket: 'Start without a ticket',
  AboutStartingWithoutTicket: 'About starting without a ticket',
  StartYourJourneyWithoutATicket: 'Start your journey without a ticket',
  SeatIsBookedForOneTrip: 'A seat on this bus is booked for one departure.',
  ChooseDeparture: 'Choose a departure',
  TicketFareNotLoaded: 'We couldn’t get the fare.',
  YouAreFarAwayFromStop: 'You are far away from the stop',
  ConfirmBookingFarAway:
    'A bus ticket is valid for a limited time from when you buy it. Do you want to book it now?',
  BookBusAtFare: '{0} at {1}',
});
