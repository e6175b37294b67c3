import { defineTexts } from '@/i18n/define-texts';

/** The name of the favourites screen, and what screen readers say around the search for places. */
export const placesLabels = defineTexts({
  Favourites: 'Favourites',
  LookingUpTheAddress: 'Looking up the address',
  RemoveThisStop: 'Remove this stop',
  LoadingPlaces: 'Loading places',
  MoveStopUp: 'Move {0} up',
  MoveStopDown: 'Move {0} down',
  StopMovedTo: '{0} is stop {1} now',
  NumberOfPlacesFound: 'Places found: {0}',
});
