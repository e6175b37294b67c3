/*
 * Defines the wording for booking on one bus route.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * A {0} marks where the first argument goes, so TowardsStop with Airport reads “Towards Airport”.
 * Keep the marker when rewording, or the name drops out.
 */
export const oneRouteTexts = defineTexts({
  TowardsStop: 'Towards {0}',
  ChangeBus: 'Choose another bus',
  RoutesOfThisBus: 'Routes of this bus',
  DestinationStopRouteSwitched: 'That’s the last stop of this direction, so you see the way back.',
  SourceStopChanged: 'You board at the nearest stop of this route.',
  SourceAndDestinationCannotBeSame: 'You can’t get off where you board. Choose another stop.',
  RouteHasNoStops: 'This route’s stops didn’t load',
  RouteHasNoStopsDetail: 'Try again, or choose another bus.',
  RouteIsUnknown: 'This route isn’t running any more',
  SeeNextBuses: 'Next buses from {0}',
  OtherBuses: 'Other buses',
  SeePremiumBuses: 'See buses with free seats',
});
