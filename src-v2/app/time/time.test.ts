/*
 * Checks the clock helpers on a faked phone clock that starts each test at the same instant. City
 * and edition live in the store and the server's offset in its module, so they outlast a test.
 * Hence the tests that change city or edition set them back, and the waiting-time test must run
 * before any other that records a server time, because it starts from an unknown offset.
 */
import { renderHook } from '@testing-library/react-native';
import { sessionActions } from '../session/session-slice';
import { useAutoClearTimeout } from '../spare/use-auto-clear-timeout';
import { getNumberItem } from '../storage/storage';
import { dispatch } from '../store/store';
import { timeInCity, timeOfDayInCity } from './city-clock';
import { getUtcTimestamp } from './date-texts';
import { getServerClockOffsetMs, recordServerClock } from './server-clock';
import {
  convertSecondsToUTCCurrentDate,
  getTimeDifferenceInSecondsBwTwoDates,
  isTimeBetweenUsingSecond,
  timeStringToSeconds,
} from './time-of-day';
import { isWithinTimeWindow } from './time-window';
import { getWaitingElapsedSec, getWaitingTime } from './waiting-time';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
/**
 * The offset in the text fixes the instant, 07:35:07 UTC, whatever zone the tests run in.
 */
const now = Date.parse('2026-03-05T13:05:07+05:30');

beforeEach(() => jest.useFakeTimers({ now }));
afterEach(() => jest.useRealTimers());

test('the time by UTC', () => {
  // The 678 milliseconds are cut off; rounding would give second 06.
  jest.setSystemTime(Date.UTC(2026, 0, 2, 3, 4, 5, 678));
  expect(getUtcTimestamp()).toBe('2026-01-02T03:04:05+00:00');
});

test.each([
  ['23:00', true],
  ['05:59', true],
  ['06:00:01', false],
  ['12:00', false],
])('a night window goes over midnight: %s is in it: %s', (clock, isInside) => {
  // From 21:00 to 06:00. As the start is the larger number, a time is inside if it is after the
  // start or before the end. The end itself counts, so 06:00:01 is the first second outside.
  const night = [75_600, 21_600] as const;
  jest.setSystemTime(new Date(`2026-03-05T${clock}+05:30`));
  expect(isTimeBetweenUsingSecond(...night)).toBe(isInside);
  expect(isTimeBetweenUsingSecond(0, 86_400)).toBe(true);
});

test.each([
  ['bangalore', '2026-01-05T22:30Z', '04:00', '2026-01-05T18:30Z'],
  ['amsterdam', '2026-03-29T00:59Z', '01:59', '2026-03-28T23:00Z'],
  ['amsterdam', '2026-03-29T01:00Z', '03:00', '2026-03-28T23:00Z'],
  ['helsinki', '2026-10-25T02:00Z', '04:00', '2026-10-24T21:00Z'],
])('the clocks of %s show at %s %s, whatever the phone’s zone is', (city, instant, shown, midnight) => {
  const time = Date.parse(instant);
  dispatch(sessionActions.setOperatingCity(city));
  expect(new Date(timeOfDayInCity(time)).toISOString().slice(11, 16)).toBe(shown);
  // Midnight can lie on the other side of a clock change. Helsinki shows 04:00 at UTC+2, but its
  // day began at UTC+3, which is 21:00 UTC the evening before.
  expect(timeInCity(time)).toBe(Date.parse(midnight));
  expect(timeInCity(time, timeOfDayInCity(time))).toBe(time);
  dispatch(sessionActions.setOperatingCity('default'));
});

test.each([
  ['velkaRombu', '17:30'],
  ['corvane', '13:00'],
  ['ferrox', '14:00'],
] as const)('a rider of %s who is where nobody serves still reads the hours at home', (edition, shown) => {
  dispatch(sessionActions.setAppName(edition));
  expect(new Date(timeOfDayInCity(Date.parse('2026-01-05T12:00Z'))).toISOString().slice(11, 16)).toBe(shown);
  // The last test reads its window by India's clock, which needs this edition and the city
  // 'default'.
  dispatch(sessionActions.setAppName('velkaRombu'));
});

