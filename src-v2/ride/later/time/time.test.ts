/*
 * Checks which times are offered for a pickup, how a choice is moved into the window and which
 * instant comes of it, in a zone without a change of clocks and in one with it. The tests hand
 * `inZone` their expressions as source text. It bundles them with the real modules, runs the
 * bundle under the wanted `TZ` and returns the answers in the order of the questions. The return
 * window is tested in this process, since its times are all given in UTC.
 */
import { execFileSync } from 'node:child_process';
import { build } from 'esbuild';
import { isWithin, returnWindow } from './pickup-window';

/** Works expressions out in a process of its own, since a running one can't change its time zone. */
async function inZone(TZ: string, ...questions: string[]) {
  // The questions become the elements of one array, so each has to be a single expression. Times
  // without an offset, as in `between` and `on`, are read in the zone of the child process.
  const contents = `
    import dayjs from 'dayjs';
    import { choiceOf, daysIn, fitted, hoursIn, instantOf, minutesIn } from './clock-choice';
    import { pickupWindow } from './pickup-window';
    const shown = time => dayjs(time).format('DD MMM HH:mm');
    const between = (earliest, latest) => ({ earliest: new Date(earliest), latest: new Date(latest) });
    const on = (date, hour, amPm, minute) => ({ day: new Date(date + 'T00:00:00'), hour, amPm, minute });
    const moved = (range, choice) => shown(instantOf(range, fitted(range, choice)));
    console.log(JSON.stringify([${questions.join()}]));`;
  const { outputFiles } = await build({
    stdin: { contents, resolveDir: __dirname },
    bundle: true,
    write: false,
  });
  const input = outputFiles[0]?.text;
  // Node runs the bundle that it reads from its input, so no file is written. The answers pass
  // through JSON, which turns a `Date` into an ISO string in UTC.
  return JSON.parse(execFileSync(process.execPath, { input, env: { TZ } as never, encoding: 'utf8' }));
}

test('in India a choice is moved to the nearest time that is offered', async () => {
  const range = `between('2026-03-05T14:37:20', '2026-03-07T10:15:00')`;
  // For 7 March at 23:50, hour 23 is cut to 10, the last one of that day, and then minute 50 to
  // 15. In the last question 14:37:00 lies before the window, so `clampTo` gives its beginning
  // with the 20 seconds.
  const answers = await inZone(
    'Asia/Kolkata',
    `Object.values(pickupWindow(Date.parse('2026-03-05T10:15:00+05:30'), { minLeadMinutes: 30, maxLeadDays: 2 })).map(shown)`,
    `moved(${range}, on('2026-03-05', 9, 'AM', 10))`,
    `moved(${range}, on('2026-03-07', 11, 'PM', 50))`,
    `moved(${range}, on('2026-03-06', 11, 'PM', 52))`,
    `moved(between('2026-03-06T00:20:00', '2026-03-09T00:20:00'), on('2026-03-06', 12, 'AM', 5))`,
    `daysIn(${range}).map(shown)`,
    // The range begins within a minute: that minute is offered, and no instant before it is confirmed.
    `minutesIn(${range}, on('2026-03-05', 2, 'PM', 37))`,
    `instantOf(${range}, on('2026-03-05', 2, 'PM', 37)).getSeconds()`,
  );
  expect(answers).toEqual([
    ['05 Mar 10:45', '07 Mar 10:15'],
    '05 Mar 14:37',
    '07 Mar 10:15',
    '06 Mar 23:52',
    '06 Mar 00:20',
    ['05 Mar 00:00', '06 Mar 00:00', '07 Mar 00:00'],
    [37, 40, 45, 50, 55],
    20,
  ]);
});

test('a change of clocks skips an hour in spring and repeats one in autumn', async () => {
  const spring = `between('2026-03-28T12:00:00', '2026-03-30T12:00:00')`;
  const autumn = `between('2026-10-25T02:30:00+01:00', '2026-10-27T02:30:00+01:00')`;
  // On 29 March two o'clock doesn't exist, so `hoursIn` leaves it out and `fitted` takes the next
  // hour, which makes 02:30 into 03:30. In autumn 02:45 first means 00:45 UTC, before the window
  // begins at 01:30 UTC, so `instantOf` takes the one an hour later.
  const answers = await inZone(
    'Europe/Amsterdam',
    `shown(pickupWindow(Date.parse('2026-03-28T10:15:00+01:00'), { minLeadMinutes: 30, maxLeadDays: 2 }).latest)`,
    `hoursIn(${spring}, new Date('2026-03-29T00:00:00')).slice(0, 4)`,
    `moved(${spring}, on('2026-03-29', 2, 'AM', 30))`,
    // Only the second half past two of that night can still be reached.
    `instantOf(${autumn}, { ...choiceOf(${autumn}.earliest), minute: 45 })`,
  );
  expect(answers).toEqual(['30 Mar 10:15', [0, 1, 3, 4], '29 Mar 03:30', '2026-10-25T01:45:00.000Z']);
});

test('a return fits between the way there and back and two days', () => {
  const pickup = new Date('2026-03-05T08:00:00Z');
  // Three hours are given for the way, and the first return that fits is seven hours after the
  // pickup. Both ends of the window belong to it.
  const fits = (time: string) => isWithin(returnWindow(pickup, 3 * 3_600_000), new Date(time));
  const times = ['05T14:59', '05T15:00', '07T08:00', '07T08:01'].map(time => `2026-03-${time}:00Z`);
  expect(times.map(fits)).toEqual([false, true, true, false]);
});
