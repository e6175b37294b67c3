/*
 * Checks the pure functions behind the trip list: reading clocks and date labels, ordering and
 * filtering trips, merging live answers, and matching places to stops. Dates are tested against a
 * fixed `NOW`, and small builders make partial trips and stops that hold little more than the
 * tested functions read.
 */
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { mergeLiveTrips, resolveStopPair, type ShuttleDayTrip, tripKey } from '../../buses/premium/day-trips';
import type { PremiumBusArrival } from '../../buses/premium/premium-slots';
import { deriveShuttleStops, nearestShuttleStop, resolveStopForLocation } from '../stops/shuttle-stops';
import {
  buildAvailablePeriods,
  buildBookableArrivals,
  buildBookableDayLabels,
  buildDateTabs,
  buildOrderedTrips,
  buildRowLayouts,
  filterDateGroupsWithinDays,
  resolveSelectedDate,
} from './trip-list';
import { clockToMinutes, dateForGroupLabel, formatDuration, tripDurationLabel } from './trip-times';

/**
 * Months count from 0, so this is 30 December 2026. So close to the end of the year, a label of
 * January has to fall in the next one.
 */
const NOW = new Date(2026, 11, 30, 9, 30);

/**
 * Splits '12:30 PM' into clock and meridiem. `more` is spread last, so it can override the
 * defaults such as the 9 seats.
 */
const arrival = (id: string, time = '', more: Partial<PremiumBusArrival> = {}) => {
  const [startTime, startMeridiem] = time.split(' ');
  return { id, startTime, startMeridiem, status: 'scheduled', seats: 9, ...more } as PremiumBusArrival;
};

test('times are read, and told as a duration', () => {
  // 7 * 60 + 30 = 450. Twelve counts as 0 before noon and as 12 after it, so 12:05 gives 5 or 725.
  // Without a meridiem the hour is taken as it stands.
  expect(
    [
      ['07:30', 'AM'],
      ['12:05', 'am'],
      ['12:05', 'PM'],
      ['1:00', undefined],
      ['', 'PM'],
      ['x:1', 'PM'],
    ].map(([clock, meridiem]) => clockToMinutes(clock, meridiem)),
  ).toEqual([450, 5, 725, 60, undefined, undefined]);
  expect([0, 45, 60, 61, 135].map(formatDuration)).toEqual([
    '0 min',
    '45 min',
    '1hr',
    '1hr 1min',
    '2hr 15min',
  ]);
  // The drop is earlier on the clock than the pickup, so it belongs to the next day: 15 + 1440 -
  // 1410 = 45. Equal times give 0, not a whole day.
  expect(tripDurationLabel('11:30PM', '12:15AM')).toBe('45 min');
  expect(tripDurationLabel('07:30AM', '07:30 am')).toBe('0 min');
  expect(tripDurationLabel('07:30', '08:00AM')).toBeUndefined();
});

test('date labels stand for days, also of next year', () => {
  expect(dateForGroupLabel('02 Jan', NOW)).toEqual(new Date(2027, 0, 2));
  expect(dateForGroupLabel('30 Dec', NOW)).toEqual(new Date(2026, 11, 30));
  // June isn't carried over into next year as January is, so this label stands for no day.
  expect(dateForGroupLabel('05 JUN', NOW)).toBeUndefined();
  const groups = ['Today', 'Tomorrow', '02 Jan', '05 JUN'].map(label => ({ label, slotIds: [label] }));
  // The limit counts days after today, the last one included: 30 December plus 3 is 2 January. A
  // label without a date is dropped.
  const within = (days: number) => filterDateGroupsWithinDays(groups, days, NOW).map(({ label }) => label);
  expect([0, 1, 3].map(within)).toEqual([['Today'], ['Today', 'Tomorrow'], ['Today', 'Tomorrow', '02 Jan']]);
  // Only labels from the second list get a tab, so '02 Jan' has none. An undated label is kept and
  // shows its own text in place of the weekday.
  expect(buildDateTabs(groups, ['Today', 'Tomorrow', '05 JUN'], NOW)).toEqual([
    { value: 'Today', month: 'DEC', day: '30', weekday: 'Today' },
    { value: 'Tomorrow', month: 'DEC', day: '31', weekday: 'THU' },
    { value: '05 JUN', month: '', day: '', weekday: '05 JUN' },
  ]);
});

