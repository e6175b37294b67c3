/*
 * The English wording of this home's texts, each under the key that components pass on, such as
 * `texts.YourUsualTrips`.
 */
import { defineTexts } from '@/i18n/define-texts';

export const multimodalTexts = defineTexts({
  Planyourjourney: 'Plan your journey',
  AutoCab: 'Auto/Cab',
  UniversalSearch: 'Universal search',
  UniversalSearchHint: 'Double tap to search for a bus route, bus stop or station',
  TransitModeOptions: 'Transit mode options',
  BookBusButton: 'Book Bus Button',
  YourUsualTrips: 'Your usual trips',
  RecentJourneys: 'Recent journeys',
});
