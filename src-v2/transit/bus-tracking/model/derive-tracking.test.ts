/*
 * Checks the tracking rules from raw answers to finished cards, markers and notes, all at one
 * fixed moment. Small builders make buses, trips and routes on a straight line of seven stops, and
 * a helper runs the derivation for a rider going from C to E unless a test overrides part of the
 * input. Most expectations follow from three numbers: the next stop's delay, 200 seconds between
 * stops, and a stop's index in the line.
 */
import type {
  LiveVehicleInfo,
  RouteWithLiveVehicle,
  ScheduledVehicleInfo,
} from '@/api/entities/transit/route-serviceability';
import type { LatLong } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { resolveBusStripNote } from '../../buses/strip/strip-note';
import type { BusTrackingParams } from '../../buses/tracking-params';
import { busEntities } from '../map/bus-markers';
import { routePaths, stopMarkers } from '../map/route-drawing';
import { busDetailContent, similarRoutesFromOptions } from '../sheets/route/sheet-rules';
import { deriveTracking, type TrackingInput } from './derive-tracking';
import { buildStopEtaByIndex, getBookedTripStartInfo } from './times';
import { deriveEndTripCardState, isRiding } from './trip-phase';

/**
 * Ten in the morning by India's clocks, which the expected times below are counted from.
 */
const NOW = Date.parse('2026-12-26T04:30:00Z');
const CODES = [...'ABCDEFG'];
/**
 * Neighbouring stops are a hundredth of a degree of latitude apart, about 1.1 km. A rider's
 * latitude therefore tells the nearest stop: 13.0301 is at D, index 3.
 */
const routeStops = CODES.map((stopCode, i) => ({
  routeCode: 'R1',
  stopCode,
  stopName: `Stop ${stopCode}`,
  sequenceNum: i,
  lat: 13 + i / 100,
  lon: 77,
}));
const line = routeStops.map(({ lat, lon }) => ({ latitude: lat, longitude: lon }));

/**
 * Each further stop is 200 seconds later. A bus with the default 20 seconds to B reaches C in 220.
 */
const etas = (codes: readonly string[], firstSeconds: number) =>
  codes.map((stop_id, i) => {
    const unix = NOW / 1000 + firstSeconds + i * 200;
    return { stop_id, stopName: `Stop ${stop_id}`, arrival_time: unix, arrival_time_unix: unix };
  });

/** A bus that reaches the given stop next. */
const bus = (number: string, next: string, more: Partial<LiveVehicleInfo> = {}): LiveVehicleInfo => ({
  number,
  eta: etas(CODES.slice(CODES.indexOf(next)), 20),
  position: { lat: 13, lon: 77 },
  locationUTCTimestamp: '',
  serviceTierType: 'ORDINARY',
  ...more,
});

/**
 * A trip starts at A, so it is due at the rider's stop C 400 seconds after its start: the default
 * 600 gives 1000, and -400 gives exactly now.
 */
const trip = (
  vehicleNumber: string,
  startsIn = 600,
  more: Partial<ScheduledVehicleInfo> = {},
): ScheduledVehicleInfo => ({
  vehicleNumber,
  eta: etas(CODES, startsIn),
  serviceTierType: 'ORDINARY',
  ...more,
});

const route = (
  routeCode: string,
  liveVehicles: LiveVehicleInfo[],
  schedules: ScheduledVehicleInfo[] = [],
) => ({ routeCode, routeShortName: routeCode, liveVehicles, schedules });

// The store is shared by the tests and the city decides how times are written. The last test
// switches it, so each test starts from the same one.
beforeEach(() => dispatch(sessionActions.setOperatingCity('bangalore')));

