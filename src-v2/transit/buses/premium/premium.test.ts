/*
 * Checks how premium bus slots are built, tracked and worded, with the clock held at one moment.
 * The helpers give trips and buses as minutes from that moment, `answerOf` wraps them in an answer
 * for route P, and `slots` builds the slots for the stop 'mine'. The later tests call the wait,
 * time and sorting functions directly. In a trip id, the part before the hyphen is the vehicle
 * number.
 */
import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import { formatISTDate, formatISTTime } from '@/app/time/india-time';
import { sortRoutesByConfigOrder } from './premium-routes';
import { buildPremiumBusData, countLeadingCrossed, pickDefaultArrival } from './premium-slots';
import { durationText, getExpectedArrivalRange, getPremiumBusTimerContent } from './premium-times';
import { extractLiveETA, isTripReported } from './slot-tracking';

/** 13:30 in India, and far from midnight wherever tests run. */
const NOW = Date.parse('2026-06-05T08:00:00Z');
beforeEach(() => jest.useFakeTimers({ now: NOW }));

/** Stops with the minutes from now at which they are reached. */
const eta = (stops: Record<string, number>) =>
  Object.entries(stops).map(([stop_id, minutes]) => ({
    stop_id,
    arrival_time: 0,
    arrival_time_unix: NOW / 1000 + minutes * 60,
  }));
/**
 * The stop after 'mine' has to be there: a bus has crossed 'mine' only when the stop it reaches
 * next is that one.
 */
const trip = (tripId: string, minutes: number, availableSeats = 9) => ({
  tripId,
  vehicleNumber: tripId.split('-')[0],
  availableSeats,
  eta: eta({ first: minutes - 10, mine: minutes, next: minutes + 5 }),
});
/**
 * The order of `stops` matters, since the first entry is read as the stop that the bus reaches
 * next.
 */
const bus = (currentTripId: string, stops: Record<string, number>, isUpcomingTrip = false) => ({
  number: currentTripId.split('-')[0],
  currentTripId,
  isUpcomingTrip,
  eta: eta(stops),
});
const answerOf = (schedules: object[], liveVehicles: object[] = []) =>
  ({
    legs: [{ routeWithLiveVehicles: [{ routeCode: 'P', schedules, liveVehicles }] }],
  }) as RouteServiceabilityResp;
/**
 * With a window of 0, an unreported trip goes once it is a second overdue.
 */
const slots = (serviceabilityData: RouteServiceabilityResp, more = {}) =>
  buildPremiumBusData({
    serviceabilityData,
    currentSelectedRouteCode: 'P',
    sourceCode: 'mine',
    spotBookingWindowSecs: 0,
    ...more,
  });

test('slots come as their buses do; full, gone and overdue trips are dropped', () => {
  const answer = answerOf(
    [
      trip('gone-1', -30),
      trip('overdue-1', -1),
      trip('late-1', 2),
      trip('full-1', 3, 0),
      trip('soon-1', 10, 3),
      trip('crossed-1', 12),
      trip('next-1', 24 * 60),
    ],
    [bus('gone-1', { end: 4 }), bus('late-1', { mine: 20 }), bus('crossed-1', { next: 1 })],
  );
  const { arrivals, dateGroups, slotById } = slots(answer);
  // Live times win over the timetable: late-1 was due in 2 minutes but its bus needs 20, so it
  // comes after soon-1 at 10. The number in an id counts trips without the full ones, while the
  // gone and the overdue trip still take 0 and 1.
  expect(arrivals.map(({ id, status }) => `${id} ${status}`)).toEqual([
    'crossed-4 busCrossed',
    'soon-3 scheduled',
    'late-2 onTime',
    'next-5 scheduled',
  ]);
  expect(arrivals[1]).toMatchObject({
    startTime: '01:40',
    startMeridiem: 'PM',
    seatColor: '#FF9B04',
    eta: '',
  });
  expect(arrivals[2]?.eta).toBe('20 mins');
  expect(dateGroups.map(({ label, slotIds }) => [label, slotIds.length])).toEqual([
    ['Today', 3],
    ['Tomorrow', 1],
  ]);
  expect(slotById['next-5']?.scheduledFallbackText).toBe(
    'Scheduled at your boarding stop tomorrow at 01:30 PM.',
  );
  expect([countLeadingCrossed(arrivals), pickDefaultArrival(arrivals)?.id]).toEqual([1, 'soon-3']);
  expect(slots(answer, { maxSlots: -1 }).arrivals).toEqual([]);
  expect(slots(answer, { filterVehicleNumber: 'next' }).arrivals).toEqual([]);
});

