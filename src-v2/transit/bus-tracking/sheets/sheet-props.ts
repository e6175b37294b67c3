/*
 * Turns the state of bus tracking into props for the header and for the three kinds of sheet. A
 * view state first picks the sheet through sheetFor, and the matching builder then picks fields
 * from the model and the ui. In the other direction, nearly every press becomes an intent given to
 * request, so the builders change no state themselves. The exceptions are walking directions,
 * which open a map at once, and the dispatch and the route view callback, which are handed
 * through.
 */
import { logEvent } from '@/app/analytics/log-event';
import { getTranslationString as t } from '@/i18n/translate';
import { openGoogleMapsWalking } from '@/links/sharing/google-maps';
import type { PremiumBusArrival } from '../../buses/premium/premium-slots';
import { stripTexts } from '../../buses/strip/strip-texts';
import { trackingTexts as texts } from '../../buses/tracking-texts';
import { type BusTrackingIntent, bookTicketAction, type TrackingDispatch } from '../flow/intents';
import type { BusTrackingUi } from '../flow/rider-choices';
import type { BusTrackingModel } from '../model/derive-tracking';
import { indexOfStop } from '../model/rider-stops';
import type { BusTrackingViewState } from '../model/view-state';
import { premiumDetailTrackingDataFrom } from './route/sheet-rules';

/** What the sheets show, and how they send requests to the flow. Each design of the screen makes its own. */
export interface SheetBinding {
  /**
   * The builders' handlers close over this model, so a press uses the model of the render that
   * made the handler.
   */
  model: BusTrackingModel;
  ui: BusTrackingUi;
  request(intent: BusTrackingIntent): void;
  /**
   * Of the builders here, only routeSheetProps hands this on. The others reach the flow through
   * request alone.
   */
  mpDispatch: TrackingDispatch;
}

/**
 * Without a state, or when the rider is sent on to a journey, there is no sheet. The route sheet
 * is the fallback, so a view state that isn't named here lands there.
 */
export function sheetFor(viewState: BusTrackingViewState | undefined) {
  if (!viewState || viewState === 'multimodal_journey_redirect') return 'none';
  if (viewState === 'premium_bus_pre_book_tracking') return 'premium';
  return viewState === 'stop_live' || viewState === 'stop_fallback' ? 'stop' : 'route';
}

/**
 * Gives a handler only when both ends of the walk are known, and otherwise the missing value
 * itself. Callers can therefore test the result to decide whether to offer directions.
 */
function directionsHandler({
  userLocation: from,
  nearestBusStop: to,
}: BusTrackingUi['googleMapsButtonProps']) {
  return (
    from &&
    to &&
    (() =>
      openGoogleMapsWalking({
        originLat: from.lat,
        originLng: from.lon,
        destinationLat: to.lat,
        destinationLng: to.lon,
      }))
  );
}

/** Also works without a model, so that the rider can leave the screen before the first answer. */
export function headerProps(
  { model, ui, request }: Partial<SheetBinding> & Pick<SheetBinding, 'request'>,
  isInline: boolean,
  showRouteView: boolean,
) {
  // Before the first answer ui is undefined, which counts as not switched.
  const routeSwitched = !!ui?.hasRouteSwitched;
  // A covered header stays hidden whatever the rest says. Otherwise an inline screen shows its
  // header only after a route switch, and a screen that isn't inline shows it from the start.
  const isCovered = model?.viewState === 'multimodal_bus_tracking_fallback' && showRouteView;
  return {
    isVisible: !isCovered && (!isInline || routeSwitched),
    routeSwitched,
    onExit: () => request({ type: 'exit' }),
    onBackPress: () => request({ type: 'back' }),
    onDirectionsPress:
      ui && model?.fromPremiumPreBook ? directionsHandler(ui.googleMapsButtonProps) : undefined,
  };
}

/**
 * Shared by the route and stop sheets. The premium sheet builds its own set, and its booking
 * action is a plain BOOK_TICKET that doesn't depend on the tracking mode.
 */
const commonProps = ({ model, ui, request }: SheetBinding) => ({
  trackingModel: model,
  destinationStopName: ui.destinationStopName,
  onBookTicket: () =>
    request({ type: 'action', action: bookTicketAction(model.trackingMode, model.fromJourneyInfoScreen) }),
  onSearchDestinationPress: () => request({ type: 'searchDestination' }),
  onSourceStopSelect: (stopCode: string, stopName: string) =>
    request({ type: 'sourceStopSelect', stopCode, stopName }),
  onDirectionsPress: directionsHandler(ui.googleMapsButtonProps),
});

