/*
 * Tests the leg helpers together on sample legs: what a booking and tracking status allow, how leg
 * orders rank and step, and how legs over several lines split, join, end and merge. The metro leg
 * with a change and the bus leg before it are shared by several tests, which spread or split them
 * into new objects instead of changing them.
 */
import { booked, legBy, line, stopNamed } from '@/devtools/journey-simulation/sample-legs';
import { transformSortedRouteToJourneyRoutes } from '../spare/line-changes';
import { canBookLeg } from '../tickets/ticket-status';
import { mapLegToVehicleState } from '../tickets/vehicle-state-of-leg';
import { combineSplitLegs, splitConnectedLeg } from './connected-legs';
import { compareLegOrders, createLegOrder, getNextLegOrder, getPreviousLegOrder } from './leg-order';
import {
  getDestinationLatLon,
  getJourneyLegDestination,
  getlocationAPIEntitySourceOrDestination,
} from './leg-places';
import { sortRoutes } from './leg-routes';
import * as status from './leg-status';
import { getLegTickets, getTicketsFromLegs } from './leg-tickets';
import { mergeTrackedLegs, type TrackedLeg } from './tracked-legs';

/**
 * Both lines touch at B, so a result that names B as an end of the whole leg has picked the wrong
 * line.
 */
const lines = [line(1, 'A', 'B', { platformNumber: '1' }), line(2, 'B', 'C', { platformNumber: '3' })];
const withChange = legBy('Metro', 2, { routeInfo: lines, tickets: ['qr'] });
const bus = legBy('Bus', 1, { originStop: stopNamed('X'), destinationStop: stopNamed('A') });

describe('the status of a leg', () => {
  // The order of these keys matters: the names of the checks that pass are joined in this order
  // and compared with the table's text as a whole.
  const tests = {
    book: canBookLeg,
    cancel: status.canCancelLeg,
    confirmed: status.isBookingConfirmed,
    ongoing: status.isLegOngoing,
    completed: status.isLegCompleted,
    cancelled: status.isLegCancelled,
    failed: status.isLegFailed,
    pending: status.isBookingPendingOrFailed,
    priced: status.shouldIncludeInPriceCalculation,
  };

  // Each row gives the booking status, the tracking status, the checks that hold and the vehicle
  // state. Only FRFS failures count as pending and priced, so the failed TaxiEstimate row has
  // neither word. Confirming a booking allows cancelling until tracking says Ongoing.
  test.each([
    ['Initial BOOKING_PENDING', 'InPlan', 'book pending', 'VEHICLEBOOKINGPENDING'],
    ['TaxiEstimate GOT_DRIVER_QUOTE', 'InPlan', '', 'SEARCHINGFORVEHICLE'],
    ['TaxiEstimate CANCELLED', 'InPlan', 'book cancelled failed', 'RIDESKIPPED'],
    ['TaxiRide INPROGRESS', 'InPlan', 'book ongoing priced', 'RIDESTARTED'],
    ['TaxiRide CANCELLED', 'InPlan', 'confirmed cancelled priced', 'VEHICLEBOOKINGPENDING'],
    ['FRFSBooking FAILED', 'InPlan', 'book failed pending priced', 'VEHICLEBOOKINGPENDING'],
    ['FRFSBooking CANCEL_INITIATED', 'InPlan', 'book priced', 'VEHICLEBOOKINGPENDING'],
    ['FRFSBooking TECHNICAL_CANCEL_REJECTED', 'InPlan', '', 'VEHICLEISARRIVING'],
    ['FRFSBooking CONFIRMING', 'InPlan', 'cancel confirmed priced', 'VEHICLEISARRIVING'],
    ['FRFSBooking CONFIRMING', 'Ongoing', 'confirmed ongoing priced', 'RIDESTARTED'],
    ['FRFSBooking CONFIRMED', 'Finished', 'confirmed completed priced', 'RIDEREACHEDDESTINATION'],
    ['FRFSTicket USED', 'InPlan', 'confirmed completed priced', 'RIDEREACHEDDESTINATION'],
  ])('%s, tracked as %s', (booking, trackingStatus, holding, vehicleState) => {
    // The leg is a bus even in the taxi rows, so these rows test the status tables and not the
    // travel mode.
    const leg = legBy('Bus', 0, { trackingStatus }, { bookingStatus: booked(booking) });
    const passed = Object.entries(tests).flatMap(([name, holds]) => (holds(leg) ? name : []));
    expect(passed.join(' ')).toBe(holding);
    expect(mapLegToVehicleState(leg)).toBe(vehicleState);
  });

  test('each line has its own, and the last one speaks for the leg', () => {
    const routeInfo = [line(1, 'A', 'B'), line(2, 'B', 'C', { trackingStatus: 'Finished' })];
    const leg = legBy('Metro', 0, { routeInfo });
    const asked = [undefined, 1, 2, 3].map(subOrder => status.getTrackingStatusForLeg(leg, subOrder));
    expect(asked).toEqual(['Finished', 'InPlan', 'Finished', 'InPlan']);
  });
});

