/*
 * Gives the picker for stops and stations its English wording, passed through defineTexts and
 * exported as one object whose entries callers hand on for translation. The marks {0} and {1}
 * stand for arguments by position, so a reworded text must keep them and their order. SwitchStops
 * has none and can be translated by itself, while SwitchStopsOfRoute needs both ends.
 */
import { defineTexts } from '@/i18n/define-texts';

export const stopPickerTexts = defineTexts({
  BoardAt: 'Board at',
  GetOffAt: 'Get off at',
  ChooseStop: 'Choose a stop',
  Enterdestinationstop: 'Search by name',
  EnterSourceStationName: 'Enter source station name',
  EnterDestinationStationName: 'Enter destination station name',
  NoStopOfThatName: 'No stop with that name on this route',
  NoStationOfThatName: 'No station with that name',
  NoStopAhead: 'The route ends here. Choose another stop to board at.',
  SuggestedSource: 'Suggested source {0}',
  SuggestedDestination: 'Suggested destination {0}',
  CurrentRouteSwitch: 'Current route {0} – {1}, switch route',
  SwitchStops: 'Switch source and destination button',
  SwitchStopsOfRoute: 'Switch source and destination button: {0} – {1}',
  RouteFromTo: 'Route: {0} – {1}',
  RouteSwitched: 'Route switched. Source is now {0}, destination is now {1}',
  DoubleTapToReverseRoute:
    'Double tap to reverse route direction, currently selected source and destination: {0} – {1}',
  StartTerminus: 'Start Terminus',
  EndTerminus: 'End Terminus',
  SwapStations: 'Swap stations',
});
