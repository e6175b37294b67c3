import { defineTexts } from '@/i18n/define-texts';

/** What screen readers say around the search for places. */
export const placesLabels = defineTexts({
  LookingUpTheAddress: 'Looking up the address',
  RemoveThisStop: 'Remove this stop',
  LoadingPlaces: 'Loading places',
});