test('trips stand by day and time; those that have gone are left out with their days', () => {
  // A trip without seats stays in the list; one whose bus has crossed the stop doesn't.
  const trips = [
    arrival('late', '12:30 PM'),
    arrival('early', '12:05 AM'),
    arrival('gone', '06:00 AM', { status: 'busCrossed' }),
    arrival('full', '09:00 AM', { seats: 0 }),
    arrival('noon', '11:45 AM'),
  ];
  // 'unknown' matches no trip and has to be passed over without an error.
  const groups = [
    { label: 'Today', slotIds: ['gone'] },
    { label: 'Tomorrow', slotIds: ['late', 'early', 'full', 'noon', 'unknown'] },
  ];
  const bookable = buildBookableArrivals(trips);
  const labels = buildBookableDayLabels(groups, bookable);
  expect(labels).toEqual(['Tomorrow']);
  // 'Today' has lost its only trip, so the choice falls to the first day left.
  expect([resolveSelectedDate('Today', labels), resolveSelectedDate(undefined, [])]).toEqual([
    'Tomorrow',
    undefined,
  ]);
  // The order comes from the clock, not from `slotIds`: 5, 540, 705 and 750 minutes. 12:30 PM
  // already counts as evening.
  expect(buildOrderedTrips(bookable, groups).map(trip => `${trip.arrival.id} ${trip.period}`)).toEqual([
    'early morning',
    'full morning',
    'noon morning',
    'late evening',
  ]);
  expect(buildAvailablePeriods(buildOrderedTrips([arrival('am', '09:00 AM')]))).toEqual({
    morning: true,
    evening: false,
  });
  // A card is 135 high, so a step of 151 leaves a gap of 16. A change to either moves these
  // offsets.
  expect(buildRowLayouts(3).map(({ offset }) => offset)).toEqual([0, 151, 302]);
});

test('live answers change seats and times, and fill what they no longer offer', () => {
  const dayTrip = (tripId: string | undefined, vehicleNumber?: string): ShuttleDayTrip => ({
    arrival: arrival(tripId ?? 'none'),
    tripId,
    vehicleNumber,
    routeCode: 'SH',
    sourceStopCode: 'a',
    destinationStopCode: 'b',
  });
  // Covers a trip with a live answer, one without, one whose id is only a dash, and one without a
  // vehicle, which is found under '::T4'.
  const given = [dayTrip('T1', 'L1'), dayTrip('T2', 'L2'), dayTrip('-', 'L3'), dayTrip('T4')];
  const live = new Map([
    [tripKey('L1', 'T1') ?? '', arrival('other-id', '', { seats: 2, status: 'onTime' })],
    ['::T4', arrival('x', '', { seats: 5 })],
  ]);
  const seatsOf = (trips: ShuttleDayTrip[]) => trips.map(trip => `${trip.arrival.id} ${trip.arrival.seats}`);
  // T1 takes the live seats but keeps its own id. T2 isn't in the answer and falls to 0, while the
  // dash trip keeps its 9.
  expect(seatsOf(mergeLiveTrips(given, live, true))).toEqual(['T1 2', 'T2 0', '- 9', 'T4 5']);
  // With the last argument false, trips missing from the live map keep their seats.
  expect(seatsOf(mergeLiveTrips(given, new Map(), false))).toEqual(['T1 9', 'T2 9', '- 9', 'T4 9']);
});

test('a place is served by its own stop, or by the nearest one in reach', () => {
  // Every stop lies on longitude 77, so distances depend on latitude alone: 0.001 degrees is about
  // 111 metres.
  const stop = (code: string, name: string, lat: number, vehicleType = 'BUS') =>
    ({ code, name, lat, lon: 77, vehicleType }) as TransportStation;
  const stations = [
    stop('A1', 'Domlur', 12.9),
    stop('A2', ' domlur ', 12.9005),
    stop('B', 'Bellandur', 13),
    stop('M', 'Metro', 12.9, 'METRO'),
    stop('X', 'Nowhere', Number.NaN),
  ];
  const { stops, mapStops, byCode } = deriveShuttleStops(stations);
  // `toBe` compares identity: the same array of stations has to give back the very same `stops`.
  expect(deriveShuttleStops(stations).stops).toBe(stops);
  // 'Domlur' and ' domlur ' count as one name, for which A2 stands. The metro station is left out
  // here, though `byCode` still holds all five.
  expect(stops.map(({ code }) => code)).toEqual(['A2', 'B', 'X']);
  expect([mapStops.length, byCode.size]).toEqual([4, 5]);
  // A2 is about 167 metres away and within the 200; A1, at about 222, is not.
  expect(nearestShuttleStop(mapStops, 12.902, 77, 200)?.code).toBe('A2');
  expect(nearestShuttleStop(mapStops, 12.91, 77, 200)).toBeUndefined();
  expect(nearestShuttleStop(mapStops, undefined, 77)).toBeUndefined();
  const place = { title: 'Domlur', lat: 12.9, lng: 77, locationType: ['VR_TRANSIT_STOP'] };
  // The two stops share a name, so position decides: the place lies right on A1, and at 12.9004 it
  // is nearer to A2.
  expect(resolveStopForLocation(place, mapStops)?.code).toBe('A1');
  expect(resolveStopForLocation({ ...place, lat: 12.9004 }, mapStops)?.code).toBe('A2');
  const answer = { legs: [], effectiveStops: { effectiveSourceStop: '', effectiveDestinationStop: 'C' } };
  // The answer's stop C replaces the requested b, while the source stays as requested.
  expect(resolveStopPair(answer as never, false, { sourceCode: 'a', destinationCode: 'b' })).toEqual({
    sourceCode: 'a',
    destinationCode: 'C',
  });
});