/** The rider goes from C to E on R1. */
const track = (
  routes: RouteWithLiveVehicle[],
  params: BusTrackingParams = {},
  more: Partial<TrackingInput> = {},
) =>
  deriveTracking({
    params,
    serviceabilityData: { legs: [{ legOrder: 0, routeWithLiveVehicles: routes }] },
    route: { routeCode: 'R1', routeStops },
    plottedStops: routeStops,
    source: { code: 'C' },
    destination: { code: 'E' },
    selection: {},
    spotBookingWindowSecs: 0,
    findStation: () => undefined,
    now: NOW,
    ...more,
  });

// A bus that has passed C still makes the route live when there is nothing else, but gives way
// once the timetable has a trip. A trip due this very moment and one marked active don't count as
// scheduled, and neither does one that reaches C after E.
test.each<[string, RouteWithLiveVehicle[], BusTrackingParams?]>([
  ['route_live', [route('R1', [bus('1', 'B')])]],
  ['route_live', [route('R1', [bus('gone', 'F')])]],
  [
    'route_ScheduleOnCurrentRoute_LiveOnAlternate',
    [route('R1', [], [trip('1')]), route('R2', [bus('2', 'A')])],
  ],
  ['route_AllSchedule', [route('R1', [bus('gone', 'F')], [trip('1')])]],
  ['route_noLiveNoSchedule', [route('R1', []), route('R2', [bus('2', 'A')])]],
  [
    'route_noLiveNoSchedule',
    [route('R1', [], [trip('due now', -400), trip('running', 60, { isActiveTrip: true })])],
  ],
  ['multimodal_bus_tracking_fallback', [], { fromJourneyInfoScreen: true }],
  ['stop_live', [route('R2', [], [trip('1')])], { searchType: 'station' }],
  [
    'stop_fallback',
    [route('R2', [], [trip('the other way', 60, { eta: etas([...'EDC'], 60) })])],
    { searchType: 'station' },
  ],
  ['stop_fallback', [route('R1', [bus('1', 'B')])], { searchType: 'open' }],
])('the view state is %s (%#)', (state, ...[routes, params]) => {
  expect(track(routes, params).model.viewState).toBe(state);
});

test('cards run from the buses that have gone, by way of the coming ones, to the timetable', () => {
  const buses = [
    bus('far', 'A'),
    bus('just gone', 'D'),
    bus('here', 'C'),
    bus('ghost', 'F'),
    bus('old ghost', 'G'),
  ];
  // The trips are given out of order, and "far" also has a live bus, so its trip must not make a
  // second card. "old ghost" falls to the limit of two passed buses per route.
  const { ui } = track([route('R1', buses, [trip('later', 900), trip('far'), trip('next')])]);
  expect(
    ui.busStopOptions.map(each => [each.vehicleId, each.isMissed, each.stopsCount, each.busArrivalStatus]),
  ).toEqual([
    ['ghost', true, undefined, undefined],
    ['just gone', false, undefined, undefined],
    ['here', false, 0, 'boardNow'],
    ['far', false, 2, undefined],
    ['next', false, undefined, undefined],
    ['later', false, undefined, undefined],
  ]);
  expect(ui.selectedVehicleId).toBe('here');
});

// The cases vary who chose the bus and whether it was coming when it was stored. "far" reaches C
// in 420 seconds and "near" in 220, so keeping "far" shows that a choice outweighs the sooner bus.
// A chosen bus gives way if it was coming and has since passed, but stays if it had passed already
// when chosen.
test.each([
  ['the rider’s bus stays while it is coming', { vehicleId: 'far', isRidersChoice: true }, 'far'],
  [
    'a bus that has just passed gives way',
    { vehicleId: 'just gone', isRidersChoice: true, wasUpcoming: true },
    'near',
  ],
  ['so does one that passed unseen', { vehicleId: 'ghost', wasUpcoming: true }, 'near'],
  ['so does one that was shown while none was coming', { vehicleId: 'far', wasUpcoming: false }, 'near'],
  ['a ghost that the rider chose stays', { vehicleId: 'ghost', isRidersChoice: true }, 'ghost'],
  ['a bus that is no more gives way', { vehicleId: 'vanished', isRidersChoice: true }, 'near'],
])('%s', (_, selection, selected) => {
  const routes = [route('R1', [bus('far', 'A'), bus('near', 'B'), bus('just gone', 'D'), bus('ghost', 'F')])];
  const first = track(routes, {}, { selection });
  expect(first.ui.selectedVehicleId).toBe(selected);
  // The flow stores the selection while it renders: a new object each time would make it render forever.
  expect(track(routes, {}, { selection: first.selection }).selection).toBe(first.selection);
});

