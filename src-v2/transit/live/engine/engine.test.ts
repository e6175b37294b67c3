/*
 * Puts simulated riders through the live journey and checks the leg states, arrival times, pop-ups
 * and screen views that come out. Most legs lie on one straight line of 4 km, so a rider's place
 * is a number of metres east of its start. Many tests call `step` in a loop and hand the returned
 * legs to the next call, because what a leg has been through decides what the same position means
 * later. The engine is given its time as an argument, counted from `NOW`; where no time can be
 * passed, as with the view and pop-up rules, fixes that must look fresh are stamped with
 * `Date.now()`.
 */
import { act, renderHook } from '@testing-library/react-native';
import { store } from '@/app/store/store';
import { booked, legBy, sampleJourney } from '@/devtools/journey-simulation/sample-legs';
import { MOCKDATA } from '@/devtools/journey-simulation/use-mock-journey';
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import { hostEvents } from '@/platform/host/host-events';
import { freshApp } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { journeyActions } from '../../journey/journey-slice';
import {
  APPROACHING,
  type LiveJourneyLeg,
  MISSED,
  RIDING,
  type RiderLocation,
  type RouteStop,
  UNBOOKED,
  type UserState,
} from '../../journey/live-leg';
import type { VehicleState } from '../../legs/vehicle-state';
import { roadAhead } from '../../live-screens/map/detail-route';
import { stepsTo } from '../../live-screens/map/use-map-route-tracking';
import { journeyPopupRules } from '../../live-screens/popups/popup-rules';
import type { TransitMode } from '../../modes/modes';
import { isLikelyUnderground, withoutWildFixes } from './checks/fixes';
import { identifyTrain, identifyTrainFromStation } from './checks/identify-train';
import { filterExtraWaypoints, findNextStop } from './checks/route-geometry';
import { stationLeftTooSoon } from './checks/verdicts';
import type { JourneyHandlerContext } from './handlers/handler-context';
import { onLegManualUpdate } from './handlers/leg-handlers';
import { formatGateDescription, parseExitGate } from './legs/leg-descriptions';
import { calculateEta, calculateTravelTimeFromStops } from './legs/travel-times';
import { getBusFleetInfo } from './props/overview-props';
import { journeyRules } from './rules/journey-rules';
import { applyRules, matchingRules } from './rules/match-rule';
import { step } from './step';
import { withFix } from './tracking/location-history';
import { updateLocationHistoryForStatus, useLocationStatusContext } from './tracking/location-status';
import { useJourneyNotificationSync } from './tracking/use-journey-refresh';

/**
 * Months count from zero, so this is 3 March, nine o'clock local time. Timetables, fixes and
 * expected arrivals are offsets from it, so results don't hang on when the tests run.
 */
const NOW = new Date(2026, 2, 3, 9).getTime();
const START = { lat: 12.97, lon: 77.6 };
const east = (metres: number) => destinationPoint(START, 90, metres);
/**
 * The age is in seconds and goes back from `NOW`. A loop that moves the clock on passes a negative
 * age: `fixAt(20, -1800)` is stamped 30 minutes after `NOW`, and so is fresh for a step at that
 * time.
 */
const fixAt = (metres: number, age = 0, accuracy = 10) => ({
  ...east(metres),
  accuracy,
  timestamp: NOW - age * 1000,
});
/** A rider who has been watched long enough for their pace to be known. */
const standingAt = (metres: number, age = 0) => [fixAt(metres, age + 30), fixAt(metres, age)];

/** Five stops a kilometre and 100 seconds apart. */
const stops: RouteStop[] = [0, 1, 2, 3, 4].map(i => ({
  ...east(i * 1000),
  stopCode: `S${i}`,
  name: `S${i}`,
  sequenceNum: i + 1,
  timeFromPrev: 100,
}));
/**
 * 81 points 50 m apart make 80 gaps, or 4,000 m, so the path ends exactly at S4.
 */
const line = Array.from({ length: 81 }, (_, i) => east(i * 50));

/**
 * Builds a leg from S0 to S4 that is still waited for. Departures are seconds from `NOW`, and
 * negative ones have already left. Legs that follow each other still share this one line, so a
 * test in which the place of the second leg matters has to move its origin itself.
 */
