import { selectActiveFlowContext, setActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { logEvent } from '@/app/analytics/log-event';
import { goToJourneyDetails } from '@/app/routes/go-to-journey-details';
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { isPrebookedBusTier } from '../../booking/premium/premium-routes';
import type { PremiumBusSlot } from '../../booking/premium/premium-slots';
import type { Tracking } from '../model/derive-tracking';
import type { RouteStop } from '../model/records';
import { navigateToPremiumBusSourceDest, openOnward, routeRecordOf } from '../open-bus-tracking';
import type { BusTrackingParams, TrackedStop } from '../tracking-params';

const premiumContextOf: Record<string, string> = {
  universalSearch_bus: 'universalSearch_premium',
  singleModeSearch: 'singleModeSearch_premium',
};

export const trackedStopOf = (stop: RouteStop | undefined): TrackedStop | undefined =>
  stop && { code: stop.stopCode, name: stop.stopName, lat: stop.lat, lon: stop.lon };

/** The selected bus is the one that is booked, also when it is of a similar route. */
function rideOf({ model, ui }: Tracking) {
  const bus = [...ui.busStopOptions, ...ui.similarBusStopOptions, ...ui.busRoutes].find(
    option => option.isSelected,
  );
  const routeCode = bus?.routeCode ?? model.routeCode;
  return {
    bus,
    routeCode,
    isPrebooked: isPrebookedBusTier(routeRecordOf(routeCode)?.serviceType ?? bus?.serviceTier),
  };
}

function chooseSeats(
  { model }: Tracking,
  { tripId, vehicleNumber, vehicleTagNumber, boardsAt }: PremiumBusSlot,
) {
  const { routeCode, routeShortName, journeyId } = model;
  const { sourceCode, destinationCode } = model.resolvedStops;
  logEvent('VR_PREMIUM_BUS_PRE_BOOK_BOOK_TICKET', {
    tripId,
    vehicleTagNumber,
    vehicleNumber,
    source: sourceCode,
    destination: destinationCode,
  });
  openOnward('SeatSelectionScreen', {
    tripId,
    vehicleNumber,
    journeyId,
    boardsAt,
    routeId: routeCode,
    fromStopCode: sourceCode,
    toStopCode: destinationCode,
    routeShortName: vehicleTagNumber ? `${routeShortName}(${vehicleTagNumber})` : routeShortName,
    serviceTier: routeRecordOf(routeCode)?.serviceType,
  });
}

/** Goes on to book a ride to a stop: to a premium route's trips, or else to the journey with its fare. */
export function bookRideTo(tracking: Tracking, destinationStop: TrackedStop) {
  const { bus, routeCode, isPrebooked } = rideOf(tracking);
  const sourceStop = trackedStopOf(tracking.model.selectedBusStops.source);
  const ride = { routeCode, destinationStop, vehicleType: 'BUS' } as const;
  if (isPrebooked)
    navigate('busTracking', { ...ride, sourceStop, fromScreenType: 'premiumBusSourceDestPicker' });
  else
    goToJourneyDetails({
      ...ride,
      originStop: sourceStop,
      serviceTier: bus?.serviceTier,
      returnsToOpener: true,
    });
}

export function bookTicket(tracking: Tracking, params: BusTrackingParams, askForDestination: () => void) {
  const { model, premium } = tracking;
  const { bus, routeCode, isPrebooked } = rideOf(tracking);
  if (!routeCode) return;
  logEvent('VR_BUS_TRACKING_BOOK_TICKET', {
    routeCode,
    vehicleType: 'BUS',
    vehicleNumber: tracking.ui.selectedVehicleId,
  });
  if (params.isNearbyBus || params.fromScreenType === 'quickTrip') {
    logEvent('VR_BUS_TRACKING_HOME_SCREEN_BOOK_TICKET', {
      homeRouteCode: params.routeCode,
      bookedRouteCode: routeCode,
    });
  }
  if (premium) return premium.selectedSlot && chooseSeats(tracking, premium.selectedSlot);

  const { source, destination } = model.selectedBusStops;
  if (isPrebooked)
    dispatch(
      setActiveFlowContext(
        premiumContextOf[selectActiveFlowContext(store.getState()) ?? ''] ?? 'nearbyBus_premium',
      ),
    );
  const isHandedOver = isPrebooked
    ? navigateToPremiumBusSourceDest(routeCode, source)
    : openOnward('singleModeTicketBooking', {
        routeCode,
        vehicleType: 'BUS',
        selectedSourceStopCode: source?.stopCode,
        selectedDestinationStopCode: destination?.stopCode,
        fromUniversalSearch: false,
        selectedRouteShortName: bus?.routeShortName ?? model.routeShortName,
        selectedServiceTier: bus?.serviceTier,
        selectedServiceName: bus?.serviceTierFullName,
      });
  if (isHandedOver) return;
  const destinationStop = trackedStopOf(destination);
  if (destinationStop) bookRideTo(tracking, destinationStop);
  else askForDestination();
}
