import { defineTexts } from '@/i18n/define-texts';

/** The name of the favourites screen, and what screen readers say around the search for places. */
export const placesLabels = defineTexts({
  Favourites: 'Favourites',
  LookingUpTheAddress: 'Looking up the address',
  RemoveThisStop: 'Remove this stop',
  LoadingPlaces: 'Loading places',
});
