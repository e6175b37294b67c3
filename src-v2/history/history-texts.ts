/*
 * Holds the wording of the ride history: states of a ride, its empty lists and the hints on
 * filters and exports.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * `{0}` keeps a place for a value. The tests look for some of these texts word for word; one
 * expects 'Track your ride' to be absent, so rewording that here would let its check pass without
 * proving anything.
 */
export const historyTexts = defineTexts({
  WhichRideWasIt: 'Which ride was it?',
  ActiveRide: 'Active ride',
  Upcoming: 'Upcoming {0}',
  PastRide: 'Past ride',
  Cancelled: 'Cancelled',
  Failed: 'Failed',
  PublicTransportJourney: 'Public transport',
  NoFixedDestination: 'No fixed destination',
  CloserDriverAssigned: 'A closer driver took over',
  ShowLiveTicket: 'Show your ticket',
  TrackYourRide: 'Track your ride',
  JourneyNotBooked: 'The tickets couldn’t be booked',

  noRideHistoryAvailable: 'No rides yet',
  youHaveNotTakenAnyRideYet: 'Your rides and receipts will appear here.',
  bookYourFirstRideNow: 'Book your first ride',
  NoRidesFoundForSelectedFilters: 'No rides match these filters',
  NoInvoicesFound: 'No invoices found',
  LooksLikeNoRidesForFiltersTryChangingFilters:
    'There are no rides to export for these filters. Try changing them.',
  ChangeFilters: 'Change filters',
  NoAirportRidesAvailable: 'No airport rides available',
  NoRecentRidesAvailableForThisIssue: 'No recent rides for this issue',
  YouHaveNotTakenAnyRideInTheLast24Hours: 'You haven’t taken a ride in the last 24 hours',
});