function legOf(
  transitMode: TransitMode,
  more: Partial<LiveJourneyLeg> = {},
  legOrder = '0',
  departures: number[] = [],
): LiveJourneyLeg {
  const base = MOCKDATA[0] as LiveJourneyLeg;
  // This object, with its origin and destination, is new for each call, so tests may write to it
  // without changing another leg. The stops and the line are shared by all legs and must be
  // replaced, not altered.
  const staticInfo = {
    ...base.staticInfo,
    legOrder,
    stops,
    onRouteStops: stops,
    routeWaypoints: line,
    preDestination: stops[3],
    selectedQuoteId: 'quote',
    origin: { stopCode: 'S0', stationName: 'S0', latLong: east(0) },
    destination: { stopCode: 'S4', stationName: 'S4', latLong: east(4000) },
    filteredRouteWaypoints: filterExtraWaypoints(line, east(0), east(4000), stops),
    timetable: departures.map(seconds => ({ id: '', time: NOW + seconds * 1000 })),
  };
  // The overrides come last and are not merged in depth: a `staticInfo` or `realTimeInfo` among
  // them replaces the whole object. Tests that change one field of these therefore spread the old
  // object first.
  return {
    ...base,
    staticInfo,
    transitMode,
    displayTransitType: transitMode,
    userState: 'WAITING',
    vehicleState: 'NOLIVEDATA',
    bookingStatus: { tag: 'FRFSTicket', contents: 'ACTIVE' },
    ...more,
  };
}

const riding = { userState: 'INVEHICLE', vehicleState: 'RIDESTARTED' } as const;

beforeEach(freshApp);

// Each row is a single step at `NOW` without live vehicles. The end lies at 4,000 m, so
// `fixAt(3750)` is 250 m short of it and `fixAt(4200)` is 200 m past it. The rows also pin down
// differences between modes: 10 m from the end a taxi ride still runs, while a walk is over at 90
// m.
test.each<[string, LiveJourneyLeg, ReturnType<typeof fixAt>, VehicleState]>([
  ['a walk 250 m from its end', legOf('WALK'), fixAt(3750), 'RIDESTARTED'],
  ['a walk 150 m from its end', legOf('WALK'), fixAt(3850), 'RIDECLOSETODESTINATION'],
  ['a walk 90 m from its end', legOf('WALK'), fixAt(3910), 'RIDEREACHEDDESTINATION'],
  [
    'a walk that only a coarse fix puts at its end',
    legOf('WALK', riding),
    fixAt(4000, 0, 500),
    'RIDESTARTED',
  ],
  [
    'a taxi without a driver, at its end',
    legOf('AUTO', { vehicleState: 'NODRIVERFOUND' }),
    fixAt(3950),
    'RIDEREACHEDDESTINATION',
  ],
  ['a taxi ride at its end', legOf('AUTO', riding), fixAt(3990), 'RIDESTARTED'],
  ['a bus two minutes from its stop', legOf('BUS', riding), fixAt(3400), 'RIDECLOSETODESTINATION'],
  ['a bus less than a minute from its stop', legOf('BUS', riding), fixAt(3800), 'RIDECLOSETODESTINATION'],
  ['a bus at its stop', legOf('BUS', riding), fixAt(3910), 'ARRIVEDATSTATIONPLATFORM'],
  ['a rider seen past their bus stop', legOf('BUS', riding), fixAt(4200), 'ARRIVEDATSTATIONPLATFORM'],
  ['a train a minute from its station', legOf('SUBWAY', riding), fixAt(3200), 'RIDECLOSETODESTINATION'],
  ['a train at its platform', legOf('SUBWAY', riding), fixAt(3900), 'ARRIVEDATSTATIONPLATFORM'],
  [
    'the same without a ticket',
    legOf('SUBWAY', { ...riding, bookingStatus: { tag: 'Initial', contents: 'BOOKING_PENDING' } }),
    fixAt(3900),
    'RIDEREACHEDDESTINATION',
  ],
])('%s', (_, leg, fix, state) => expect(step([leg], [fix], undefined, NOW)[0]?.vehicleState).toBe(state));

// The third value is the planned duration in seconds and the fourth the minutes expected. At 1,000
// m of 4,000 three quarters are left: 400 seconds give 300, or 5 minutes, and 1,600 give 1,200, or
// 20.
test.each<[string, TransitMode, number, number]>([
  ['a bus on the motorway', 'BUS', 400, 5],
  ['a bus in the city', 'BUS', 1600, 20],
  ['an express train', 'SUBWAY', 160, 2],
  ['a cab on the motorway', 'TAXI', 400, 5],
])('%s arrives when its plan says, three quarters of its way from there', (_, mode, duration, minutes) => {
  const { staticInfo } = legOf(mode);
  const leg = legOf(mode, { ...riding, staticInfo: { ...staticInfo, duration } });
  const [seen] = step([leg], [fixAt(1000)], undefined, NOW);
  expect(seen?.realTimeInfo.destinationStopETAInMinutes).toBe(minutes);
});

// The cab needs 400 seconds for the whole way and has three quarters left, so it arrives in 300.
// The metro that leaves after 420 seconds can still be caught, hence 7 minutes and not the 20 of
// the later one.
test('whoever goes to their metro by a fast cab is shown the one that they catch', () => {
  const [cab, metro] = [legOf('TAXI', riding), legOf('METRO', { isFirstLeg: false }, '1', [420, 1200])];
  // Without this the metro would start at S0, behind the rider, instead of where the cab sets them
  // down.
  const staticInfo = { ...metro.staticInfo, origin: cab.staticInfo.destination };
  const legs = [
    { ...cab, staticInfo: { ...cab.staticInfo, duration: 400 } },
    { ...metro, staticInfo },
  ];
  expect(step(legs, [fixAt(1000)], undefined, NOW)[1]?.realTimeInfo.originStopETAInMinutes).toBe(7);
});