test('leg orders rank by number and step through the lines of a leg', () => {
  // A missing line number ranks as 1, which puts "2" before "2-2"; sorted as text, "10" would come
  // first.
  expect(['10', '2-2', '9', '2'].sort(compareLegOrders)).toEqual(['2', '2-2', '9', '10']);
  const legs = ['1', '2-1', '2-2', '3'].map(legOrder => ({ staticInfo: { legOrder } }));
  const orders = ['1', '2-1', '2-2', '3', 'x'];
  // After "2-1" both "2-2" and "3" qualify, and the search takes whichever it meets first, so
  // these legs must be in journey order. "x" has no number and matches nothing.
  const next = orders.map(order => getNextLegOrder(legs, order)?.staticInfo.legOrder);
  // The list is reversed because this lookup sorts a copy for itself. For "1" the index becomes -1
  // and for the unknown "x" -2, and both read as undefined.
  const previous = orders.map(order => getPreviousLegOrder(legs.toReversed(), order)?.staticInfo.legOrder);
  expect(next).toEqual(['2-1', '2-2', '3', undefined, undefined]);
  expect(previous).toEqual([undefined, '1', '2-1', '2-2', undefined]);
});

test('a leg with a change splits into its lines and joins again', () => {
  // The lines go in backwards to show that splitting sorts them by their number.
  const pieces = splitConnectedLeg(legBy('Metro', 2, { routeInfo: lines.toReversed(), tickets: ['qr'] }));
  expect([bus, ...pieces].map(createLegOrder)).toEqual(['1', '2-1', '2-2']);
  // The extra metro leg shares order 1 with the bus but not its mode, so the bus, which comes
  // earlier in the input, stays and the metro leg is dropped. The two pieces of order 2 become one
  // leg again.
  expect(combineSplitLegs([...pieces, bus, { ...withChange, order: 1 }])).toEqual([bus, withChange]);
  // Joining keeps the first piece's tickets and replaces only its lines, so the repeated ticket
  // counts once; read straight from the pieces, it appears twice.
  expect(getTicketsFromLegs(pieces).metro).toEqual(['qr']);
  expect(getLegTickets({ legs: pieces }).metro).toEqual(['qr', 'qr']);
});

test('a leg with a change ends at its last line', () => {
  expect(getJourneyLegDestination(withChange)).toBe('C');
  expect(getlocationAPIEntitySourceOrDestination(withChange, false)?.area).toBe('C');
  expect(getDestinationLatLon([])).toEqual({ destinationLat: 0, destinationLon: 0 });
  expect(transformSortedRouteToJourneyRoutes(lines)).toMatchObject([
    {
      type: 'SWITCH_STATION_START_JOURNEY',
      destinationStation: 'B',
      platformNumber: '1',
      isChangeStation: false,
    },
    {
      type: 'DESTINATION_JOURNEY',
      sourceStation: 'B',
      platformNumber: '3',
      isChangeStation: true,
      lastStop: 'C',
    },
  ]);
});

test('the tracked lines of a leg merge into one', () => {
  const tracked = (legOrder: string, from: string, to: string): TrackedLeg => ({
    legOrder,
    travelMode: 'Metro',
    origin: { stationName: from, stopCode: from },
    destination: { stationName: to, stopCode: to },
    lineColor: [legOrder],
    distance: 100,
  });
  // The input is out of order on purpose. The lone "1-1" keeps its name, while both lines of leg 2
  // become "2": distances add up to 200 and the shared stop B is listed once.
  const merged = mergeTrackedLegs([
    tracked('2-2', 'B', 'C'),
    tracked('1-1', 'X', 'A'),
    tracked('2-1', 'A', 'B'),
  ]);
  expect(merged).toMatchObject([
    { legOrder: '1-1', allSourceStations: ['X'] },
    {
      legOrder: '2',
      origin: { stopCode: 'A', stationName: undefined },
      destination: { stopCode: 'C' },
      lineColor: ['2-1', '2-2'],
      distance: 200,
      allSourceStations: ['A', 'B', 'C'],
    },
  ]);
});

test('tracked buses come first, those without a time last among them', () => {
  const availableRoutes = [
    { source: 'GTFS', routeTimings: [300] },
    { source: 'LIVE', routeTimings: [] },
    { source: 'LIVE', routeTimings: [500] },
  ];
  // The expected order is exactly the input reversed: LIVE at 500, LIVE without a time, then GTFS,
  // although its 300 is the shortest wait.
  expect(sortRoutes({ availableRoutes })).toEqual(availableRoutes.toReversed());
});