test('a rider who has a quarter of an hour to walk is shown the bus that they can catch, and keeps one that they have chosen', () => {
  const [here, aKilometreAway] = [
    { lat: 13.02, lon: 77 },
    { lat: 13.0291, lon: 77 },
  ];
  // The live bus is at C in 220 seconds. The trips add 400 seconds to their start, which makes 600
  // and 1600 seconds, or 10 and about 27 minutes. A walk of a quarter of an hour rules out the
  // first two.
  const routes = [route('R1', [bus('in 3 min', 'B')], [trip('in 10 min', 200), trip('in 27 min', 1200)])];
  const selected = (rider: LatLong | undefined, selection = {}) => track(routes, {}, { rider, selection });
  const first = selected(undefined);
  expect([first, selected(here)].map(({ ui }) => ui.selectedVehicleId)).toEqual(['in 3 min', 'in 3 min']);
  // The position comes after the first answer.
  const later = selected(aKilometreAway, first.selection);
  expect(later.ui.selectedVehicleId).toBe('in 27 min');
  expect(selected(aKilometreAway, later.selection).selection).toBe(later.selection);
  // The same selection marked as the rider's own is kept, although they can't walk to the stop in
  // time.
  const chosen = { ...first.selection, isRidersChoice: true };
  expect(selected(aKilometreAway, chosen).ui.selectedVehicleId).toBe('in 3 min');
});