test.each<TransitMode>(['METRO', 'SUBWAY', 'BUS'])(
  'a ticket for the way back that is opened at its last stop is still to be ridden (%s)',
  mode => {
    // A triangle from 3,900 m to 4,200 m whose tip lies 200 m north of the stop. Once an end has a
    // zone, `isNear` asks only whether the fix is inside it, and the distance to the stop no
    // longer counts.
    const zone = { coordinates: [east(3900), destinationPoint(east(4000), 0, 200), east(4200)] };
    let legs: readonly LiveJourneyLeg[] = [legOf(mode)];
    const [leg] = legs as [LiveJourneyLeg];
    leg.staticInfo.destination.geoJson = zone;
    // The positions are ten minutes apart, and each step builds on the last. At 4,000 and 4,010 m
    // the rider stands at the destination but hasn't set out. Only after they have been 20 m from
    // the origin does 3,990 m mean that they have arrived, so the order of the positions is the
    // point of the test.
    const seen = [4000, 4010, 2000, 20, 3990].map((metres, i) => {
      legs = step(legs, [fixAt(metres, -600 * i)], undefined, NOW + 600_000 * i);
      return legs[0]?.userState;
    });
    expect(seen).toEqual(['WAITING', 'WAITING', 'WAITING', 'WAITING', 'EXITSTATION']);
  },
);

// Without any fix, progress comes from the boarding time alone. The orders `0-1` and `0-2` make
// the second leg a connection of the first, which is why the first ends as reached, with `0-2` as
// the current leg, instead of sending the rider out of the station.
test('underground, a metro ride goes by the clock, and a connected line ends at its platform', () => {
  const confirmedBoardingData = { confimationTimestamp: NOW, detectedWithSuperReliableLocation: false };
  const legs = [
    legOf('METRO', { ...riding, realTimeInfo: { liveVehicleData: [], confirmedBoardingData } }, '0-1'),
    legOf('METRO', {}, '0-2'),
  ];
  // Steps from the same starting legs each time, so the three moments don't influence each other.
  const after = (seconds: number) => step(legs, [], undefined, NOW + seconds * 1000)[0];
  expect([after(220)?.realTimeInfo.remainingStops, after(220)?.vehicleState]).toEqual([2, 'RIDESTARTED']);
  expect(after(400)?.vehicleState).toBe('RIDECLOSETODESTINATION');
  expect([after(480)?.vehicleState, after(480)?.currentLeg]).toEqual(['RIDEREACHEDDESTINATION', '0-2']);
});

test.each([
  ['in the open', 10],
  ['in a covered station', 90],
])('who gets off a station too soon, %s, hasn’t arrived, whatever the clock says', (_, accuracy) => {
  // With `wasAtOrigin` set, `hasSetOut` holds for this first leg whatever its user state becomes,
  // so an arrival by the clock is possible at all.
  const ride = legOf('METRO', { ...riding, isFirstLeg: true, wasAtOrigin: true });
  let legs: readonly LiveJourneyLeg[] = [ride, legOf('AUTO', { vehicleState: 'VEHICLEBOOKINGPENDING' }, '1')];
  let fixes: readonly RiderLocation[] = [];
  const seen: Record<number, unknown[]> = {};
  for (let second = 0; second <= 1200; second += 10) {
    // The train reaches S3 after 345 seconds. No fix comes for the four minutes in
    // which it would have reached S4.
    const metres = Math.min((second / 345) * 3000, 3000);
    const fix = fixAt(metres, -second, accuracy);
    // In the end they leave the station, and go away from the line.
    const place = second > 900 ? destinationPoint(fix, 0, second - 900) : fix;
    // The fixes from 400 to 640 seconds are left out, but the step below still runs, so the clock
    // goes on alone. The position is spread over the fix to move the rider north while accuracy
    // and timestamp stay.
    if (second < 400 || second > 640) fixes = withFix(fixes, { ...fix, ...place });
    const now = NOW + second * 1000;
    legs = step(legs, fixes, undefined, now);
    const [leg] = legs as [LiveJourneyLeg];
    seen[second] = [leg.userState, stationLeftTooSoon(leg, now)?.name];
  }
  // At 630 seconds the clock has the rider arrived. At 660 two new fixes, from 650 and 660, have
  // taken that back, but no station is named yet. By 900 they have stood at S3 long enough, and at
  // 1,200 they are 300 m beside the line and S3 is still the nearest station.
  expect([630, 660, 900, 1200].map(second => seen[second])).toEqual([
    ['EXITSTATION', undefined],
    ['INVEHICLE', undefined],
    ['INVEHICLE', 'S3'],
    ['INVEHICLE', 'S3'],
  ]);
});

