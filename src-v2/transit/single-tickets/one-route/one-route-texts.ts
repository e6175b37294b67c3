/*
 * Holds the English texts for riding one bus route, keyed by name. Numbered placeholders are
 * filled by position, so a caller's values must keep the order of the numbers.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * In BusGoesTheOtherWay the third value is the bus to take instead.
 */
export const oneRouteTexts = defineTexts({
  TowardsStop: 'Towards {0}',
  ChangeBus: 'Choose another bus',
  RoutesOfThisBus: 'Routes of this bus',
  DestinationStopRouteSwitched: 'That’s the last stop in this direction, so we show the way back.',
  SourceStopChanged: 'Board at the nearest stop on this route.',
  BusGoesTheOtherWay: 'This bus goes towards {0}. For {1} take the {2} across the road.',
  SourceAndDestinationCannotBeSame: 'You can’t get off where you board. Choose another stop.',
  RouteHasNoStops: 'This route’s stops didn’t load',
  RouteHasNoStopsDetail: 'Try again, or choose another bus.',
  RouteIsUnknown: 'This route no longer runs',
  SeeNextBuses: 'Next buses from {0}',
  OtherBuses: 'Other buses',
  SeePremiumBuses: 'See buses with free seats',
});
