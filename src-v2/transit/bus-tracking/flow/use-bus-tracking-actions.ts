/*
 * Takes the intents of the screen and turns each into a change of the rider's choices, a call to a
 * handed-in function or a navigation. Intents arrive at handleIntent, which passes those of type
 * 'action' on to mpDispatch; the trip watcher's automatic end goes to mpDispatch directly. The
 * choices belong to the caller and are changed only with updater functions. A route switch, a step
 * back and, in a station search, a new stop call resetServiceabilityState before the choices
 * change.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { goBack, navigate } from '@/app/routes/navigate';
import { useStillHere } from '@/app/routes/use-still-here';
import type { BusTrackingParams, TrackedStop } from '../../buses/tracking-params';
import { routeOfChosenBus } from '../model/answer-routes';
import type { Tracking } from '../model/derive-tracking';
import { bookTicket } from './book-ticket';
import { exploreOtherModes, goToCheckIn, showTicket } from './booked-trip-actions';
import {
  type BusTrackingIntent,
  busRouteSelectIntents,
  busSelectIntents,
  type SelectionIntent,
  type TrackingDispatch,
} from './intents';
import { type Choices, initialChoices, withSelectionIntent } from './rider-choices';
import { useEndTrip } from './use-end-trip';

interface Flow {
  params: BusTrackingParams;
  tracking: Tracking;
  choices: Choices;
  /**
   * Takes only an updater, so a change builds on the latest choices and not on those of the render
   * in which the handler was made.
   */
  setChoices(update: (choices: Choices) => Choices): void;
  /**
   * Undefined before booking and as long as the journey's leg isn't in the store.
   */
  bookedLegInfo?: LegInfo;
  performAutoFocus(): void;
  resetServiceabilityState(): void;
}