/**
 * The common props are spread first, so a field of the same name added below would replace the
 * shared one.
 */
export function routeSheetProps(binding: SheetBinding, onShowRouteViewChange: (isShown: boolean) => void) {
  const { model, ui, request, mpDispatch } = binding;
  const { busStopOptions, similarBusStopOptions, selectedVehicleId, sourceStopCode, busMissedState } = ui;
  return {
    ...commonProps(binding),
    busStopOptions,
    similarBusStopOptions,
    selectedVehicleId,
    sourceStopCode,
    busMissedState,
    mpDispatch,
    onShowRouteViewChange,
    originStopName: ui.sourceStopName,
    onBusSelect: (vehicleId?: string) => request({ type: 'busSelect', vehicleId }),
    onSimilarRouteSelect(routeCode: string) {
      // A similar route can be chosen only in a search by route. In other searches the press is
      // dropped without a request.
      if (model.searchType === 'route')
        request({ type: 'action', action: { type: 'SHOW_SWITCH_BUS_ROUTE_MODAL', payload: { routeCode } } });
    },
  };
}
/**
 * Derived from the builder, so a prop added or removed there reaches the sheet's type by itself.
 */
export type RouteSheetProps = ReturnType<typeof routeSheetProps>;

export const stopSheetProps = (binding: SheetBinding) => ({
  ...commonProps(binding),
  sourceStopName: binding.ui.sourceStopName,
  busRoutes: binding.ui.busRoutes,
  // The event is logged before the request, so it is recorded ahead of whatever the flow does with
  // the choice.
  onBusRouteSelect(routeCode: string, vehicleId?: string) {
    logEvent('VR_BUS_TRACKING_BUS_ROUTE_SELECT', { routeCode });
    binding.request({ type: 'busRouteSelect', routeCode, vehicleId });
  },
});
export type StopSheetProps = ReturnType<typeof stopSheetProps>;

/**
 * The strip shows the bus on its way to the rider, so its destination is the boarding stop, which
 * is sourceName. The end of the rider's journey travels separately as journeyDestinationName.
 */
export function premiumSheetProps({ model, ui, request }: SheetBinding) {
  const { sourceCode, sourceName = '', destinationName = '' } = model.resolvedStops;
  // These defaults apply to undefined only. An unknown count of stops becomes 0, and the same
  // count goes to the strip and to the detail data, so the two agree.
  const {
    selectedSlotHasLive = false,
    liveToSourceStopsCount: noOfStops = 0,
    scheduledFallbackText,
    isRescheduleMode,
  } = ui;
  return {
    selectedSlotHasLive,
    scheduledFallbackText,
    isRescheduleMode,
    title: t(texts.BusesByArrival),
    arrivals: ui.premiumArrivals ?? [],
    dateGroups: ui.premiumDateGroups ?? [],
    selectedId: ui.selectedPremiumArrivalId,
    strip: {
      currentStop: ui.liveNextStopName ?? sourceName,
      currentStopTitle: t(selectedSlotHasLive ? texts.BusNextStopIsYours : texts.PreferredRouteFrom),
      currentStopTime: ui.liveEtaToNextStop,
      destination: sourceName,
      destinationTitleTextKey: stripTexts.BoardingPoint,
      destinationTime: ui.liveEtaToSourceFormatted,
      noOfStops,
    },
    journeyDestinationName: destinationName,
    isLoading: ui.isPremiumLoading,
    errorType: model.serviceabilityError,
    premiumDetailTrackingData: premiumDetailTrackingDataFrom(
      model.routeStops,
      indexOfStop(model.routeStops, ui.liveVehicleNextStopId),
      sourceCode,
      noOfStops,
    ),
    onSelect: (arrival: PremiumBusArrival) => request({ type: 'premiumSlotSelect', arrival }),
    onBookTicket: () => request({ type: 'action', action: { type: 'BOOK_TICKET' } }),
    onRecenterPress: () => request({ type: 'recenter' }),
    onSourcePress: () => request({ type: 'routeSourcePress' }),
    onDestinationPress: () => request({ type: 'routeDestinationPress' }),
  };
}
export type PremiumSheetProps = ReturnType<typeof premiumSheetProps>;