describe('a booked bus', () => {
  const booked: BusTrackingParams = { trackingMode: 'PostBooking', vehicleNumber: '1', tripId: 'WB-1-4' };
  // The unbooked bus is listed first and also comes to C, so a test fails if the first bus is
  // taken instead of the booked one.
  const on = (next: string, currentTripId = 'WB-1-4') => [
    route('R1', [bus('other', 'B'), bus('1', next, { currentTripId })]),
  ];

  // The booked trip is number 4 of its waybill, so trips 2, 3 and 5 are offsets of -2, -1 and 1.
  // Only -1 sets the previous-trip flag. On the booked trip the next stop decides: C is still
  // coming, E is past the source, and F is past the destination.
  test.each([
    ['two trips before', on('F', 'WB-1-2'), ['bookedBusOnAnotherTrip']],
    ['on the trip before', on('F', 'WB-1-3'), ['bookedBusOnAnotherTrip', 'isPremiumPreviousTrip']],
    ['on the day before, with another waybill', on('G', 'WB-0-4'), ['bookedBusOnAnotherTrip']],
    ['coming', on('C'), []],
    ['under way', on('E'), ['bookedBusPassedSource']],
    ['past the destination', on('F'), ['bookedBusPassedSource', 'bookedBusPassedDestination']],
    [
      'on a later trip',
      on('A', 'WB-1-5'),
      ['bookedBusPassedSource', 'bookedBusPassedDestination', 'busPassedDestinationNextStop'],
    ],
  ])('%s', (_, routes, flags) => {
    // Gathers each true flag whose name fits, so an unexpected one fails the test as well. The
    // expected lists must follow the order of the model's keys.
    const set = Object.entries(track(routes, booked).model).filter(
      ([name, is]) => is === true && /^bookedBus|^busPassed|Previous/.test(name),
    );
    expect(set.map(([name]) => name)).toEqual(flags);
  });

  // Neither form gives a trip to compare, so the start time and the check-in decide. The bus is
  // next due at G, well past E, which would end the ticket if its position alone counted.
  test.each([undefined, 'WB9/3'])(
    'whose trip can’t be told (%s) ends no ticket that wasn’t used',
    currentTripId => {
      const ends = (startsInHours: number, isCheckedIn: boolean) => {
        const tripStartTime = new Date(NOW + startsInHours * 3_600_000).toISOString();
        const booking = { isCheckedIn };
        const { model } = track(
          [route('R1', [bus('1', 'G', { currentTripId })])],
          { ...booked, tripId: 'WB7/1', tripStartTime },
          { booking },
        );
        return [model.bookedBusPassedSource, model.busPassedDestinationNextStop];
      };
      // Five hours before the start and not checked in, the bus is taken to be on an earlier trip.
      // After the start it may be the booked one, but the ticket ends only for a rider who has
      // checked in. Twelve minutes before the start even a checked-in rider keeps it.
      expect(ends(5, false)).toEqual([false, false]);
      expect(ends(-1, false)).toEqual([true, false]);
      expect(ends(-1, true)).toEqual([true, true]);
      expect(ends(0.2, true)).toEqual([true, false]);
    },
  );

  test('counts as past the route’s last stop once it is there, since it reports no more after that', () => {
    const toTheEnd = { destination: { code: 'G' } };
    // Only G is left in the list in both cases, so the seconds alone must tell a bus on its way
    // there from one that has arrived.
    const hasPassed = (seconds: number) =>
      track(
        [route('R1', [bus('1', 'G', { currentTripId: 'WB-1-4', eta: etas(['G'], seconds) })])],
        booked,
        toTheEnd,
      ).model.busPassedDestinationNextStop;
    expect([hasPassed(90), hasPassed(10)]).toEqual([false, true]);
  });

  describe('of a round trip, whose route ends where it began', () => {
    const [first] = routeStops as [(typeof routeStops)[0]];
    // Eight stops, with A at both index 0 and index 7. Looking a stop up by its code alone would
    // find the wrong A for half of these cases.
    const round = [...routeStops, { ...first, sequenceNum: 7 }];
    const roundTrip = {
      destination: { code: 'A' },
      route: { routeCode: 'R1', routeStops: round },
      plottedStops: round,
    };

    test.each([
      ['D', 4],
      ['G', 1],
      ['A', 0],
    ])('takes its rider from C to the end, also when it reaches %s next', (next, stopsLeft) => {
      // With A next, just the closing call is left. Slicing the codes from A would give the whole
      // round again.
      const ahead = next === 'A' ? ['A'] : [...CODES.slice(CODES.indexOf(next)), 'A'];
      const reported = bus('1', 'A', { currentTripId: 'WB-1-4', eta: etas(ahead, 90) });
      const { model, ui } = track([route('R1', [reported])], booked, roundTrip);
      expect([model.bookedBusPassedSource, model.bookedBusPassedDestination]).toEqual([true, false]);
      expect(ui.busStopOptions.map(each => each.stopsCount)).toEqual([stopsLeft]);
      // The bus's index is the route's length less the stops ahead: five ahead of eight puts it at
      // 3, and the closing A alone at 7, not 0.
      expect(busDetailContent(model, '1')).toMatchObject({
        currentLocationStopIndex: round.length - ahead.length,
        finalDestinationStopIndex: 7,
      });
    });

    // The rider goes from A to C, so A as the next stop may be the end of one round or the start
    // of the next, and neither counts as passed. There is no trip id here, which leaves the stops
    // ahead to decide. With E next, C and the stop after it are both behind.
    test.each([
      ['the end of its last round', ['A'], [false, false, false]],
      ['its first stop', [...CODES, 'A'], [false, false, false]],
      ['the second stop', [...CODES.slice(1), 'A'], [true, false, false]],
      ['the second stop after theirs', [...CODES.slice(4), 'A'], [true, true, true]],
    ])(
      'keeps the ticket of who boards at its terminus until they are there: next is %s',
      (_, ahead, passed) => {
        const { model } = track(
          [route('R1', [bus('1', 'A', { eta: etas(ahead, 20) })])],
          { trackingMode: 'PostBooking', vehicleNumber: '1' },
          { ...roundTrip, source: { code: 'A' }, destination: { code: 'C' }, booking: { isCheckedIn: true } },
        );
        expect([
          model.bookedBusPassedSource,
          model.bookedBusPassedDestination,
          model.busPassedDestinationNextStop,
        ]).toEqual(passed);
      },
    );

    test('lists its way to who waits at the terminus', () => {
      const coming = bus('1', 'F', { eta: etas(['F', 'G', 'A'], 90) });
      const { model } = track([route('R1', [coming])], {}, { ...roundTrip, source: { code: 'A' } });
      // The waiting rider's A must be the one at index 7, ahead of the bus, and not the one at 0
      // where the route begins.
      expect(busDetailContent(model, '1')).toMatchObject({
        currentLocationStopIndex: 5,
        approachingDestinationStopIndex: 6,
        finalDestinationStopIndex: 7,
      });
    });

    test('is blue on the map where its rider rides', () => {
      const ring = round.map(({ lat, lon }) => ({ latitude: lat, longitude: lon }));
      // The second path is the blue one when the line is split. If it weren't split, the second
      // would be the full ring and the comparison would fail.
      const blue = (from: string, to: string) =>
        routePaths(
          ring,
          track([], booked, { ...roundTrip, source: { code: from }, destination: { code: to } }).model,
          false,
        )[1]?.coordinates;
      expect([blue('C', 'A'), blue('A', 'C')]).toEqual([ring.slice(2), ring.slice(0, 3)]);
    });

    test('goes by its rider while it doesn’t report', () => {
      const { ui, model } = track([route('R1', [])], booked, {
        ...roundTrip,
        booking: { isCheckedIn: true },
        rider: { lat: 13.0501, lon: 77.001 },
      });
      // The rider is nearest to F at index 5, two stops before the closing A at 7.
      expect(ui.busStopOptions).toMatchObject([{ stopsCount: 2 }]);
      expect(busDetailContent(model, '1').currentLocationStopIndex).toBe(5);
    });
  });

  test('that calls twice where its rider boards doesn’t come for them again', () => {
    // The route calls at A, B, C, B, D and E. With B, D, E ahead, B is still in the bus's list,
    // yet it is the second call, so the boarding stop must count as passed.
    const detour = [...'ABCBDE'].flatMap(code => routeStops.filter(({ stopCode }) => stopCode === code));
    const passed = (ahead: string) =>
      track([route('R1', [bus('1', 'B', { currentTripId: 'WB-1-4', eta: etas([...ahead], 90) })])], booked, {
        source: { code: 'B' },
        route: { routeCode: 'R1', routeStops: detour },
        plottedStops: detour,
      }).model.bookedBusPassedSource;
    expect(['BCBDE', 'CBDE', 'BDE'].map(passed)).toEqual([false, true, true]);
  });

  test('is followed to the boarding stop, and from there to the destination', () => {
    // The bus is still to reach C in the first case, so its way is listed up to index 2; once past
    // C, up to E at index 4.
    const ends = (next: string) =>
      busDetailContent(track(on(next), booked).model, '1').finalDestinationStopIndex;
    expect([ends('B'), ends('D')]).toEqual([2, 4]);
  });

  test('that starts tomorrow has one card, with its departure in India’s time', () => {
    const { ui } = track([route('R1', [])], { ...booked, tripStartTime: '2026-12-27T03:30:00Z' });
    expect(ui.busStopOptions).toMatchObject([
      { vehicleId: '1', busFirstStopName: 'Stop A', originDepartureTime: '9:00 AM' },
    ]);
  });

  test('that doesn’t report is where its rider is', () => {
    const tracking = track([route('R1', [])], booked, {
      booking: { isCheckedIn: true },
      rider: { lat: 13.0301, lon: 77.001 },
    });
    // From beside D to E is about 1,106 metres, rounded to the nearest 50 and shown as 1.1 km. The
    // marker is put on the line at D, not at the rider's own position a little to the side.
    expect(tracking.ui.busStopOptions).toMatchObject([{ stopsCount: 1, timeOrInfo: '1.1 km' }]);
    expect(busEntities(tracking, line, () => {})).toMatchObject([{ id: '1', location: line[3] }]);
  });

  describe('of another line, which the rider took instead', () => {
    // The booked vehicle runs on R2 while the tracked route is R1, which has a bus of its own to
    // be ignored.
    const aboard = (ahead: readonly string[], rider?: TrackingInput['rider']) =>
      track(
        [route('R1', [bus('other', 'B')]), route('R2', [bus('1', 'A', { eta: etas(ahead, 90) })])],
        { trackingMode: 'PostBooking', vehicleNumber: '1' },
        { booking: { isCheckedIn: true }, rider },
      );

    test('is followed to their stop, also where it calls at stops of its own', () => {
      const { model, ui } = aboard(['X', 'D', 'E', 'Y']);
      expect([isRiding(model), model.bookedBusPassedDestination]).toEqual([true, false]);
      // X isn't a stop of R1 but still counts, so E is two stops away in the bus's own list. In
      // the next test E is missing from that list, and the rider's place beside D gives one stop
      // instead.
      expect(ui.busStopOptions).toMatchObject([{ vehicleId: '1', routeCode: 'R2', stopsCount: 2 }]);
    });

    test('is where its rider is if it doesn’t call there', () => {
      const { model, ui } = aboard(['X', 'Y'], { lat: 13.0301, lon: 77.001 });
      expect(isRiding(model)).toBe(true);
      expect(ui.busStopOptions).toMatchObject([{ vehicleId: '1', stopsCount: 1 }]);
    });
  });

  test('of the other direction takes its rider back past the stops before their own', () => {
    const stopsLeftAt = (lat: number) =>
      track([route('R1', [])], booked, { booking: { isCheckedIn: true }, rider: { lat, lon: 77.001 } }).ui
        .busStopOptions[0]?.stopsCount;
    // The rider is beside C, B and then A. The count runs from there to E and grows on the way
    // back, with no stop at the boarding index.
    expect([13.0201, 13.0101, 13.0001].map(stopsLeftAt)).toEqual([2, 3, 4]);
  });

  test('that its rider has left is over, wherever they both are by now', () => {
    // Neither a bus nor a position is given, so the arrival mark alone has to end the trip.
    const { model } = track([route('R1', [])], booked, { booking: { isCheckedIn: true, hasArrived: true } });
    expect([isRiding(model), deriveEndTripCardState(model, []).showEndTripCard]).toEqual([true, true]);
  });

  test('of an ordinary ticket leaves out the trips of better buses', () => {
    // The cooled bus starts sooner, so it would be listed first if the ticket's tier were not
    // looked at.
    const routes = [route('R1', [], [trip('plain'), trip('cooled', 300, { serviceTierType: 'AC' })])];
    const { ui } = track(
      routes,
      { trackingMode: 'PostBooking' },
      { booking: { isCheckedIn: false, serviceTierType: 'ORDINARY' } },
    );
    expect(ui.busStopOptions.map(each => each.vehicleId)).toEqual(['plain']);
  });
});

