/*
 * Checks how journeys are timed, priced and put into words, from the next slot of a timetable to
 * the arrival of a whole trip. A sample taxi and metro leg are shared by the tests of durations
 * and of prices, while the tests of arrival build a plan of their own, counted in minutes after
 * ten. The slot and arrival tests pass the time in; the test of waits fakes the clock instead,
 * because the code it calls reads the time for itself.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { IST_OFFSET_MS } from '@/app/time/india-time';
import { legBy } from '@/devtools/journey-simulation/sample-legs';
import { recapOf } from '../completion/journey-recap';
import { buildJourneySegments, computeJourneySavings } from '../completion/journey-segments';
import { viaPointOptions } from './changes/via-point-options';
import { arrivalOf, arrivalOfOption, scheduleOf } from './journey-schedule';
import {
  calculateAndUpdateLegsWithConsistentRounding,
  calculateCumulativeTimeUpToLeg,
  calculateEndTime,
} from './journey-times';
import { findNextAvailableTime, formatArrivalTime, timeInReadableFormat, waitText } from './time-texts';

const taxi = legBy('Taxi', 0, {}, { estimatedDuration: 130 });
const metro = legBy('Metro', 1, { routeInfo: [{ subOrder: 1 }] }, { estimatedDuration: 600 });

// The hour is Indian time, so the offset is taken off the UTC time below. At 10 the slot of
// 10:00:00 is leaving and no longer counts; at 23 every slot of the day is over and the first one,
// 9:00, comes round again.
test.each([
  [10, ['11:15 AM', '11:16 AM']],
  [23, ['9:00 AM', '9:01 AM']],
])('the next slot at %d o’clock, never the one that leaves this second', (hour, expected) => {
  // The last three are malformed: no colon, no second time, and an hour that isn't a number. Each
  // would come before 11:15 if it were accepted, so the case at 10 o'clock fails as soon as one
  // slips through.
  const slots = [
    ['09:00', '09:01'],
    ['10:00:00', '10:01'],
    ['11:15:30', '11:16'],
    ['1030', '10:31'],
    ['10:40'],
    ['x:45', '10:46'],
  ];
  expect(findNextAvailableTime(slots, Date.UTC(2026, 0, 1, hour) - IST_OFFSET_MS)).toEqual(expected);
});

test('durations and waits in words', () => {
  // These are seconds. The step to the next minute lies at 40, not at 30, and 3599 still reads as
  // 60 minutes because it is short of a full hour.
  expect([39, 40, 3599, 3900].map(timeInReadableFormat)).toEqual(['0 min', '1 min', '60 min', '1 hr 5 min']);
  // These are minutes, unlike the seconds in the lines above and below.
  expect([0, 59, 60, 125].map(formatArrivalTime)).toEqual(['Now', '59 min', '1 hr', '2 hr 5min']);
  // Seconds again, but rounded to the nearest minute: 30 is already 1 min, and 3700, or 61.7
  // minutes, becomes 62.
  expect([20, 30, 90, 3700].map(waitText)).toEqual(['Now', '1 min', '2 min', '1 hr 2 min']);
});

test('a journey’s time holds the wait for its first taxi and for the next metro', () => {
  jest.useFakeTimers({ now: 0 });
  // Only the taxi lies before position 1. Its 130 s are cut to 120, and the 300 s for the pickup
  // are added, which makes 420 s from a clock at zero.
  const reached = calculateCumulativeTimeUpToLeg([taxi, metro], 1, true);
  expect(reached).toBe(420_000);
  // The first train leaves at the very moment the rider arrives and is passed over, since a train
  // has to leave later than that. The wait for the second one is 90.5 s, cut to 90.
  const timetables = { '1-1': [{ time: reached }, { time: reached + 90_500 }] };
  // Taxi: 130 + 300 = 430 s, cut to 420. Metro: 600 + 90 = 690 s, cut to 660. Each leg is cut to
  // whole minutes before the sum is taken.
  expect(calculateAndUpdateLegsWithConsistentRounding([taxi, metro], timetables, true).totalDuration).toBe(
    420 + 660,
  );
  // Without waits, neither the pickup nor the timetable counts: 120 + 600.
  expect(calculateAndUpdateLegsWithConsistentRounding([taxi, metro], timetables, false).totalDuration).toBe(
    720,
  );
  // The end time uses the raw durations, 130 + 600 = 730 s, so it keeps the ten seconds that the
  // totals above drop.
  expect(calculateEndTime('2026-01-01T10:00:00Z', [taxi, metro])).toBe('2026-01-01T10:12:10.000Z');
});

test('segments are priced by the chosen passengers, and compared with a cab', () => {
  const category = (categoryName: string, amount: number) => ({
    categoryName,
    categoryOfferedPrice: { amount },
  });
  // The child's price stands first on purpose of the check: the plain cost must be the adult's 20,
  // not that of the first category.
  const categories = [category('CHILD', 10), category('ADULT', 20)] as never;
  const legs: LegInfo[] = [
    {
      ...taxi,
      estimatedMinFare: { amount: 40.4, currency: 'INR' },
      estimatedDistance: { value: 2000, unit: 'Meter' },
    },
    { ...metro, estimatedDistance: { value: 10, unit: 'Kilometer' } },
  ];
  const segments = buildJourneySegments(
    legs,
    [{ legOrder: 1, categories, selections: { ADULT: 2, CHILD: 1 } }],
    () => undefined,
  );
  // The taxi has no booking and counts as skipped. The metro's cost with quantity is 2 × 20 + 1 ×
  // 10 = 50.
  expect(segments).toMatchObject([
    { type: 'auto', cost: 40, isSkipped: true },
    { type: 'metro', cost: 20, costWithQuantity: 50 },
  ]);
  expect(computeJourneySavings({ legs }, segments, 40)).toEqual({ costSaved: 165, timeSaved: 24 });
  // With a fare in another currency no saving is claimed, although the distances and segments are
  // the same.
  const inEuros = legs.map(leg => ({ ...leg, estimatedMinFare: { amount: 4, currency: 'EUR' as const } }));
  expect(computeJourneySavings({ legs: inEuros }, segments, 40).costSaved).toBe(0);
});

test('a bus ridden on a pass was ridden, and cost nothing', () => {
  const auto = legBy(
    'Taxi',
    0,
    { trackingStatus: 'Finished', bookingId: 'auto' },
    { estimatedDuration: 300 },
  );
  // The pass makes the ride free, so the estimated fare of 30 must not turn up in the cost of
  // public transport.
  const bus = (trackingStatus: string) =>
    legBy(
      'Bus',
      1,
      { trackingStatus, alternateShortNames: [] },
      {
        hasApplicablePasses: true,
        estimatedDuration: 1200,
        estimatedMinFare: { amount: 30, currency: 'INR' },
      },
    );
  const recap = (trackingStatus: string) => {
    const { primaryMode, publicTransportCost, journeyLegs } = recapOf(
      { legs: [auto, bus(trackingStatus)] },
      () => undefined,
    );
    return [primaryMode, publicTransportCost, journeyLegs[1]?.isSkipped];
  };
  // An unridden bus counts as skipped and can't be the main mode. The finished auto doesn't take
  // its place: the recap falls back to walking.
  expect([recap('Finished'), recap('InPlan')]).toEqual([
    ['bus', 0, false],
    ['walk', 0, true],
  ]);
});

test.each([
  [['AC'], '', 'Direct Train'],
  [['AB', 'BC'], 'b', 'Train Switch'],
  [['AB', 'DC'], 'b-d', 'Station Switch'],
])('the trains %j change at "%s": %s', (trains, viaPointName, switchType) => {
  // Each string is taken apart into its two letters, the stops where a train is boarded and left.
  // The list is then reversed, so the result is right only if the trains are ordered by
  // `subLegOrder` and not by their place in the list.
  const routeDetails = trains
    .map(([fromStopCode = '', toStopCode = ''], subLegOrder) => ({ fromStopCode, toStopCode, subLegOrder }))
    .reverse();
  const option = {
    routeDetails,
    arrivalTimes: [20, 90, 600],
    availableRoutes: [],
    fare: 5,
    journeyLegId: 'way',
  };
  // Of the three waits only the first two are shown. The stop names come from the function passed
  // in, here the codes in lower case.
  expect(viaPointOptions([option], code => code?.toLowerCase())).toMatchObject([
    { viaPointName, switchType, arrivalTimes: ['Now', '2 min'] },
  ]);
  // The 60 is taken off each wait: 20 s is gone, 90 becomes 30 and reads 1 min, and 600 becomes
  // 540, or 9 min.
  expect(viaPointOptions([option], code => code, 60)[0]?.arrivalTimes).toEqual(['1 min', '9 min']);
});

describe('a journey by two trains', () => {
  const at = (minute: number) => Date.UTC(2026, 0, 1, 10, minute);
  const iso = (minute: number) => new Date(at(minute)).toISOString();
  const leg = (mode: 'Walk' | 'Metro' | 'Taxi', order: number, minute: number, minutes: number) =>
    legBy(
      mode,
      order,
      { routeInfo: [{ subOrder: 1 }] },
      { startTime: iso(minute), estimatedDuration: minutes * 60 },
    );
  const legs = [leg('Walk', 0, 0, 5), leg('Metro', 1, 5, 10), leg('Metro', 2, 20, 10), leg('Walk', 3, 30, 5)];
  const timetables = {
    '1-1': [5, 8, 30].map(minute => ({ time: at(minute) })),
    '2-1': [16, 20, 45].map(minute => ({ time: at(minute) })),
  };

  // The walk takes 5 minutes from `now`, and each train 10. At 0 the rider is there at 5, just as
  // that train leaves, so they take the one at 8, arrive at 18 and still catch the one at 20. At 4
  // they are there at 9 and wait for 30, then 45, which ends at 60. In the first case the planned
  // train at 20 is kept, though the timetable also has one at 16.
  test.each([
    ['as planned for who is there before its first train', -1, [5, 20], 35],
    ['with the next train for who comes as the first one leaves', 0, [8, 20], 35],
    ['with later trains for who can’t walk there in time', 4, [30, 45], 60],
    ['with the second train as planned', 2.5, [8, 20], 35],
    ['that has no train left', 31, [Number.NaN, Number.NaN], Number.NaN],
  ])('ends %s', (_, now, trains, end) => {
    const { departures } = scheduleOf(legs, timetables, at(0) + now * 60_000);
    expect([departures[1], departures[2]]).toEqual(trains.map(at));
    // Without a train the end is NaN and not the planned end. `toBe` can check that, since it
    // compares with `Object.is`.
    expect(arrivalOf({ legs, endTime: iso(35) }, timetables, at(0) + now * 60_000)).toBe(at(end));
  });

  test('ends later for who skips the cab at its end', () => {
    const kilometre = { estimatedDistance: { value: 1.1, unit: 'Kilometer' as const } };
    const withCab = [...legs.slice(0, 3), { ...leg('Taxi', 3, 30, 5), ...kilometre }];
    const end = (skipped: Record<number, boolean>) =>
      arrivalOf({ legs: withCab, endTime: iso(35) }, timetables, at(0), skipped);
    // Without the cab, its 300 s give way to 1000 s on foot for the 1.1 km, which is 700 s more.
    expect([end({}), end({ 3: true })]).toEqual([at(35), at(35) + 700_000]);
  });

  // Setting out early doesn't bring the end forward: at -5 it stays at 10. At 7 the whole way of
  // ten minutes moves along, to 17.
  test.each([
    ['as planned for who sets out in time', -5, 10],
    ['later for who sets out later', 7, 17],
  ])('a way by foot and taxi ends %s', (_, now, end) => {
    const times = { startTime: iso(0), endTime: iso(10) };
    const legs = [leg('Walk', 0, 0, 4), leg('Taxi', 1, 4, 6)];
    const journeyLegs = [{ journeyMode: 'Walk' }, { journeyMode: 'Taxi' }];
    expect(arrivalOf({ ...times, legs }, {}, at(now))).toBe(at(end));
    // An option that isn't a journey yet has to give the same arrival as the journey made of it.
    expect(arrivalOfOption({ ...times, journeyLegs } as JourneyData, at(now))).toBe(at(end));
  });
});