test('a bus stays the awaited one at the stop, is missed once it has left, and then gives way to the next', () => {
  // `eta` is in seconds, and the entry is for S0, the stop where the leg begins.
  const bus = (id: string, eta: number) => ({
    id,
    loc: east(-1500),
    stopsInformation: [{ stopCode: 'S0', sequenceNumber: 1, eta }],
  });
  const vehicles = { at: NOW, byLeg: { 0: [bus('first', 40), bus('second', 900)] } };
  let legs = [legOf('BUS')] as readonly LiveJourneyLeg[];
  // The same vehicle report is used throughout, so the first bus stays due at 40 seconds. It is 25
  // seconds late at 65 and still awaited, 130 late at 170 and missed, and at 290 the second takes
  // its place. Going straight to 290 would skip the missed state that this test is about.
  const seen = [0, 65, 170, 290].map(seconds => {
    legs = step(legs, standingAt(0, -seconds), vehicles, NOW + seconds * 1000);
    return [legs[0]?.vehicleState === 'VEHICLEWASMISSED', legs[0]?.realTimeInfo.awaitedVehicle?.vehicleId];
  });
  expect(seen).toEqual([
    [false, 'first'],
    [false, 'first'],
    [true, 'first'],
    [false, 'second'],
  ]);
});

test('a metro isn’t missed before it is two minutes late: until then, the platform’s screen waits for it', () => {
  let legs: readonly LiveJourneyLeg[] = [legOf('METRO', {}, '0', [60, 900])];
  // The metro is due at 60 seconds. At 175 it is 115 seconds late and still waited for; at 185 it
  // is 125 late, past the two minutes, and the view changes.
  const seen = [0, 60, 175, 185].map(seconds => {
    legs = step(legs, standingAt(0, -seconds), undefined, NOW + seconds * 1000);
    return applyRules(journeyRules.LiveJourneyDetail, contextOf([...legs]))?.viewMode;
  });
  expect(seen).toEqual(['waitingStation', 'waitingStation', 'waitingStation', 'preboarding']);
});

test('a bus that the rider let go stays let go when it is late, and the one close behind it is offered', () => {
  const bus = (id: string, eta: number) => ({
    id,
    loc: east(-1500),
    stopsInformation: [{ stopCode: 'S0', sequenceNumber: 1, eta }],
  });
  // The skipped bus is stored with the arrival it had when it was let go, 240 seconds from `NOW`.
  // Both the id and that time matter below.
  const skippedVehicles = [{ vehicleId: 'first', arrivesAt: NOW + 240_000 }];
  const next = (...vehicles: ReturnType<typeof bus>[]) =>
    calculateEta(legOf('BUS', { skippedVehicles }, '0', [240, 900]), vehicles, START, [], NOW)
      .upcomingVehicleArrivals[0];
  // The first bus has slipped from 240 to 720 seconds and is still known by its id, so it isn't
  // offered again.
  expect(next(bus('first', 720), bus('second', 1200))?.vehicleId).toBe('second');
  // Only 40 seconds part the two buses. The second must not be taken for the skipped one just
  // because it arrives at nearly the same time.
  expect(next(bus('first', 240), bus('second', 280))?.vehicleId).toBe('second');
  // With no live vehicles there is no id to go by. The departure at 240 seconds matches the
  // arrival of the skipped bus and is passed over, which leaves the one at 900.
  expect(next()?.arrivesAt).toBe(NOW + 900_000);
});

test('a vehicle will be missed by a rider who falls behind', () => {
  // The walk ends at 4,000 m, so the rider at 3,500 m has 500 m to go. At first they have 600
  // seconds for it, which is enough. After 400 seconds without moving only 200 are left, and they
  // would need 2.5 metres a second.
  const legs = [legOf('WALK', { ...riding, isLastLeg: false }), legOf('METRO', {}, '1-1', [600, 1500])];
  const next = legs[1] as LiveJourneyLeg;
  next.staticInfo.origin.latLong = east(4000);
  const set = step(legs, [fixAt(3500)], undefined, NOW);
  expect(set[1]?.vehicleState).toBe('NOLIVEDATA');
  // Goes on from the legs of the first step, in which the metro at 600 seconds could still be
  // reached. Two fixes are needed here so that the standstill can be seen.
  expect(step(set, standingAt(3500, -400), undefined, NOW + 400_000)[1]?.vehicleState).toBe(
    'VEHICLEWILLBEMISSED',
  );
});