test('the map is blue between the rider’s stops, tells the next two buses, and leaves out a stop at 0, 0', () => {
  // The arrival times are 0, so the minutes must come from the seconds to arrival.
  const waits = (minutes: number) => [
    { stop_id: 'C', arrival_time: 0, arrival_time_unix: 0, eta_seconds: minutes * 60 },
  ];
  const buses = [9, 2, 5].map(minutes => bus(`in ${minutes}`, 'C', { eta: waits(minutes) }));
  const plottedStops = routeStops.map(stop => (stop.stopCode === 'D' ? { ...stop, lat: 0, lon: 0 } : stop));
  const { model } = track([route('R1', buses)], {}, { plottedStops });

  // Grey, blue, grey and the full line. Neighbouring stretches share their end point, C or E, so
  // the drawn line has no gaps.
  expect(routePaths(line, model, false).map(path => path.coordinates)).toEqual([
    line.slice(0, 3),
    line.slice(2, 5),
    line.slice(4),
    line,
  ]);
  const markers = stopMarkers(model, 'R1', () => {});
  // D has no usable position and gets no dot, while C and E are left out of the dots because they
  // have pins of their own.
  expect(markers.map(({ id }) => id)).toEqual([
    'stop-B',
    'stop-F',
    'source-stop-C',
    'destination-stop-E',
    'start-stop-A',
    'end-stop-G',
  ]);
  expect(markers[2]).toMatchObject({ primaryEtaMinutes: 2, secondaryEtaMinutes: 5 });
});

