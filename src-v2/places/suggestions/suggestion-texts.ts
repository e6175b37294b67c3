/*
 * Holds the wording of the suggestion lists under keys by which other modules take it, such as the
 * notice that `useGoToPlace` shows when location is off.
 */
import { defineTexts } from '@/i18n/define-texts';

export const suggestionTexts = defineTexts({
  SuggestedForYou: 'Suggested for you',
  DestinationNamed: 'Destination {0}',
  ViewMore: 'View more',
  RecentTrips: 'Recent places',
  OtherRecentPlaces: 'Other recent places',
  NoRecentTrips: 'No recent places',
  NoRecentTripsDescription: 'Places you ride to appear here, so you can go again with one tap.',
  PickupNeededWithoutLocation:
    'Location is off. Enter your pickup, or allow location in the settings of your phone or browser.',
});
