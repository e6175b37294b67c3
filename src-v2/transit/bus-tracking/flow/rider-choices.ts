import type { BusTrackingParams, TrackedStop } from '../../buses/tracking-params';
import type { Tracking } from '../model/derive-tracking';
import type { ChosenTrip } from '../model/premium-arrivals';
import type { Selection } from '../model/selection';
import type { SelectionIntent } from './intents';

/** What the rider has chosen on the screen so far. */
export interface Choices {
  routeCode?: string;
  hasRouteSwitched?: boolean;
  source?: TrackedStop;
  /** The boarding stop on the first tracked route, restored when the rider goes back to that route. */
  firstRoutesSource?: TrackedStop;
  destination?: TrackedStop;
  selection: Selection;
  chosenTrip?: ChosenTrip;
  /** The rider is being asked where they are going. */
  asksForDestination?: boolean;
}

/** What the sheets show beside the model. */
export type BusTrackingUi = Tracking['ui'] &
  Pick<Choices, 'hasRouteSwitched' | 'asksForDestination'> & { busMissedState?: 'missed' | 'dismissed' };

export const initialChoices = ({
  routeCode,
  destinationStop,
  vehicleNumber,
}: BusTrackingParams): Choices => ({
  routeCode,
  destination: destinationStop,
  selection: { vehicleId: vehicleNumber, isRidersChoice: !!vehicleNumber },
});

export function withSelectionIntent(choices: Choices, intent: SelectionIntent): Choices {
  const select = (change: Selection) => ({ ...choices, selection: { ...choices.selection, ...change } });
  switch (intent.type) {
    case 'userBusSelection':
      return select({ isRidersChoice: true });
    case 'setSelectedVehicle':
      return select({ vehicleId: intent.vehicleId, wasUpcoming: undefined });
    case 'busSelectionChange':
      return select({ isScheduled: intent.isScheduled });
    case 'setPlottedRoute':
      return select({ plottedRouteCode: intent.routeCode });
    case 'setCurrentRoute':
      return { ...select({ plottedRouteCode: intent.routeCode }), routeCode: intent.routeCode };
  }
}
