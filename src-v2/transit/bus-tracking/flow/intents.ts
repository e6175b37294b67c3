/*
 * Defines the requests that the tracking header and sheets can make, and builds those that depend
 * on the situation. A choice of a bus becomes an ordered list of small steps, each of a kind that
 * `withSelectionIntent` applies to the rider's choices. The functions here only compute values and
 * change no state themselves.
 */
import type { PremiumBusArrival } from '../../buses/premium/premium-slots';
import type { BusTrackingMode, TrackedStop } from '../../buses/tracking-params';
import type { BusStopOption } from '../model/records';

export type TrackingAction =
  | {
      type:
        | 'GO_BACK'
        | 'RECENTER'
        | 'BOOK_TICKET'
        | 'SHOW_TICKET'
        | 'END_TRIP'
        | 'EXPLORE_OTHER_MODES'
        | 'GO_TO_CHECK_IN';
    }
  | { type: 'SHOW_SWITCH_BUS_ROUTE_MODAL'; payload: { routeCode: string } };

/** Resolves when the action's work has ended, however it went. */
export type TrackingDispatch = (action: TrackingAction) => Promise<void>;

/** The steps of which a choice of a bus consists. */
export type SelectionIntent =
  | { type: 'userBusSelection' }
  | { type: 'setSelectedVehicle'; vehicleId?: string }
  | { type: 'setPlottedRoute' | 'setCurrentRoute'; routeCode: string }
  | { type: 'busSelectionChange'; isScheduled: boolean };

/** One request of the header or a sheet. */
export type BusTrackingIntent =
  | SelectionIntent
  | {
      type: 'exit' | 'back' | 'searchDestination' | 'recenter' | 'routeSourcePress' | 'routeDestinationPress';
    }
  | { type: 'sourceStopSelect'; stopCode: string; stopName: string }
  /** Without a stop, the rider has closed the question. */
  | { type: 'destinationSelect'; stop?: TrackedStop }
  | { type: 'busSelect'; vehicleId?: string }
  | { type: 'busRouteSelect'; routeCode: string; vehicleId?: string }
  | { type: 'premiumSlotSelect'; arrival: PremiumBusArrival }
  | { type: 'action'; action: TrackingAction; completionId?: number };

/**
 * `PostBooking` is tested first, so a booked rider gets `SHOW_TICKET` even with
 * `fromJourneyInfoScreen` set.
 */
export function bookTicketAction(
  mode: BusTrackingMode | undefined,
  fromJourneyInfoScreen = false,
): TrackingAction {
  if (mode === 'PostBooking') return { type: 'SHOW_TICKET' };
  return { type: fromJourneyInfoScreen ? 'GO_BACK' : 'BOOK_TICKET' };
}

/** A press on a bus. Without a vehicle id it stands for the first bus of the route. */
export function busSelectIntents(
  vehicleId: string | undefined,
  current: readonly BusStopOption[],
  similar: readonly BusStopOption[],
  liveVehicles: readonly { id: string }[],
): SelectionIntent[] {
  // Similar routes are searched only for a given id. Without one the first current option is
  // taken, which is undefined for an empty list.
  const option = vehicleId ? [...current, ...similar].find(each => each.vehicleId === vehicleId) : current[0];
  const byRider = { type: 'userBusSelection' } as const;
  // The press still counts as the rider's choice, though there is no bus to select.
  if (!option) return [byRider];
  const select = { type: 'setSelectedVehicle', vehicleId: option.vehicleId } as const;
  const kind = { type: 'busSelectionChange', isScheduled: option.isScheduled } as const;
  // A bus named by id may be of a similar route, so its route is plotted as well, while the
  // tracked route stays as it is.
  if (vehicleId) return [byRider, select, { type: 'setPlottedRoute', routeCode: option.routeCode }, kind];
  // Without an id, a vehicle is selected only if it is live. If the first option is unscheduled
  // but absent from `liveVehicles`, the result is two steps, and the vehicle selected before
  // stays.
  const isLive = !option.isScheduled && liveVehicles.some(bus => bus.id === option.vehicleId);
  return isLive ? [byRider, kind, select] : [byRider, kind];
}

/**
 * Switches the tracked route, then selects the named bus if it is among the options, or else the
 * first of them. With no options the vehicle id is undefined, which clears the earlier selection.
 */
export const busRouteSelectIntents = (
  routeCode: string,
  vehicleId: string | undefined,
  options: readonly BusStopOption[],
): SelectionIntent[] => [
  { type: 'userBusSelection' },
  { type: 'setCurrentRoute', routeCode },
  {
    type: 'setSelectedVehicle',
    vehicleId: (options.find(each => each.vehicleId === vehicleId) ?? options[0])?.vehicleId,
  },
];
