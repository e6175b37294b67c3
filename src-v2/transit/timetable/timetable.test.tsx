/*
 * Checks the timetable from clock texts to cards: parsing, the next departures, interval segments,
 * the countdown stack and the loading hook. Each test starts from a fresh app at 10:00 Indian time
 * on a fixed day, and moves the clock itself where it needs another hour. The helpers below build
 * times on that same day, so expected values can be written as plain hours and minutes.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { IST_OFFSET_MS } from '@/app/time/india-time';
import { backend, refusal } from '@/testing/backend';
import { freshApp, signedInRider } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { eventually, pass } from '@/testing/time';
import { waitText } from '../journey/time-texts';
import {
  DAY_MS,
  formatTime,
  getNextTwoTimes,
  getTimeTableTimes,
  minutesUntil,
  toTimetableTimes,
} from '../network/departure-times';
import { minutesUntilEpoch } from '../shuttle/ticket/ticket-times';
import { StackedTimeCards } from './cards/StackedTimeCards';
import { getNext3TimesFromNow, getNext3TimesFromTime } from './next-departures';
import { checkIfCurrentTimeInSegment, groupTimesByInterval } from './time-segments';
import { legInfoToTimetableRequests, useTimetables } from './use-timetables';
import { selectUpcomingVehicles } from './use-upcoming-vehicle';

/**
 * Months count from 0, so 2 is March. Hours beyond 23 roll over: at(24, 30) is 0:30 on the next
 * day.
 */
const at = (hours: number, minutes = 0, seconds = 0) =>
  Date.UTC(2026, 2, 19, hours, minutes, seconds) - IST_OFFSET_MS;
/**
 * Takes minutes since midnight, so 601 is 10:01; the position serves as id.
 */
const timesAt = (...minutes: number[]) =>
  minutes.map((minute, i) => ({ id: String(i), time: at(0, minute) }));
/**
 * Both ends are included: every(60, 6, 9) gives 360, 420, 480 and 540.
 */
const every = (step: number, fromHour: number, toHour: number) =>
  Array.from({ length: ((toHour - fromHour) * 60) / step + 1 }, (_, i) => fromHour * 60 + i * step);

beforeEach(() => {
  freshApp();
  jest.setSystemTime(at(10));
});

test('clock texts become today’s departures in order; hours from 24 on are tomorrow’s', () => {
  // 'soon', the undefined entry and '10:61' are dropped, which leaves four of the seven.
  const times = toTimetableTimes(['24:30', '10:04:30', 'soon', undefined, '9:05', '10:61', '12:00']);
  expect(times.map(({ time }) => time)).toEqual([at(9, 5), at(10, 4, 30), at(12), at(24, 30)]);
  expect(times.map(({ time }) => formatTime(time))).toEqual(['9:05 AM', '10:04 AM', '12:00 PM', '12:30 AM']);
  // 9:05 has passed, and the 4.5 minutes until 10:04:30 round up to 5.
  expect(getNextTwoTimes(times)).toEqual([5, 120]);
});

test.each([
  ['before midnight', at(23, 50), [20, 40]],
  ['after midnight', at(0, 5), [5, 25]],
  ['after the last one', at(0, 40), [260, 320]],
])('%s the trains of the night are the next ones, however their hours are written', (_, now, minutes) => {
  jest.setSystemTime(now);
  // '00:10' and '24:10' name the same time of day and count once: at 23:50 the waits are 20 and
  // 40, not 20 and 20.
  const times = toTimetableTimes(['5:00', '6:00', '23:30', '00:10', '24:10', '24:30']);
  expect(getNextTwoTimes(times)).toEqual(minutes);
  const [next] = getNext3TimesFromNow(times, 'Metro');
  // The cards work out the next time of day on their own, so this holds them to the same first
  // wait as getNextTwoTimes.
  expect(((next?.time ?? 0) - now) / 60_000).toBe(minutes[0]);
});

test('a bus in five minutes comes in five, also on a phone that keeps another country’s time', () => {
  dispatch(sessionActions.setOperatingCity('bangalore'));
  jest.setSystemTime(new Date('2026-03-19T09:00:00+05:30'));
  const times = toTimetableTimes(['8:50', '9:05']);
  // Only one wait comes back: 8:50 has passed and isn't carried over to tomorrow.
  expect(getNextTwoTimes(times)).toEqual([5]);
  expect(times.map(({ time }) => formatTime(time))).toEqual(['8:50 AM', '9:05 AM']);
});