test('a connection is not given up while the first train still comes in, nor once the rider has left in another', () => {
  const connection = legOf('SUBWAY', {}, '0-2', [420, 1500]);
  const { origin, destination } = connection.staticInfo;
  [origin.latLong, destination.latLong] = [east(4000), east(8000)];
  // The path has to move along with the two ends, or a rider on the second line would count as off
  // its route.
  connection.staticInfo.filteredRouteWaypoints = line.map((_, i) => east(4000 + i * 50));
  let legs: readonly LiveJourneyLeg[] = [legOf('SUBWAY', riding, '0-1'), connection];
  // Pairs of metres and seconds. The last one has the rider 1,500 m along the second line at 300
  // seconds, two minutes before the awaited train is due: they must have taken another, and that
  // is no reason to call the connection missed.
  const seen = [
    [3000, 0],
    [3200, 10],
    [3600, 40],
    [3950, 70],
    [5500, 300],
  ].map(([metres = 0, seconds = 0]) => {
    legs = step(legs, [fixAt(metres, -seconds)], undefined, NOW + seconds * 1000);
    return [legs[0]?.currentLeg, legs[1]?.vehicleState, legs[1]?.realTimeInfo.awaitedVehicle?.arrivesAt];
  });
  const ofFirst = NOW + 420_000;
  expect(seen).toEqual([
    ['0-1', 'NOLIVEDATA', ofFirst],
    ['0-1', 'NOLIVEDATA', ofFirst],
    ['0-1', 'NOLIVEDATA', ofFirst],
    ['0-2', 'NOLIVEDATA', ofFirst],
    ['0-2', 'NOLIVEDATA', ofFirst],
  ]);
  expect(legs[1]?.farawayTarget).toBeUndefined();
});

// A timestamp of 0 marks a location that never came from a fix. The walk to the metro is 4,000 m:
// too long for the departures after 1 and 15 minutes, so the one after 4,500 seconds is shown,
// which is 75 minutes.
test('a rider whose phone never had a fix still needs their walk to the station', () => {
  const legs = [legOf('WALK'), legOf('METRO', {}, '1-1', [60, 900, 4500])].map((leg, i) => {
    leg.staticInfo.origin.latLong = east(4000 * i);
    return { ...leg, riderLocation: { ...leg.staticInfo.origin.latLong, accuracy: 0, timestamp: 0 } };
  });
  expect(step(legs, [], undefined, NOW)[1]?.realTimeInfo.originStopETAInMinutes).toBe(75);
});

// The fix lies 9 km on the wrong side of the start and is only good to 400 m. Were it believed,
// the walk would be about 13 km long and the train in 10 minutes out of reach. As it isn't, the 7
// minutes known before still lead to that train.
test('a poor fix from afar changes neither the walk that is left nor the train that it leads to', () => {
  const walk = legOf('WALK', { ...riding, userState: 'WALK', distanceValue: 440 });
  const legs = [
    { ...walk, realTimeInfo: { ...walk.realTimeInfo, destinationStopETAInMinutes: 7 } },
    legOf('METRO', {}, '1', [600, 3600]),
  ];
  const [left, train] = step(legs, [fixAt(-9000, 0, 400)], undefined, NOW);
  expect([left?.distanceValue, left?.realTimeInfo.destinationStopETAInMinutes]).toEqual([440, 7]);
  expect(train?.realTimeInfo.originStopETAInMinutes).toBe(10);
});

test('fixes, stops and trains', () => {
  // The middle fix would need 2,500 m in 5 seconds, while from the first to the last it is 40 m in
  // 10. Only the middle one may go.
  const [a, wild, b] = [fixAt(0, 10), fixAt(2500, 5), fixAt(40)];
  expect(withoutWildFixes([a, wild, b], NOW)).toEqual([a, b]);
  // The same three accuracies are given in both orders. Growing ones point to a rider going
  // underground, shrinking ones to one coming out, so the order decides and not the values.
  expect(
    [
      [80, 150, 320],
      [320, 150, 80],
    ].map(list =>
      isLikelyUnderground(
        b,
        list.map(metres => fixAt(0, 0, metres)),
        NOW,
      ),
    ),
  ).toEqual([true, false]);
  // The current stop is the last one passed, not the nearest. At 1,900 m that is S1, though S2 is
  // only 100 m away, and S2, S3 and S4 remain.
  expect(findNextStop(east(1900), stops)).toEqual({ currentStop: stops[1], remainingStops: 3 });
  // Two hops of 100 seconds and 15 between them make 215. Counting the first stop as well adds
  // another 115, which gives 330.
  expect(
    [true, false].map(isInclusive => calculateTravelTimeFromStops('S2', 'S4', stops, isInclusive)),
  ).toEqual([330, 215]);
  // The third stop lies 215 seconds along the route.
  expect([-229, -230].map(left => identifyTrain(fixAt(2000), legOf('METRO', {}, '0', [left]), NOW))).toEqual([
    NOW - 229_000,
    NOW - 215_000,
  ]);
  // A train that left 330 seconds ago is one stop further on.
  expect(identifyTrainFromStation('S2', legOf('METRO', {}, '0', [-330, -220, -30]), NOW)).toBe(NOW - 220_000);
  // Both departures are 185 seconds away from the 215 that a train needs to S2. Neither fits, so
  // the result is the moment at which a train now at S2 would have left.
  expect(identifyTrainFromStation('S2', legOf('METRO', {}, '0', [-400, -30]), NOW)).toBe(NOW - 215_000);
  // A departure two minutes ago is dropped, while one a minute ago stays with an arrival of -1, so
  // a train that may be late isn't lost from the list.
  expect(
    calculateEta(legOf('METRO', {}, '0', [-120, -60, 540]), [], START, [], NOW).upcomingVehicleArrivals.map(
      ({ eta }) => eta,
    ),
  ).toEqual([-1, 9]);
  expect(parseExitGate(formatGateDescription('2-towards airport'))).toEqual({
    gateNo: '2',
    gateSide: 'Towards Airport',
  });
});

