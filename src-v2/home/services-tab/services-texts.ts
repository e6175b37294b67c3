/*
 * Holds the Services tab's own texts; `{0}` is replaced by the distance.
 */
import { defineTexts } from '@/i18n/define-texts';

export const servicesTexts = defineTexts({
  PublicTransport: 'Public transport',
  StationKmAway: '{0} km away',
  Boating: 'Boating',
  Ambulance: 'Ambulance',
  DiscoverPandals: 'Discover pandals',
  TrackAndBookYourBusRides: 'Track and book your bus rides',
});