// Half a minute rounds up, so 29 seconds are still 'Now' and 30 are a minute. What has passed
// stays at 0 instead of turning negative.
test.each([
  [-40, 0, 'Now'],
  [29, 0, 'Now'],
  [30, 1, '1 min'],
  [89, 1, '1 min'],
  [90, 2, '2 min'],
  [3700, 62, '1 hr 2 min'],
])(
  'a bus that comes in %s seconds comes in %s minutes, live or by the timetable',
  (seconds, minutes, text) => {
    const time = at(10) + seconds * 1000;
    // Three separate functions have to agree here, or one bus would show different waits on
    // different screens.
    expect([minutesUntil(time), minutesUntilEpoch(time), waitText(seconds)]).toEqual([
      minutes,
      minutes,
      text,
    ]);
  },
);

test('a route option’s own timings go before those of its vehicles', () => {
  const upcomingVehicles = [{ nextAvailableTimings: ['11:00', '11:01'] }];
  // Only the first time of a pair becomes a departure, and the empty pair adds none.
  expect(
    getTimeTableTimes({ nextAvailableTimings: [['10:30', '10:31'], []], upcomingVehicles }),
  ).toMatchObject([{ time: at(10, 30) }]);
  // With no timings of its own, the option falls back to those of its vehicles.
  expect(getTimeTableTimes({ nextAvailableTimings: [], upcomingVehicles })).toMatchObject([{ time: at(11) }]);
});

test('the next vehicle is the first of the route and tier that hasn’t passed', () => {
  const vehicle = (arrivalTimeInSeconds: number, routeCode: string, serviceType: 'AC' | 'ORDINARY') => ({
    arrivalTimeInSeconds,
    routeCode,
    serviceType,
    nextAvailableTimings: [],
    source: 'LIVE' as const,
  });
  // B comes sooner but is another route, and the vehicle at -9 has already passed.
  const vehicles = [
    vehicle(90, 'A', 'AC'),
    vehicle(5, 'B', 'AC'),
    vehicle(-9, 'A', 'AC'),
    vehicle(30, 'A', 'ORDINARY'),
  ];
  expect(selectUpcomingVehicles(vehicles, 'A').nextVehicle).toBe(vehicles[3]);
  // The passed vehicle stays in the sorted list and is only skipped as the next one.
  expect(selectUpcomingVehicles(vehicles, 'A', 'AC')).toEqual({
    allUpcomingVehicles: [vehicles[2], vehicles[0]],
    nextVehicle: vehicles[0],
  });
});

// A departure at the reference second itself counts as gone, so 6:00 gives 7, 8 and 9. At 8:30
// only 9:00 is left, and tomorrow's aren't added to fill up three. Hours 30 to 32 are 6:00 to 8:00
// tomorrow.
test.each([
  ['at a departure’s very second', at(6), [at(7), at(8), at(9)]],
  ['before the last one', at(8, 30), [at(9)]],
  ['after the last one', at(9), [at(30), at(31), at(32)]],
])('the next three departures %s', (_, now, expected) => {
  expect(getNext3TimesFromTime(timesAt(...every(60, 6, 9)), now, 'Metro').map(({ time }) => time)).toEqual(
    expected,
  );
});

/**
 * 7:00 and 9:00 occur twice, at the end of one part and the start of the next; grouping drops such
 * duplicates.
 */
const DAY = [...every(5, 6, 7), ...every(10, 7, 9), ...every(20, 9, 12)];

// Tolerance is 2 minutes. Drifting gaps of 5, 6, 7 and 8 are measured against the first, so 8
// breaks off, and its lone gap is too short for a segment. The pause of 95 minutes splits the day,
// and departures after midnight are left out. At 9:03 the segment that ended at 9:00 still counts
// as running, which keeps the one before it as well.
test.each([
  [
    'a change of interval',
    DAY,
    undefined,
    ['6:00 AM-7:00 AM 5', '7:00 AM-9:00 AM 10', '9:00 AM-12:00 PM 20'],
  ],
  ['what is over, but for the last', DAY, at(10), ['7:00 AM-9:00 AM 10', '9:00 AM-12:00 PM 20']],
  ['what has just ended', DAY, at(9, 3), ['6:00 AM-7:00 AM 5', '7:00 AM-9:00 AM 10', '9:00 AM-12:00 PM 20']],
  ['gaps that drift', [360, 365, 371, 378, 386], undefined, ['6:00 AM-6:18 AM 5']],
  ['a pause', [360, 370, 380, 475, 485, 495], undefined, ['6:00 AM-6:20 AM 10', '7:55 AM-8:15 AM 10']],
  ['midnight', every(20, 23, 25), undefined, ['11:00 PM-11:40 PM 20']],
  ['two departures', [360, 360, 370], undefined, []],
])('segments of a day with %s', (_, minutes, now, expected) => {
  if (now) jest.setSystemTime(now);
  // Without a `now` the whole day is grouped, whatever the clock says.
  const segments = groupTimesByInterval(timesAt(...minutes), now !== undefined, 'Metro', 2);
  expect(segments.map(({ startTime, endTime, interval }) => `${startTime}-${endTime} ${interval}`)).toEqual(
    expected,
  );
});