test('a vehicle glides in at most five steps, and never back', () => {
  const way = line.map(({ lat, lon }) => ({ latitude: lat, longitude: lon }));
  // The points are 50 m apart. A vehicle already at the start of the way needs no step, and even
  // from 1,000 m along it there are no more than five.
  expect([0, 2, 3, 6, 20].map(at => stepsTo(way[at] as (typeof way)[number], way).length)).toEqual([
    0, 1, 2, 3, 5,
  ]);
  const at = (i: number) => way[i] as (typeof way)[number];
  // The third argument is the way already covered, points 0 to 20. A new position on it lies
  // behind the vehicle, and gives no steps.
  const behind = [5, 12, 19].map(i => stepsTo(at(i), way.slice(20), way.slice(0, 21)));
  expect(behind).toEqual([[], [], []]);
  // A hundredth of a degree of latitude is about 1.1 km, far off both parts of the way. Such a
  // position is jumped to in one step, without a turn.
  const elsewhere = { ...at(12), latitude: at(12).latitude + 0.01 };
  expect(stepsTo(elsewhere, way.slice(20), way.slice(0, 21))).toEqual([
    { newPosition: elsewhere, rotation: 0 },
  ]);
});

test('poor fixes are an error once they have lasted ten seconds', () => {
  const statusAfter = (ms: number, accuracy: number) => {
    // The fake clock has to move before the fix is stamped, as `Date.now()` follows it.
    jest.advanceTimersByTime(ms);
    updateLocationHistoryForStatus([{ ...START, accuracy, timestamp: Date.now() }]);
    const { result, unmount } = renderHook(useLocationStatusContext);
    unmount();
    return result.current.locationStatus;
  };
  // The calls share one state, so their order matters. The third brings the poor fixes to 9,900 +
  // 100 ms, exactly ten seconds. The good fix then ends the count, and the next poor one starts it
  // anew.
  expect([
    statusAfter(0, 900),
    statusAfter(9900, 900),
    statusAfter(100, 900),
    statusAfter(0, 9),
    statusAfter(0, 900),
  ]).toEqual(['refreshing', 'refreshing', 'error', 'success', 'refreshing']);
});

/**
 * Holds just the four fields that the rules under test are given, hence the cast; the first leg is
 * taken as the current one. Tests further up may use it too, since their bodies run only after the
 * whole module has been evaluated.
 */
const contextOf = (allLegs: LiveJourneyLeg[], actions = {}) =>
  ({ journeyId: 'j', allLegs, currentLeg: allLegs[0], actions }) as unknown as JourneyHandlerContext;

test('a taxi’s way is as long as its road, while the rider is on it', () => {
  // The corner lies 3 km north of the destination, so the road has a slanted part of 5 km (sides
  // of 4 and 3) and one of 3 km. That makes 8,000 m, where a straight line would give 4,000. A
  // rider 900 m before its start isn't on it and gets no length.
  const corner = destinationPoint(east(4000), 0, 3000);
  const leg = legOf('AUTO', { riderLocation: fixAt(0) });
  leg.staticInfo.filteredRouteWaypoints = [east(0), corner, east(4000)];
  expect(Math.round(roadAhead(leg) ?? 0)).toBe(8000);
  expect(roadAhead({ ...leg, riderLocation: fixAt(-900) })).toBeUndefined();
});

test('after a push the next taxi leg shows as loading for a moment, and its journey is loaded again', async () => {
  const legs = [legOf('METRO', riding), legOf('AUTO', { vehicleState: 'VEHICLEISARRIVING' }, '1')];
  // The hook has to be mounted before the event is sent, or nobody would be listening.
  renderHook(() => useJourneyNotificationSync('j', () => legs));
  act(() => hostEvents.emit('onFCMReceived', { notification_type: 'DRIVER_ON_THE_WAY' }));
  const journey = () => store.getState().journey.j;
  expect(journey()).toMatchObject({ legLoadingStatus: { 1: true }, journeyRefresh: true });
  await pass(2000);
  expect(journey()?.legLoadingStatus).toEqual({});
});

