/*
 * Takes the rider from a tracked bus to the screen where its ticket is bought. `bookTicket` is the
 * entry: it settles the route, logs the press and then splits on whether premium data is present.
 * A premium trip needs a selected slot and goes through `chooseSeats`, which leads to seat
 * selection or, for some shuttles, to `confirmShuttle`. Other buses go to `openBusRoute`, with the
 * opening of the ticket booking screen as a callback. A missing route, slot or stop ends the
 * booking without a message.
 */
import { selectActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { logEvent } from '@/app/analytics/log-event';
import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { openBusRoute, routeRecordOf } from '../../buses/open-bus-tracking';
import { dayTripOf } from '../../buses/premium/day-trips';
import type { PremiumBusSlot } from '../../buses/premium/premium-slots';
import type { BusTrackingParams } from '../../buses/tracking-params';
import type { Tracking } from '../model/derive-tracking';

/**
 * Maps the active flow context to the flow that `openBusRoute` is given. A context that isn't
 * listed, or none at all, becomes `nearbyBus` in `bookTicket`.
 */
const flows: Record<string, 'universalSearch' | 'singleModeSearch'> = {
  universalSearch_bus: 'universalSearch',
  singleModeSearch: 'singleModeSearch',
};

/** Goes on to the payment of a trip whose seats have no numbers. */
function confirmShuttle({ model, premium }: Tracking, slot: PremiumBusSlot) {
  // `chooseSeats` has already returned if either stop code is missing, so of these defaults just
  // the names can take effect.
  const {
    sourceCode = '',
    sourceName = '',
    destinationCode = '',
    destinationName = '',
  } = model.resolvedStops;
  // `dayTripOf` takes the arrival and not the slot, so the arrival is found again by the slot's
  // id.
  const arrival = premium?.ui.premiumArrivals.find(({ id }) => id === slot.id);
  if (!premium || !arrival) return;
  navigate('shuttleConfirm', {
    routeCode: slot.routeCode,
    sourceStopCode: sourceCode,
    destinationStopCode: destinationCode,
    serviceTier: 'SHUTTLE',
    dayTrips: dayTripOf(arrival, premium),
    sourceName,
    destinationName,
    isBetweenStops: true,
  });
}

function chooseSeats(tracking: Tracking, slot: PremiumBusSlot) {
  const { model } = tracking;
  const { tripId, vehicleNumber, vehicleTagNumber, boardsAt, seatSelectionType } = slot;
  const { routeCode, routeShortName, journeyId } = model;
  const { sourceCode, destinationCode } = model.resolvedStops;
  if (!sourceCode || !destinationCode) return;
  logEvent('VR_PREMIUM_BUS_PRE_BOOK_BOOK_TICKET', {
    tripId,
    vehicleTagNumber,
    vehicleNumber,
    source: sourceCode,
    destination: destinationCode,
  });
  const serviceTier = routeRecordOf(routeCode)?.serviceType;
  // A shuttle goes straight to confirmation unless the rider picks the seat or the trip belongs to
  // a journey. `confirmShuttle` passes no journey id on, so a shuttle with a `journeyId` still
  // goes to `SeatSelectionScreen`, which receives it.
  if (serviceTier === 'SHUTTLE' && seatSelectionType !== 'USER_SELECTED' && !journeyId)
    return confirmShuttle(tracking, slot);
  navigate('SeatSelectionScreen', {
    tripId,
    vehicleNumber,
    journeyId,
    boardsAt,
    routeId: routeCode,
    fromStopCode: sourceCode,
    toStopCode: destinationCode,
    routeShortName: vehicleTagNumber ? `${routeShortName}(${vehicleTagNumber})` : routeShortName,
    serviceTier,
  });
}

export function bookTicket(tracking: Tracking, params: BusTrackingParams) {
  const { model, ui, premium } = tracking;
  // The selected bus is the one that is booked, also when it is of a similar route.
  const bus = [...ui.busStopOptions, ...ui.similarBusStopOptions, ...ui.busRoutes].find(
    option => option.isSelected,
  );
  // With no bus selected, the tracked route itself is booked.
  const routeCode = bus?.routeCode ?? model.routeCode;
  if (!routeCode) return;
  logEvent('VR_BUS_TRACKING_BOOK_TICKET', {
    routeCode,
    vehicleType: 'BUS',
    vehicleNumber: ui.selectedVehicleId,
  });
  if (params.isNearbyBus || params.fromScreenType === 'quickTrip') {
    logEvent('VR_BUS_TRACKING_HOME_SCREEN_BOOK_TICKET', {
      homeRouteCode: params.routeCode,
      bookedRouteCode: routeCode,
    });
  }
  // Premium trips never reach the ordinary booking below: without a selected slot this returns
  // too.
  if (premium) return premium.selectedSlot && chooseSeats(tracking, premium.selectedSlot);

  const { source, destination } = model.selectedBusStops;
  const flow = flows[selectActiveFlowContext(store.getState()) ?? ''] ?? 'nearbyBus';
  const from = source && { code: source.stopCode, name: source.stopName };
  openBusRoute({ routeCode, serviceTier: bus?.serviceTier, from, flow }, () =>
    navigate('singleModeTicketBooking', {
      routeCode,
      vehicleType: 'BUS',
      selectedSourceStopCode: source?.stopCode,
      selectedDestinationStopCode: destination?.stopCode,
      fromUniversalSearch: false,
      selectedRouteShortName: bus?.routeShortName ?? model.routeShortName,
      selectedServiceTier: bus?.serviceTier,
      selectedServiceName: bus?.serviceTierFullName,
    }),
  );
}
