/*
 * Joins the booked leg, the rider's choices, the loaded routes and the serviceability answer into
 * one tracking state for the screen. In each render the ticket first updates the params, then a
 * source stop is settled, because the serviceability query needs it, and deriveTracking combines
 * the results. A stop or selection found on the way is written back to the choices. The map, the
 * actions and the trip watchers all work from that derived state.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { replace } from '@/app/routes/navigate';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { useBusTrackingServiceability } from '../../buses/serviceability/use-bus-tracking-serviceability';
import type { BusTrackingParams, TrackedStop } from '../../buses/tracking-params';
import { findStationByCode } from '../../network/network-lookups';
import { usePublicTransportData } from '../../network/use-public-transport-data';
import { useBusMapData } from '../map/use-bus-map-data';
import { deriveTracking } from '../model/derive-tracking';
import { isPremiumPreBook, resolveInitialSourceCode } from '../model/rider-stops';
import { busSelectIntents } from './intents';
import { initialChoices, withSelectionIntent } from './rider-choices';
import { useBookedBusLeg } from './use-booked-bus-leg';
import { useBusTrackingActions } from './use-bus-tracking-actions';
import { useEffectiveStopsNotice } from './use-effective-stops-notice';
import { useFrfsRouteData } from './use-frfs-route-data';
import { useAutoEndTrip, useBusMissedDetection } from './use-trip-watch';

/** The rider's position, rounded to about 10 or 100 m, so that its small errors don't render the screen. */
function useRiderPoint(isExact: boolean) {
  // Rounds inside the selectors, which return plain numbers, so the screen renders only when a
  // rounded value changes. For example 12.97163 becomes 12.9716 when exact and 12.972 otherwise.
  const round = (degrees: number | undefined) => degrees && Number(degrees.toFixed(isExact ? 4 : 3));
  const lat = useAppSelector(state => round(selectCurrentLocationCoords(state)?.coords?.latitude));
  const lon = useAppSelector(state => round(selectCurrentLocationCoords(state)?.coords?.longitude));
  return lat && lon ? { lat, lon } : undefined;
}

/** The screen's params with the bus and trip of the ticket as it is now: another bus may have taken over. */
const withBookedBus = (given: BusTrackingParams, booked: BusTrackingParams = given): BusTrackingParams => ({
  ...given,
  vehicleNumber: booked.vehicleNumber ?? given.vehicleNumber,
  vehicleTagNumber: booked.vehicleTagNumber ?? given.vehicleTagNumber,
  tripId: booked.tripId ?? given.tripId,
  tripStartTime: booked.tripStartTime ?? given.tripStartTime,
});