test('a refused correction changes no other leg', () => {
  const actions = { markLegComplete: jest.fn(), updateLegStatus: jest.fn() };
  const legs = [legOf('WALK'), legOf('AUTO', riding, '1'), legOf('BUS', {}, '2')];
  onLegManualUpdate(contextOf(legs, actions), { legOrder: '1', status: 'COMPLETED' });
  // Both lists of calls are joined so that a failure shows which leg was changed, and how.
  expect([...actions.markLegComplete.mock.calls, ...actions.updateLegStatus.mock.calls]).toEqual([]);
});

test('a rider who has changed lines hears that they are at the platform only where they may be', () => {
  const popupsAt = (metres: number) => {
    const riderLocation = { ...east(metres), accuracy: 10, timestamp: Date.now() };
    const leg = legOf('METRO', { riderLocation, isFirstLeg: false }, '0-2');
    return matchingRules(journeyPopupRules, contextOf([leg]));
  };
  expect([popupsAt(200), popupsAt(3000)]).toEqual([[expect.anything()], []]);
});

test('a pop-up warns of the vehicle after the current leg, and not of the one that the rider waits for', () => {
  const missed = legOf('METRO', { vehicleState: 'VEHICLEWASMISSED', isFirstLeg: false }, '1-1');
  // The fallback is there for the types, as `legs` could be empty; both calls below pass at least
  // one leg.
  const popupsOf = (...legs: LiveJourneyLeg[]) =>
    matchingRules(journeyPopupRules, contextOf(legs)).map(
      rule => rule.handler(legs[0] ?? missed, contextOf(legs)).type,
    );
  expect(popupsOf(legOf('WALK', { ...riding, isFirstLeg: false, isLastLeg: false }), missed)).toEqual([
    'UserWillMissMetro',
  ]);
  expect(popupsOf(missed)).toEqual([]);
});

test('a train is called by the number of the planned one only as long as the rider waits for that', () => {
  // The planned train leaves after 300 seconds. With that departure the number is kept and 5
  // minutes are shown. With one at 1,380 seconds, 23 minutes, another train is awaited, and the
  // planned number would send the rider to the wrong one.
  const calledAt = (departure: number) => {
    const train = legOf('SUBWAY', { vehicleIdentifier: '61343', isFirstLeg: false }, '1-1', [departure]);
    const planned = { ...train, staticInfo: { ...train.staticInfo, departsAt: NOW + 300_000 } };
    const [leg = planned] = step([planned], standingAt(0), undefined, NOW);
    return matchingRules(journeyPopupRules, contextOf([leg])).map(
      rule => rule.handler(leg, contextOf([leg])).props,
    );
  };
  expect(calledAt(300)).toEqual([expect.objectContaining({ vehicle: '61343', originTime: 5 })]);
  expect(calledAt(1380)).toEqual([expect.objectContaining({ vehicle: '', originTime: 23 })]);
});

test.each([
  ['waits for a bus that their pass covers is led to it, not to another ride’s ticket', true, {}, true],
  ['has a ticket for the bus is shown that', false, {}, false],
  [
    'nears the end may need the next ride’s',
    true,
    { ...riding, vehicleState: 'RIDECLOSETODESTINATION' },
    false,
  ],
] as const)('who %s', (_, hasApplicablePasses, state, isLedToPass) => {
  const leg = legOf('BUS', { hasApplicablePasses, isFirstLeg: false, ...state }, '1');
  const [popup] = matchingRules(journeyPopupRules, contextOf([leg])).map(rule =>
    rule.handler(leg, contextOf([leg])),
  );
  expect(popup?.props).toMatchObject({ mode: 'bus' });
  expect(!!popup && 'onVerifyPass' in popup.props && !!popup.props.onVerifyPass).toBe(isLedToPass);
});

test.each([
  ['who was seen there a moment ago reads their way to it', 1, 'WALK', true],
  ['who comes out of a pocket underground, long after the walk, isn’t sent back', 40, 'REFRESHING', false],
])('of the station where they began, %s, on foot or by auto', (_, minutesAgo, type, isLedThere) => {
  const riderLocation = { ...east(3000), accuracy: 10, timestamp: Date.now() - minutesAgo * 60_000 };
  const walk = legOf('WALK', { ...riding, riderLocation, isFirstLeg: true });
  // `isLostOnFoot` gives a walk its expected minutes and five more after the last fix, here 15 + 5
  // = 20. A fix from 40 minutes ago is past that, one from a minute ago is not.
  const realTimeInfo = { ...walk.realTimeInfo, destinationStopETAInMinutes: 15 };
  const context = contextOf([{ ...walk, realTimeInfo }, legOf('METRO', {}, '1')]);
  const overview = applyRules(journeyRules.LiveJourneyOverview, context);
  expect([overview?.twoTransits[0]?.type, !!overview?.onPressSwitchToAuto]).toEqual([type, isLedThere]);
  const details = JSON.stringify(applyRules(journeyRules.LiveJourneyDetail, context));
  expect(details.includes('Finding where you are')).toBe(!isLedThere);
});