test('a segment over midnight is current on both sides of it', () => {
  const isCurrent = (now: number) => checkIfCurrentTimeInSegment(at(23, 30), at(24, 30), 10, now);
  // Compared by time of day, the segment runs from minute 1410 to 30. The buffer of 10 lets in
  // 23:25 and 0:35, while noon is neither late nor early enough.
  expect([at(23, 25), at(0, 35), at(12)].map(isCurrent)).toEqual([true, true, false]);
});

test.each([
  ['Metro', 'timer', '01:00', 120_000],
  ['Subway', 'timerWithJustMins', '02', 45_000],
] as const)(
  'a %s card counts down to "Now", and later asks once for the next departures',
  async (mode, displayTimeType, left, stayMs) => {
    const refreshStack = jest.fn();
    // The first departure is a minute away, so the first pass below ends exactly when it is due.
    const list = getNext3TimesFromNow(timesAt(601, 660), mode);
    renderInApp(
      <StackedTimeCards
        timeTableInfoList={list}
        source="MG Road"
        refreshStack={refreshStack}
        displayTimeType={displayTimeType}
      />,
    );
    expect(screen.getByText(left)).toBeTruthy();
    await pass(60_000);
    expect(screen.getByText('Now')).toBeTruthy();
    await pass(stayMs - 2000);
    expect(refreshStack).not.toHaveBeenCalled();
    // This goes 8 seconds beyond the end of the stay, so a request repeated each second would be
    // counted more than once.
    await pass(10_000);
    expect(refreshStack).toHaveBeenCalledTimes(1);
  },
);

test('the stack turns round and round, and a new list starts at its front', () => {
  // Each call builds a new list with the same departures, which is what sends the stack back to
  // its front on the rerender.
  const stack = () => (
    <StackedTimeCards
      timeTableInfoList={getNext3TimesFromNow(timesAt(605, 615), 'Bus')}
      source="Domlur"
      refreshStack={jest.fn()}
      displayTimeType="timer"
    />
  );
  const turn = () => fireEvent.press(screen.getByTestId('time_cards_next'));
  const front = () => screen.getByText(/ AM$/).props.children;
  renderInApp(stack());
  // There are two cards, so two turns lead back to the first.
  turn();
  turn();
  expect(front()).toBe('10:05 AM');
  turn();
  expect(front()).toBe('10:15 AM');
  screen.rerender(stack());
  expect(front()).toBe('10:05 AM');
});

test('each line of a leg gets its timetable, and one that fails comes with the next try', async () => {
  await signedInRider();
  const line = (routeCode: string, from: string, to: string, subOrder: number) => ({
    routeCode,
    subOrder,
    originStop: { code: from },
    destinationStop: { code: to },
  });
  const routeInfo = [line('PURPLE-DOWN', 'MGR', 'MJC', 1), line('GREEN-UP', 'MJC', 'JYN', 2)];
  const legs = [
    { order: 1, travelMode: 'Metro', legExtraInfo: { tag: 'Metro', contents: { routeInfo } } },
  ] as LegInfo[];
  const timetable = [{ serviceTierType: 'AC', timeOfArrival: '10:30', timeOfDeparture: '10:31' }];
  // The first request for this line is refused and the next one answered, while the other line is
  // left to the backend's usual answer.
  backend.answer('GET /timetable/GREEN-UP/stop/MJC/', refusal(400), { timetable });

  const { result } = renderHookInApp(() => useTimetables(legInfoToTimetableRequests(legs)));
  await eventually(() => expect(result.current.isError).toBe(true));
  // The line that loaded is kept although the other one failed; keys join the leg's order and the
  // line's `subOrder`.
  expect(result.current.legTimetables['1-1']?.length).toBeGreaterThan(100);
  result.current.refetch();
  await eventually(() => expect(result.current.legTimetables['1-2']).toHaveLength(1));
  expect(result.current.isError).toBe(false);

  // The screen was left open overnight.
  jest.setSystemTime(Date.now() + DAY_MS);
  // The new day is part of the query's argument, so passing into it asks for the timetables again
  // without a call to `refetch`.
  await eventually(() => expect(getNextTwoTimes(result.current.legTimetables['1-1'] ?? [])).toHaveLength(2));
});
