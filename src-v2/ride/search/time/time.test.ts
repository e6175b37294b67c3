/*
 * Checks the choice of a time in cities with different clocks, from the window through the offered
 * parts to the confirmed instant. Each test that depends on a clock first sets the operating city
 * in the store, which the city clock follows. Expected times are written as that city shows them,
 * or in UTC where the exact instant matters.
 */
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { cityOffsetMs } from '@/app/time/city-clock';
import { type ClockChoice, choiceOf, daysIn, fitted, hoursIn, instantOf, minutesIn } from './clock-choice';
import { isWithin, pickupWindow, returnWindow } from './pickup-window';
import { dayAndTime, dayLabel } from './time-texts';

// The city is in a store that the tests share, so it is put back for the next one.
afterEach(() => void dispatch(sessionActions.setOperatingCity('default')));

const between = (earliest: string, latest: string) => ({
  earliest: new Date(earliest),
  latest: new Date(latest),
});
/** "03-05 14:37" on the city's clock. */
const shown = (time: Date) =>
  new Date(time.getTime() + cityOffsetMs(time.getTime())).toISOString().slice(5, 16).replace('T', ' ');
/** A choice on the day that begins at `midnight`. */
const on = (midnight: string, hour: number, amPm: 'AM' | 'PM', minute: number): ClockChoice => ({
  day: new Date(midnight),
  hour,
  amPm,
  minute,
});
/**
 * The same two steps as in the sheet: fit the choice, then turn it into an instant.
 */
const moved = (range: ReturnType<typeof between>, choice: ClockChoice) =>
  shown(instantOf(range, fitted(range, choice)));

// The machine that runs this keeps a clock of its own.
test('in India a choice is moved to the nearest time that is offered, whatever the phone’s zone is', () => {
  dispatch(sessionActions.setOperatingCity('bangalore'));
  const rule = { minLeadMinutes: 30, maxLeadDays: 2 };
  const { earliest, latest } = pickupWindow(Date.parse('2026-03-05T10:15:00+05:30'), rule);
  expect([earliest, latest].map(shown)).toEqual(['03-05 10:45', '03-07 10:15']);

  const range = between('2026-03-05T14:37:20+05:30', '2026-03-07T10:15:00+05:30');
  const [fifth, sixth, seventh] = [5, 6, 7].map(day => `2026-03-0${day}T00:00:00+05:30`) as [
    string,
    string,
    string,
  ];
  // 9 is raised to the first hour, 14, and then minute 10 to 37.
  expect(moved(range, on(fifth, 9, 'AM', 10))).toBe('03-05 14:37');
  // Past the end, 23 is lowered to 10 and 50 to 15.
  expect(moved(range, on(seventh, 11, 'PM', 50))).toBe('03-07 10:15');
  // Within the window nothing moves, not even a minute that isn't a multiple of five.
  expect(moved(range, on(sixth, 11, 'PM', 52))).toBe('03-06 23:52');
  const fromMidnight = between('2026-03-06T00:20:00+05:30', '2026-03-09T00:20:00+05:30');
  // 12 AM is hour 0, so only the minute is raised.
  expect(moved(fromMidnight, on(sixth, 12, 'AM', 5))).toBe('03-06 00:20');
  expect(daysIn(range)).toEqual([fifth, sixth, seventh].map(day => new Date(day)));
  // The range begins within a minute: that minute is offered, and no instant before it is confirmed.
  expect(minutesIn(range, on(fifth, 2, 'PM', 37))).toEqual([37, 40, 45, 50, 55]);
  // 14:37:00 is 20 seconds before the window, so its exact beginning is returned.
  expect(instantOf(range, on(fifth, 2, 'PM', 37)).getSeconds()).toBe(20);
});

test('what was picked is told by the same clock', () => {
  // In India it is then 01:30 on 6 March, while it is still the 5th in UTC.
  jest.useFakeTimers({ now: Date.parse('2026-03-05T20:00:00Z') });
  dispatch(sessionActions.setOperatingCity('bangalore'));
  // From 02:00 on the 6th to 01:30 on the 8th in India, so three days are offered.
  const range = between('2026-03-05T20:30:00Z', '2026-03-07T20:00:00Z');
  expect(daysIn(range).map(dayLabel)).toEqual(['Today', 'Tomorrow', 'Sun, 8 Mar']);
  const picked = instantOf(range, { ...choiceOf(range.earliest), hour: 8, amPm: 'AM', minute: 0 });
  expect(picked.toISOString()).toBe('2026-03-06T02:30:00.000Z');
  expect(dayAndTime(picked)).toBe('06 Mar, 08:00 AM');
  jest.useRealTimers();
});

test('a change of clocks skips an hour in spring and repeats one in autumn', () => {
  dispatch(sessionActions.setOperatingCity('amsterdam'));
  const rule = { minLeadMinutes: 30, maxLeadDays: 2 };
  // Two calendar days that last 47 hours: the time of day stays 10:15.
  expect(shown(pickupWindow(Date.parse('2026-03-28T10:15:00+01:00'), rule).latest)).toBe('03-30 10:15');
  const spring = between('2026-03-28T12:00:00+01:00', '2026-03-30T12:00:00+02:00');
  expect(daysIn(spring).map(shown)).toEqual(['03-28 00:00', '03-29 00:00', '03-30 00:00']);
  const changing = '2026-03-29T00:00:00+01:00';
  // Hour 2 doesn't exist that night: the instant made for it reads as another hour, so it is
  // filtered out.
  expect(hoursIn(spring, new Date(changing)).slice(0, 4)).toEqual([0, 1, 3, 4]);
  // The next hour offered after 2 is 3, and the minute is kept.
  expect(moved(spring, on(changing, 2, 'AM', 30))).toBe('03-29 03:30');
  // Only the second half past two of that night can still be reached.
  const autumn = between('2026-10-25T02:30:00+01:00', '2026-10-27T02:30:00+01:00');
  // 02:45 comes at 00:45 and again at 01:45 UTC. The window begins at 01:30 UTC, so the second one
  // is meant.
  const late = instantOf(autumn, { ...choiceOf(autumn.earliest), minute: 45 });
  expect(late.toISOString()).toBe('2026-10-25T01:45:00.000Z');
});

test('a return fits between the way there and back and two days', () => {
  // Three hours each way and one between them make seven, so the window opens at 15:00 and closes
  // 48 hours after pickup.
  const pickup = new Date('2026-03-05T08:00:00Z');
  const fits = (time: string) => isWithin(returnWindow(pickup, 3 * 3_600_000), new Date(time));
  // Each end of the window, which counts as within, and the minute just outside it.
  const times = ['05T14:59', '05T15:00', '07T08:00', '07T08:01'].map(time => `2026-03-${time}:00Z`);
  expect(times.map(fits)).toEqual([false, true, true, false]);
});