test.each([
  ['ACTIVE', true],
  ['CANCELLED', false],
])('who waits for a bus with a ticket that is %s may enter the bus code: %s', (contents, mayEnter) => {
  const bookingStatus = booked(`FRFSTicket ${contents}`);
  const leg = legBy('Bus', 0, { originStop: {}, destinationStop: {} }, { bookingStatus });
  // The booking goes into the stored journey `j` as well as into the leg of the context, so that
  // both tell the same story.
  store.dispatch(journeyActions.setJourneyResp({ id: 'j', payload: { ...sampleJourney, legs: [leg] } }));
  const view = applyRules(journeyRules.LiveJourneyDetail, contextOf([legOf('BUS', { bookingStatus })]));
  expect(view).toMatchObject({ viewMode: 'preboarding' });
  expect(!!view && 'preboardingProps' in view && !!view.preboardingProps.onPressBusOtpScreen).toBe(mayEnter);
});

test.each([
  ['a bus between two cabs', ['AUTO', 'BUS', 'AUTO'], 'L1413'],
  ['two buses', ['BUS', 'BUS'], undefined],
  ['a bus and a metro', ['WALK', 'BUS', 'METRO'], undefined],
] as const)('of %s, the rider’s bus is named: %p', (_, modes, busFleetNumber) => {
  // All legs carry the number, the cabs and the metro too, so the result depends on the
  // combination of modes alone.
  const realTimeInfo = { ...legOf('BUS').realTimeInfo, busFleetNumber: 'L1413' };
  expect(getBusFleetInfo(modes.map(mode => legOf(mode, { realTimeInfo }))).busFleetNumber).toBe(
    busFleetNumber,
  );
});

test('every mode and state that can be reached has its view on both screens, whatever follows', () => {
  const DONE = 'RIDEREACHEDDESTINATION';
  const ofPublic: [UserState, readonly VehicleState[]][] = [
    [
      'WAITING',
      [
        'NOLIVEDATA',
        'SEARCHINGFORVEHICLE',
        'VEHICLEBOOKINGPENDING',
        'RIDESKIPPED',
        ...APPROACHING,
        ...MISSED,
        DONE,
      ],
    ],
    ['INVEHICLE', [...RIDING, DONE]],
    ['EXITSTATION', ['ARRIVEDATSTATIONPLATFORM', DONE]],
  ];
  const ofTaxi: typeof ofPublic = [
    ['WAITING', [...UNBOOKED, 'SEARCHINGFORVEHICLE', ...APPROACHING]],
    ['INVEHICLE', [...RIDING, DONE]],
  ];
  // As a record over all modes, this stops compiling when a mode is added without its reachable
  // states.
  const reachable: Record<TransitMode, typeof ofPublic> = {
    WALK: [['WALK', ['VEHICLEBOOKINGPENDING', ...RIDING, DONE]]],
    BUS: ofPublic,
    METRO: ofPublic,
    SUBWAY: ofPublic,
    TAXI: ofTaxi,
    AUTO: ofTaxi,
    BIKE: ofTaxi,
  };
  const modes = Object.keys(reachable) as TransitMode[];
  // Eight cases: nothing after the leg, or one leg of each of the seven modes whose vehicle has
  // already arrived.
  const followers = [[], ...modes.map(mode => [legOf(mode, { vehicleState: 'VEHICLEARRIVED' }, '1')])];
  const faults = modes.flatMap(mode =>
    reachable[mode].flatMap(([userState, states]) =>
      states.flatMap(vehicleState =>
        followers.flatMap(rest => {
          const context = contextOf([legOf(mode, { userState, vehicleState }), ...rest]);
          const views = [
            applyRules(journeyRules.LiveJourneyOverview, context),
            applyRules(journeyRules.LiveJourneyDetail, context),
          ];
          const popups = matchingRules(journeyPopupRules, context).map(rule =>
            rule.handler(context.currentLeg, context),
          );
          // A missing view fails the first check. The pattern looks for texts built from a missing
          // value, and for placeholders such as `{0}` that were never filled. `JSON.stringify`
          // omits undefined fields and writes a numeric NaN as null, so a match comes from inside
          // a text.
          const isSound =
            views.every(Boolean) && !/undefined|NaN|\{\d\}/.test(JSON.stringify([views, popups]));
          // Combinations are collected instead of asserted one by one, so a single run lists all
          // that fail. The mode after "before" reads `undefined` when no leg follows.
          return isSound ? [] : `${mode} ${userState} ${vehicleState} before ${rest[0]?.transitMode}`;
        }),
      ),
    ),
  );
  expect(faults).toEqual([]);
});
