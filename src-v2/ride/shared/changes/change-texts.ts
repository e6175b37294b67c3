/*
 * Holds the wording for changes to a booked ride: its pickup, destination, rental stops and ride
 * type. Code refers to the keys and riders read the values, and the two may differ: the long key
 * about a maximum number of attempts shows a short sentence without any number.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Placeholders are filled by position. RideTypeNow with the arguments 'A' and 'B' reads 'Now: A ·
 * B', so a reworded text has to keep its numbers matched to the order callers pass.
 */
export const changeTexts = defineTexts({
  Youhavereachedthemaximumnumberofattemptstochangethedroplocation:
    'You can’t change the destination of this ride any more.',
  Youhavereachedthemaximumnumberofattemptstochangethepickuplocation:
    'You can’t move the pickup of this ride any more.',

  MovePickup: 'Move your pickup',
  MovePickupHint: 'Drag the map to a spot inside the circle.',
  UpdatePickup: 'Update pickup',
  Locationistoofar: 'Location is too far',
  RecenterMapOnPickup: 'Recenter map on pickup',
  PickupUpdatedSuccessfully: 'Pickup updated',

  ChangeDestination: 'Change destination',
  SearchNewDestination: 'Where to instead?',
  NewDestination: 'New destination',
  SeeNewFare: 'See new fare',
  RevisedFare: 'New fare',
  RevisedDistance: 'New distance',
  ValueBefore: 'was {0}',
  GettingRevisedFare: 'Getting the new fare…',
  ReplacesWayBack: 'This replaces {0} and your way back.',
  ConfirmNewDestination: 'Confirm new destination',
  DestinationUpdated: 'Destination updated',

  AddRentalStop: 'Add stop',
  EditRentalStop: 'Edit stop',
  SearchNextStop: 'Where to next?',
  StopAddedSuccessfully: 'Stop added',
  StopUpdatedSuccessfully: 'Stop updated',
  AddStopFailedTryAgain: 'The stop wasn’t added. Please try again.',
  EditStopFailedTryAgain: 'The stop wasn’t changed. Please try again.',

  ChangeRideType: 'Change ride type',
  RideTypeNow: 'Now: {0} · {1}',
  ChangeToRideType: 'Change to {0}',
  ChooseARideType: 'Choose a ride type',
  NoOtherRideTypes: 'No other ride type is available',
});
