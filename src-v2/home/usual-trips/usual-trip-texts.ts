/*
 * Registers the English wording about usual trips on import and exports its keys; `{0}` marks
 * where a value is filled in.
 */
import { defineTexts } from '@/i18n/define-texts';

export const usualTripTexts = defineTexts({
  Your: 'Your',
  Morning: 'Morning',
  Afternoon: 'Afternoon',
  Evening: 'Evening',
  Trips: 'Trips',
  EveryMins: 'Every {0} min',
  ModeLessFrequentAfter: '{0} less frequent after {1}',
  LastTrainAt: 'Last train {0}',
  Book: 'Book',
  TrackTrip: 'Track',
  BoardAtStop: 'Board at {0}',
  AlsoRoutes: 'Also {0}',
  TripTowards: 'Towards {0}',
});