test('a trip whose time at the stop isn’t known still names its day', () => {
  const elsewhere = { ...trip('B-1', 24 * 60), eta: eta({ first: 24 * 60 }) };
  const later = { ...trip('C-1', 48 * 60), eta: eta({ first: 48 * 60 }) };
  // Without a time at 'mine' a trip counts as due now, so it isn't overdue and stays.
  const { slotById } = slots(answerOf([elsewhere, later]));
  expect(Object.values(slotById).map(entry => entry?.scheduledFallbackText)).toEqual([
    'Scheduled at your boarding stop tomorrow.',
    'Scheduled at your boarding stop on 07 June.',
  ]);
});

test('an overdue trip stays while its bus runs the trip before, and tells when that comes', () => {
  const { slotById } = slots(answerOf([trip('A-2', -5)], [bus('A-1', { mine: 17 }, true)]));
  // The bus comes in 17 minutes, at 13:47, which is rounded down to 13:45 for the start of the
  // range.
  expect(slotById['A-0']?.scheduledFallbackText).toBe(
    'Bus is expected to arrive around 01:45 PM - 01:55 PM.',
  );
});

test('the wait for a bus is live, -1 past the stop, or by the timetable once the trip has begun', () => {
  const at = (minutes: number) => [new Date(NOW + minutes * 60_000).toISOString()];
  // By default the trip began 5 minutes ago and is due in 10; the timetable's wait may outlast
  // that by 60 seconds.
  const wait = (buses: object[], start = -5) =>
    extractLiveETA(answerOf([], buses), 'P', 'A', 'mine', undefined, at(10), at(start), true, 60);
  expect(wait([bus('A-1', { mine: 4 })])).toBe(240);
  // One bus without 'mine' among its stops is enough for -1, though the other is 4 minutes away.
  expect(wait([bus('A-1', { mine: 4 }), bus('A-2', { next: 4 })])).toBe(-1);
  // Of a booked trip that has ended, the bus tells only when it comes for its next one.
  const next = answerOf([], [bus('A-1', { mine: 30 }, true)]);
  expect(extractLiveETA(next, 'P', 'A', 'mine', 'A-1')).toBeNull();
  expect(isTripReported(next, 'P', 'A-1')).toBe(false);
  // 660 is the smaller of the whole ride, 900 seconds, and the 600 still to go plus the 60 allowed
  // for lateness. A trip that starts in a minute has no wait yet.
  expect([wait([]), wait([], 1)]).toEqual([660, null]);
});

test('times are told as in India', () => {
  // Rounded to whole minutes: 29 seconds give 0 and so 'few mins', 30 give 1. Negative times count
  // as 0.
  expect([29, 30, 3600, 3660, 7500, -1].map(durationText)).toEqual([
    'few mins',
    '1 min',
    '1 hr',
    '1 hr 1 min',
    '2 hrs 5 mins',
    'few mins',
  ]);
  // 18:30 UTC is midnight in India, so the date is already the next one.
  expect([formatISTDate('2026-06-05T18:30:00Z'), formatISTTime('2026-06-05T18:30:00Z')]).toEqual([
    '06-06-26',
    '12:00 AM',
  ]);
  expect(getExpectedArrivalRange(NOW / 1000 + 299)).toBe('01:30 PM - 01:40 PM');
  expect(getPremiumBusTimerContent(['2026-06-05T18:31:00Z']).value).toBe('06-06-26 12:01 AM');
});

test('listed routes go first, the others by number', () => {
  const routes = ['P10', 'P2', 'Z'].map(code => ({ code, shortName: code }));
  // P2 before P10 shows that the numbers aren't compared as text.
  expect(sortRoutesByConfigOrder(routes, ['Z']).map(({ code }) => code)).toEqual(['Z', 'P2', 'P10']);
});
