/*
 * Pins down the helpers behind the trip cards, from the part of the day and the distance label to
 * the finished bus and metro cards. Small builders make partial answers and cast them to the real
 * types, so a helper that starts to read another field finds it undefined here. Clock times are
 * built as Indian time, which keeps the expected labels the same on a machine in another time
 * zone.
 */
import type { BusStopETA, RouteWithLiveVehicle } from '@/api/entities/transit/route-serviceability';
import { IST_OFFSET_MS } from '@/app/time/india-time';
import { freshApp } from '@/testing/fresh-app';
import { formatStopDistance } from './format-stop-distance';
import { findRouteEta, hasRouteEta, pickRouteEntry } from './route-eta';
import { buildNextBusTripCardData, buildNextMetroTripCardData } from './trip-card-data';
import { getTripsPeriod } from './trips-period';

test('the day has three parts, and what is no hour counts as morning', () => {
  expect([11, 12, 15, 16, 23, 24, -1, Number.NaN].map(hour => getTripsPeriod(hour)[0])).toEqual([
    ...['m', 'a', 'a', 'e', 'e', 'm', 'm', 'm'],
  ]);
});

// Rounding comes before the choice of unit: 999.6 rounds to 1000 and so reads 1km, not 1000m. A
// negative or absent distance has no label.
test('distances are told in metres, from a kilometre on in kilometres', () => {
  expect([999.4, 999.6, 1050, 1950, -1, undefined].map(formatStopDistance)).toEqual([
    ...['999m', '1km', '1.1km', '2km', undefined, undefined],
  ]);
});

/**
 * Taking the offset away turns an Indian clock time into epoch milliseconds: `at(18, 20)` is 12:50
 * UTC.
 */
const at = (hours: number, minutes: number) => Date.UTC(2026, 11, 26, hours, minutes) - IST_OFFSET_MS;
/**
 * `time` is in milliseconds like the result of `at`, while `arrival_time_unix` is in seconds,
 * hence the division.
 */
const eta = (stop_id: string, eta_seconds: number, time = 0): BusStopETA => ({
  stop_id,
  eta_seconds,
  arrival_time: 0,
  arrival_time_unix: time / 1000,
});
/**
 * Each inner list holds the calls of one vehicle. Scheduled ones get numbered tiers, so a test can
 * tell which of them was picked.
 */
const route = (routeCode: string, live: BusStopETA[][], schedules: BusStopETA[][] = []) =>
  ({
    routeCode,
    routeShortName: `No. ${routeCode}`,
    liveVehicles: live.map(calls => ({ eta: calls, serviceTierName: 'Deluxe Buses' })),
    schedules: schedules.map((calls, index) => ({ eta: calls, serviceTierName: `Tier ${index}` })),
  }) as unknown as RouteWithLiveVehicle;
const answer = (...routeWithLiveVehicles: RouteWithLiveVehicle[]) => ({
  legs: [{ legOrder: 0, routeWithLiveVehicles }],
  alternateRouteCodes: undefined,
});

test('the nearest tracked bus tells the minutes, or else the timetable its clock time', () => {
  // Minutes are rounded to the nearest: 89 seconds are 1.48 minutes and give 1, 90 give 2, and 29
  // give 0.
  const minutes = [89, 90, 29].map(
    seconds => findRouteEta(route('A', [[eta('S', seconds)]]), 'S').etaMinutes,
  );
  expect(minutes).toEqual([1, 2, 0]);
  // The tracked bus calls at T only, so S falls back to the schedule. There the 18:20 entry with 0
  // seconds is passed over, and 19:05 goes before 20:00.
  const scheduled = [[eta('S', 0, at(18, 20))], [eta('S', 600, at(19, 5))], [eta('S', 600, at(20, 0))]];
  expect(findRouteEta(route('A', [[eta('T', 60)]], scheduled), 'S')).toEqual({
    scheduledArrivalLabel: '7:05PM',
    serviceTierName: 'Tier 1',
  });
  expect(findRouteEta(route('A', []), 'S')).toEqual({});
});

test("the trip's own route goes before the soonest", () => {
  const routes = [route('A', []), route('B', [[eta('S', 600)]]), route('C', [[eta('S', 60)]])];
  // B is picked though C comes sooner, because the trip names it. X isn't among the routes, so the
  // soonest, C with 60 seconds, takes its place.
  const picked = ['B', 'X'].map(code => pickRouteEntry(routes, code, 'S')?.routeCode);
  expect(picked).toEqual(['B', 'C']);
  expect([hasRouteEta(routes, 'A', 'S'), hasRouteEta(routes, 'B', 'S'), hasRouteEta([], 'B', 'S')]).toEqual([
    ...[false, true, false],
  ]);
});

const trip = (vehicleType: string, routeCode?: string) =>
  ({
    directBooking: {
      vehicleType,
      routeCode,
      fromStop: { code: 'S', name: 'TOWN HALL' },
      toStop: { name: 'AIRPORT' },
    },
  }) as never;

test('a bus card takes its time from the fallback, and its number from the first answer', () => {
  freshApp();
  const first = answer(route('A', []));
  const cards = [
    buildNextBusTripCardData(trip('BUS', 'A'), {}),
    buildNextBusTripCardData(trip('BUS', 'A'), { serviceability: first }),
    buildNextBusTripCardData(trip('BUS', 'A'), {
      serviceability: first,
      routeFallbackServiceability: answer(route('Z', [[eta('S', 240)]])),
    }),
  ];
  expect(cards.map(card => [card.routeNumber, card.etaMinutes, card.serviceTierName])).toEqual([
    ['A', undefined, undefined],
    ['No. A', undefined, undefined],
    ['No. A', 4, 'Deluxe'],
  ]);
  expect(cards[0]).toMatchObject({ stopName: 'Town Hall', destination: 'Airport' });
});

test('a metro card tells how often trains come now, and what comes after', () => {
  freshApp();
  const texts = (hour: number, minutes: number[]) =>
    minutes.map(minute => `${hour}:${String(minute).padStart(2, '0')}:00`);
  const timetable = {
    timetable: [
      ...texts(7, [0, 20, 40]),
      ...texts(8, [0, 10, 20, 30, 40]),
      ...texts(9, [10, 40]),
      ...texts(22, [0, 30]),
      ...texts(23, [0]),
    ].map(timeOfArrival => ({ timeOfArrival })),
  } as never;
  const frequency = { toleranceForGroupingTimeSegments: 2, bufferMinutesForCurrentSegment: 5 };
  // At 8:43 the next train is the one at 9:10, 27 minutes off. The caption still says 10 minutes,
  // as 8:40 plus the 5 buffer minutes reaches to 8:45.
  const cardAt = (hour: number, minute: number) => {
    const card = buildNextMetroTripCardData(trip('METRO'), timetable, frequency, at(hour, minute));
    return [card.etaMinutes, card.chipCaption, card.frequencyFooterText];
  };
  // Then they come twice as often.
  expect(cardAt(7, 30)).toEqual([10, 'Every 20 min', undefined]);
  expect(cardAt(8, 15)).toEqual([5, 'Every 10 min', 'Metro less frequent after 8:40AM']);
  expect(cardAt(8, 43)).toEqual([27, 'Every 10 min', undefined]);
  expect(cardAt(22, 10)).toEqual([20, 'Every 30 min', 'Last train 11:00PM']);
  expect(cardAt(23, 30)).toEqual([undefined, undefined, undefined]);
});
