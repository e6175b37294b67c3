import { defineTexts } from '@/i18n/define-texts';

/**
 * The name of the favourites screen, what stands for a place that is still to be chosen, a hint,
 * and labels for screen readers.
 */
export const placesLabels = defineTexts({
  Favourites: 'Favourites',
  NoPlaceChosenYet: 'No place chosen yet',
  LookingUpTheAddress: 'Looking up the address',
  RemoveThisStop: 'Remove this stop',
  LoadingPlaces: 'Loading places',
  MoveStopUp: 'Move {0} up',
  MoveStopDown: 'Move {0} down',
  StopMovedTo: '{0} is stop {1} now',
  NumberOfPlacesFound: 'Places found: {0}',
  StopOnTheWayTitle: 'Picking someone up on the way?',
  StopOnTheWayText: 'Use the plus to add a stop. Your driver goes there first.',
});