/** The whole of bus tracking but for its looks: both designs of the screen run it. */
export function useBusTrackingFlow(given: BusTrackingParams) {
  // Has to come first: its bus goes into the params, and its check-in decides how exact the
  // rider's position is.
  const booking = useBookedBusLeg(given);
  const params = withBookedBus(given, booking.bookedBus);
  const { searchType = 'route' } = params;
  // The params count only on the first render. When another bus takes over the ticket later, the
  // rider's choices stay as they are.
  const [choices, setChoices] = useState(() => initialChoices(params));
  const rider = useRiderPoint(booking.isCheckedIn);
  const { data: network } = usePublicTransportData();
  const spotBookingWindowSecs = useAppSelector(
    state => selectAppConfig(state).flowConfig.premiumBusSpotBookingWindowSecs,
  );
  const findStation = (code: string) => findStationByCode(code, network?.stations ?? []);

  const { plottedRouteCode } = choices.selection;
  // A station search has no route of its own and follows the route of the plotted bus. A route
  // search keeps its chosen route even when a bus of another one is plotted.
  const route = useFrfsRouteData(searchType === 'station' ? plottedRouteCode : choices.routeCode);
  // Suppose the rider searched route A and selected a bus of B: route stays A for the model, while
  // similarRoute loads B for the line and the plotted stops. In a station search this is false, as
  // both codes are the same.
  const isSimilarPlotted = !!plottedRouteCode && plottedRouteCode !== route.routeCode;
  // Hooks must run in every render, so this one is called with undefined when there is no second
  // route, and then loads nothing.
  const similarRoute = useFrfsRouteData(isSimilarPlotted ? plottedRouteCode : undefined);
  const plotted = isSimilarPlotted ? similarRoute : route;

  const initialCode = choices.source ? undefined : resolveInitialSourceCode(params, route.routeStops, rider);
  // The stop from the params is preferred when the code matches, since it can carry a name. For
  // any other stop only the code is known here.
  const initialSource: TrackedStop | undefined = initialCode
    ? initialCode === params.sourceStop?.code
      ? params.sourceStop
      : { code: initialCode }
    : undefined;
  const source = choices.source ?? initialSource;

  // The vehicle number is left out after a route switch, because it belongs to the route that the
  // screen was opened with.
  const { now, reported, resetServiceabilityState, serviceabilityData, serviceabilityError } =
    useBusTrackingServiceability({
      searchType,
      currentSelectedRoute: choices.routeCode,
      sourceCode: source?.code,
      destinationCode: choices.destination?.code,
      vehicleNumber: choices.hasRouteSwitched ? undefined : params.vehicleNumber,
      fromPremiumPreBook: isPremiumPreBook(params),
      allowClusteredStops: true,
    });

  // A route that failed to load while no source is known counts as the error 'other', unless the
  // query reports an error itself.
  const tracking = deriveTracking({
    params,
    route,
    source,
    booking,
    rider,
    spotBookingWindowSecs,
    findStation,
    serviceabilityData,
    reported,
    serviceabilityError: serviceabilityError ?? (route.hasFailed && !source ? 'other' : undefined),
    plottedStops: plotted.routeStops,
    destination: choices.destination,
    selection: choices.selection,
    chosenTrip: choices.chosenTrip,
    now,
  });
  const { model, selection } = tracking;
  // The nearest stop is kept once it is found: it must not change as the rider walks.
  const foundSource = !choices.source && rider ? initialSource : undefined;
  // Setting state during render makes React render again at once, so the condition must turn false
  // afterwards. A stored source clears foundSource, and deriveTracking has to return the very same
  // selection object when it changes nothing, or this would loop.
  if (foundSource || (model.hasReceivedInitialData && selection !== choices.selection)) {
    setChoices({
      ...choices,
      source: choices.source ?? foundSource,
      selection: model.hasReceivedInitialData ? selection : choices.selection,
    });
  }

  // Applies the taps itself instead of calling handleIntent, which doesn't exist yet: the actions
  // below need performAutoFocus from this hook.
  const { performAutoFocus } = useBusMapData(tracking, plotted.line, vehicleId => {
    const { busStopOptions, similarBusStopOptions, liveVehicles } = tracking.ui;
    const intents = busSelectIntents(vehicleId, busStopOptions, similarBusStopOptions, liveVehicles);
    setChoices(before => intents.reduce(withSelectionIntent, before));
  });
  const { mpDispatch, handleIntent } = useBusTrackingActions({
    params,
    tracking,
    choices,
    setChoices,
    performAutoFocus,
    resetServiceabilityState,
    bookedLegInfo: booking.leg,
  });
  const { busMissedState } = useBusMissedDetection(model);
  // Goes through mpDispatch, so the automatic end takes the same path as an END_TRIP action from
  // the screen.
  useAutoEndTrip(model, () => void mpDispatch({ type: 'END_TRIP' }));
  useEffectiveStopsNotice(model);

  // An effect event reads the latest stops when it runs, without making the effect depend on them.
  const planJourney = useEffectEvent(() => {
    // Uses the full station record where the network has one, and else the stop as it is.
    const [originStop, destinationStop] = [source, choices.destination].map(
      stop => (stop && findStation(stop.code)) ?? stop,
    );
    // Without a vehicle type, so that it is planned as a journey and not sold as one ride.
    replace('journeyDetails', { originStop, destinationStop, returnsToOpener: true });
  });
  const needsJourney = model.viewState === 'multimodal_journey_redirect';
  // Depends on the flag alone, so the screen is replaced once when the redirect is called for, not
  // again whenever a stop changes.
  useEffect(() => {
    if (needsJourney) planJourney();
  }, [needsJourney]);

  const { hasRouteSwitched = false, asksForDestination } = choices;
  return {
    model,
    ui: { ...tracking.ui, hasRouteSwitched, asksForDestination, busMissedState },
    mpDispatch,
    handleIntent,
  };
}