test('stop times follow the route, and skip what is out of order or over', () => {
  const list = [...etas(['A'], -3600), ...etas(['C', 'B', 'D'], 60)];
  // A's time is an hour past. B comes before C on the route but is timed after it, so it is
  // skipped, and D at 460 seconds is 10:07.
  expect(buildStopEtaByIndex(CODES, list, NOW)).toEqual({ 2: '10:01 AM', 3: '10:07 AM' });
});

test('similar routes are listed once, by the numbers in their codes', () => {
  const options = [
    ['10', 'R10'],
    ['10', ''],
    ['2', 'R2A'],
    ['2', 'R2'],
  ].map(([routeShortName = '', routeCode = '']) => ({ routeShortName, routeCode }));
  // One entry remains for each short name: R2 is taken over R2A, and the route with an empty code
  // is dropped. Ordered as text, R10 would come before R2.
  expect(similarRoutesFromOptions(options).map(each => each.routeCode)).toEqual(['R2', 'R10']);
});

// A status such as "just missed" outweighs the stop count, a blank stop name gives a note without
// a name, and for five stops the presence of a time picks between two notes. A count of -1 still
// yields a note.
test.each([
  [false, 'boardNow', 0, 'Domlur', '9:05', 'BoardNow'],
  [true, 'justMissed', 0, 'Domlur', '', 'BusHasCrossedYourPickupStop'],
  [true, undefined, 1, 'Domlur', '9:05', 'BusArrivingAtStop'],
  [false, undefined, 1, ' ', '', 'YourStopIsAfterNextStop'],
  [false, 'busCrossed', 0, 'Domlur', '9:05', 'YouNeedToGetDownAtNextStation'],
  [true, undefined, 5, 'Domlur', '9:05', 'BusArrivesAtStopAtTime'],
  [true, undefined, 5, 'Domlur', '', 'BusIsStopsAwayFromStop'],
  [true, undefined, -1, 'Domlur', '', 'BusIsOnItsWayToStop'],
] as const)(
  'the strip’s note: waiting %s, %s, %d stops to "%s" at "%s"',
  (isBoardingContext, busArrivalStatus, noOfStops, stopName, stopTime, key) => {
    expect(
      resolveBusStripNote({ isBoardingContext, busArrivalStatus, noOfStops, stopName, stopTime }).textKey,
    ).toBe(key);
  },
);

// The same instant is past midnight in one city and the evening before in the other, so the time,
// the date and the days ahead must all use the city's clock.
test.each([
  ['bangalore', '12:40 AM', '27 Dec', 1],
  ['amsterdam', '8:10 PM', '26 Dec', 0],
])('a booked bus starts by the clocks of %s', (city, time, dateLabel, daysAhead) => {
  dispatch(sessionActions.setOperatingCity(city));
  expect(getBookedTripStartInfo('2026-12-26T19:10:00Z', NOW)).toEqual({ time, dateLabel, daysAhead });
});