/** Turns each request of the rider into a choice, a call or another screen. */
export function useBusTrackingActions({ params, tracking, choices, setChoices, ...flow }: Flow) {
  const { model, ui, selection } = tracking;
  const endTrip = useEndTrip(params);
  const isStillHere = useStillHere();
  // Merges into the latest choices, so that two calls in one event both count: takeDestination
  // closes the question and then sets the stop.
  const choose = (change: Partial<Choices>) => setChoices(before => ({ ...before, ...change }));
  // Applies the intents in order, each to the result of the one before, within a single update.
  const select = (intents: SelectionIntent[]) =>
    setChoices(before => intents.reduce(withSelectionIntent, before));

  function switchRoute(routeCode: string) {
    logEvent('VR_BUS_TRACKING_SWITCH_ROUTE', { routeCode });
    flow.resetServiceabilityState();
    // The stop resolved for the old route is carried over as the source. Without a code the source
    // is cleared, and the flow then looks for an initial one on the new route.
    const { sourceCode: code, sourceName: name } = model.resolvedStops;
    // Only the first switch records firstRoutesSource. After switching from A to B to C it still
    // holds the source chosen on A, which is the one that handleOnBackPress puts back.
    setChoices(before => ({
      ...before,
      routeCode,
      selection: {},
      hasRouteSwitched: true,
      source: code ? { code, name } : undefined,
      firstRoutesSource: before.hasRouteSwitched ? before.firstRoutesSource : before.source,
    }));
  }

  const handleOnExitPress = () => goBack();
  const handleSearchDestinationPress = () => choose({ asksForDestination: true });

  function handleOnBackPress() {
    flow.resetServiceabilityState();
    setChoices(({ firstRoutesSource }) => ({ ...initialChoices(params), source: firstRoutesSource }));
  }

  /** The journey screen takes over the route of the bus that the rider settled on. */
  async function returnToJourney() {
    // The plotted route goes first, because the rider may have picked a bus of another route than
    // the one searched for.
    const route = routeOfChosenBus(
      model.serviceabilityData,
      selection.plottedRouteCode ?? model.routeCode,
      selection.vehicleId,
      model.resolvedStops.sourceCode,
    );
    try {
      // The callback is awaited, so the screen closes only after the journey has dealt with the
      // new route. A failure is logged and doesn't keep the rider here.
      if (route && params.fromJourneyInfoScreen) await params.onBusRouteSwitch?.(route, params.legOrder);
    } catch (error) {
      logger.error('[BusTracking] Failed to switch bus route on GO_BACK:', error);
    }
    // The rider may have left during the wait, and goBack would then close a different screen.
    if (isStillHere()) goBack();
  }

  function takeDestination(stop: TrackedStop | undefined) {
    // Runs before the check for a stop, so the question also closes when the rider picks nothing.
    choose({ asksForDestination: false });
    if (!stop) return;
    // A station search stays on this screen and drops the selected bus with the old destination. A
    // route search opens a new station search instead, from the resolved source to the chosen
    // stop.
    if (model.searchType === 'station') {
      flow.resetServiceabilityState();
      return choose({ destination: stop, selection: {} });
    }
    const { sourceCode: code = '', sourceName: name } = model.resolvedStops;
    navigate('busTracking', {
      searchType: 'station',
      fromScreenType: 'singleModeSearch',
      sourceStop: { code, name },
      destinationStop: stop,
    });
  }

  function takeSource(stopCode: string, stopName: string) {
    logEvent('VR_BUS_TRACKING_SOURCE_STOP_SELECT', {
      stopCode,
      stopName,
      bus_tracking_mode: model.trackingMode,
    });
    if (model.searchType === 'station') flow.resetServiceabilityState();
    choose({ source: { code: stopCode, name: stopName }, selection: {} });
  }

  const mpDispatch: TrackingDispatch = async action => {
    switch (action.type) {
      case 'GO_BACK':
        return returnToJourney();
      case 'RECENTER':
        return flow.performAutoFocus();
      case 'BOOK_TICKET':
        return bookTicket(tracking, params);
      case 'SHOW_TICKET':
        return showTicket(params, flow.bookedLegInfo);
      case 'END_TRIP':
        return endTrip();
      case 'EXPLORE_OTHER_MODES':
        return exploreOtherModes();
      case 'GO_TO_CHECK_IN':
        return goToCheckIn(params, flow.bookedLegInfo);
      case 'SHOW_SWITCH_BUS_ROUTE_MODAL':
        return switchRoute(action.payload.routeCode);
    }
  };

  async function handleIntent(intent: BusTrackingIntent): Promise<void> {
    switch (intent.type) {
      case 'action':
        return mpDispatch(intent.action);
      case 'exit':
        return handleOnExitPress();
      case 'back':
        return handleOnBackPress();
      case 'recenter':
        return flow.performAutoFocus();
      case 'routeSourcePress':
      case 'routeDestinationPress':
        // The opener learns which field to focus before this screen closes.
        params.onRequestPickerFocus?.(intent.type === 'routeSourcePress' ? 'SOURCE' : 'DESTINATION');
        return handleOnExitPress();
      case 'searchDestination':
        return handleSearchDestinationPress();
      case 'destinationSelect':
        return takeDestination(intent.stop);
      case 'sourceStopSelect':
        return takeSource(intent.stopCode, intent.stopName);
      case 'premiumSlotSelect':
        // An arrival id that has no slot sets chosenTrip to undefined, which also removes an
        // earlier choice.
        return choose({ chosenTrip: tracking.premium?.slotById[intent.arrival.id]?.slot });
      case 'busSelect':
        return select(
          busSelectIntents(intent.vehicleId, ui.busStopOptions, ui.similarBusStopOptions, ui.liveVehicles),
        );
      case 'busRouteSelect':
        return select(busRouteSelectIntents(intent.routeCode, intent.vehicleId, ui.busRoutes));
      default:
        // The remaining intents are selections already. A new intent type that isn't one fails the
        // type check here until it gets its own case.
        return select([intent]);
    }
  }

  return { mpDispatch, handleIntent };
}
