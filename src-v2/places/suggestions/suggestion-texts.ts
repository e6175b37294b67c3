import { defineTexts } from '@/i18n/define-texts';

export const suggestionTexts = defineTexts({
  SuggestedForYou: 'Suggested for you',
  ViewMore: 'View more',
  RecentTrips: 'Recent trips',
  OtherRecentPlaces: 'Other recent places',
  NoRecentTrips: 'No trips yet',
  NoRecentTripsDescription: 'The places you ride to show here, so that you can go again with one press.',
  PickupNeededWithoutLocation:
    'Location is off. Enter your pickup, or allow location in the settings of your phone or browser.',
});