test('times of day and differences', () => {
  // 24:00:00 is the highest value allowed. '25:00' fits the pattern but exceeds a day, while
  // '10:75' already fails the pattern.
  const cases = {
    '22:30:10': 81_010,
    '7:05': 25_500,
    '24:00:00': 86_400,
    '25:00': undefined,
    '10:75': undefined,
  };
  for (const [text, seconds] of Object.entries(cases)) expect(timeStringToSeconds(text)).toBe(seconds);
  expect(timeStringToSeconds('noon')).toBeUndefined();
  expect(getTimeDifferenceInSecondsBwTwoDates('2026-03-05T10:00:00Z', '2026-03-05T10:01:30Z')).toBe(90);
  expect(getTimeDifferenceInSecondsBwTwoDates('?', '2026-03-05T10:01:30Z')).toBeNaN();
  jest.setSystemTime(Date.UTC(2026, 2, 5, 20));
  // The 3661 seconds are passed as seconds alone, and the date carries them over into 1 hour, 1
  // minute and 1 second.
  expect(convertSecondsToUTCCurrentDate(3661).toISOString()).toBe('2026-03-05T01:01:01.000Z');
});

test('a window of dates holds its ends, and a date that can’t be read admits nothing', () => {
  const at = (offset: number) => new Date(now + offset).toISOString();
  expect(isWithinTimeWindow(undefined)).toBe(true);
  expect(isWithinTimeWindow({ start: at(0), end: at(0) })).toBe(true);
  expect(isWithinTimeWindow({ end: at(-SECOND) })).toBe(false);
  expect(isWithinTimeWindow({ start: at(SECOND) })).toBe(false);
  // 'soon' parses to NaN, and comparing with NaN is false, so the good end date doesn't help.
  expect(isWithinTimeWindow({ start: 'soon', end: at(HOUR) })).toBe(false);
  expect(isWithinTimeWindow({ start: at(SECOND) }, now + SECOND)).toBe(true);
});

test('waiting time counts from first sight until the server’s clock is known, then by that clock', () => {
  const inFuture = new Date(now + 30 * SECOND).toISOString();
  expect(getWaitingElapsedSec(inFuture)).toBe(0);
  expect(getWaitingElapsedSec(now - 30 * SECOND)).toBe(30);
  jest.advanceTimersByTime(10 * SECOND);
  // By the phone this start is still 20 seconds ahead; the 10 are counted from the first call.
  expect(getWaitingElapsedSec(inFuture)).toBe(10);

  recordServerClock('rubbish');
  recordServerClock(null);
  expect(getServerClockOffsetMs()).toBeUndefined();
  // The header names whole seconds, so the clock is set to one to make the offset exactly 5
  // seconds.
  const wholeSecond = Math.ceil(Date.now() / SECOND) * SECOND;
  jest.setSystemTime(wholeSecond);
  recordServerClock(new Date(wholeSecond + 5 * SECOND).toUTCString());
  expect(getWaitingElapsedSec(wholeSecond)).toBe(5);
  expect(getWaitingElapsedSec('never')).toBe(0);
  for (const [ago, text] of [
    [59_900, '0:59'],
    [75_000, '1:15'],
    [HOUR, '60:00'],
  ] as const) {
    // Part seconds are dropped, so 59.9 gives 0:59, and an hour stays 60 minutes.
    expect(getWaitingTime(wholeSecond + 5 * SECOND - ago)).toBe(text);
  }
});

test('timers end with their screen unless they are to outlive it', () => {
  const fired: string[] = [];
  const { result, unmount } = renderHook(useAutoClearTimeout);
  const { setAutoClearTimeout, clearAutoClearTimeout } = result.current;
  clearAutoClearTimeout(undefined);
  clearAutoClearTimeout(setAutoClearTimeout(() => fired.push('cleared'), 10));
  setAutoClearTimeout(() => fired.push('early'), 10);
  jest.advanceTimersByTime(10);
  setAutoClearTimeout(() => fired.push('of the screen'), 10);
  // The `false` lets this timer fire after the unmount.
  setAutoClearTimeout(() => fired.push('outlives it'), 10, false);
  unmount();
  jest.advanceTimersByTime(10);
  expect(fired).toEqual(['early', 'outlives it']);
});

test('tickets and closing hours go by the server’s time on a phone whose clock is wrong, also after a restart without a network', () => {
  recordServerClock(new Date(Date.now() - 6 * HOUR).toUTCString());
  const kept = getNumberItem('SERVER_CLOCK_OFFSET');
  expect(kept).toBe(-6 * HOUR);
  // A new `server-clock` has no offset in memory, so it must read the stored one, which is first
  // put into the storage of the isolated modules.
  jest.isolateModules(() => {
    require('@/platform/storage/key-value-store').keyValueStore.set('SERVER_CLOCK_OFFSET', kept);
    expect(require('./each-second').serverNow()).toBe(Date.now() - 6 * HOUR);
  });
  // The phone shows 13:05.
  expect(isTimeBetweenUsingSecond(7 * 3600, 8 * 3600)).toBe(true);
  // Brings the offset back to zero. The change exceeds 5 seconds, so the stored value is replaced
  // too.
  recordServerClock(new Date().toUTCString());
});
