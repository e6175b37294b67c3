/*
 * Checks that days, slots and open states follow India's clock whatever the device's time zone.
 * The zone test bundles a small script with the time modules, runs it in a Node process for each
 * zone and compares the JSON that it prints. The other tests call the functions directly, those on
 * open days with the clock set by fake timers.
 */
import { execFileSync } from 'node:child_process';
import { build } from 'esbuild';
import type { TicketPlace } from '@/api/entities/transit/ticket-places';
import { firstDayToBook, openDaysOf } from './open-days';
import { convertUTCToISTAnd12HourFormat, formatDateToReadable } from './visit-time';

// open-days needs this module only for its hook, which isn't called here, so an empty one is
// enough.
jest.mock('../events-endpoints', () => ({}));

/** 05:00 to 20:00 in India, 11:00 to 00:30, and one evening from 19:00 to 22:00. */
const season = { id: 'p', name: 'P', startDate: '2026-01-01', endDate: '2026-12-31', isRecurring: true };
const places = {
  temple: { ...season, openTimings: '23:30:00', closeTimings: '14:30:00' },
  park: { ...season, openTimings: '05:30:00', closeTimings: '19:00:00' },
  concert: {
    ...season,
    isRecurring: false,
    startDate: '2026-03-10',
    endDate: '2026-03-10',
    openTimings: '13:30',
    closeTimings: '16:30',
  },
};

/** Runs in a process of its own, since a running one can't change its time zone. */
const questions = `
  import { openStateOf } from './open-state';
  import { getFilteredSlots, getFilteredSlotsV2 } from './slots';
  import { formatTicketDate, todayInIndia } from './visit-time';
  const slots = [['05:00', '23:30:00'], ['06:00', '00:30:00'], ['22:00', '16:30:00']].map(([bhourId, slot]) => ({ bhourId, slot }));
  console.log(JSON.stringify(['00:15', '05:15', '23:45'].map(time => {
    Date.now = () => Date.parse('2026-03-10T' + time + ':00+05:30');
    const today = todayInIndia();
    return [
      formatTicketDate(today),
      getFilteredSlots(slots, today).map(slot => slot.bhourId).join(' '),
      slots.filter(({ slot }) => getFilteredSlotsV2(slot, undefined, undefined, ['Tuesday'], today)).map(slot => slot.bhourId).join(' '),
      getFilteredSlotsV2(undefined, '19:00:00', undefined, ['Tuesday'], today, '05:30:00'),
      ...Object.values(${JSON.stringify(places)}).map(place => openStateOf(place, today)),
    ];
  })));`;

/**
 * What needs the phone is left out: the server's clock, the log, the texts, the rider's
 * language and city, the edition.
 */
const standIns = `export const serverNow = () => Date.now(), logger = console, eventsTexts = {}, isInEnglish = () => true, getLocale = undefined, cityOffsetMs = undefined, isSameDayInCity = undefined, APP_CONFIG = { value: { flowConfig: {} } };`;

/**
 * Nothing is written to disk: the bundle comes back as text. `resolveDir` is what lets the
 * script's relative imports be found.
 */
async function bundled() {
  const { outputFiles } = await build({
    stdin: { contents: questions, resolveDir: __dirname },
    bundle: true,
    write: false,
    plugins: [
      {
        name: 'stand-ins',
        // Each matching module gets the same text, so that one line must export whatever the
        // bundled code imports from any of them; esbuild fails on an import without a matching
        // export.
        setup(bundler) {
          bundler.onLoad(
            { filter: /(each-second|logger|events-texts|numbers|city-clock|running-edition)\.ts$/ },
            () => ({
              contents: standIns,
            }),
          );
        },
      },
    ],
  });
  return outputFiles[0]?.text;
}

test.each(['Asia/Kolkata', 'Europe/Amsterdam', 'America/Los_Angeles'])(
  'slots and open states are India’s with the device in %s',
  async TZ => {
    const text = await bundled();
    // The rows are 00:15, 05:15 and 23:45 on a Tuesday. At 05:15 the 05:00 slot can't be chosen
    // any more, yet its business hour is offered until 08:00, three hours after it began.
    expect(
      JSON.parse(execFileSync(process.execPath, { input: text, env: { TZ } as never, encoding: 'utf8' })),
    ).toEqual([
      [
        '10 Mar, 2026',
        '05:00 06:00 22:00',
        '05:00 06:00 22:00',
        true,
        'ComingSoonAt',
        'ClosingSoon',
        'ComingSoon',
      ],
      ['10 Mar, 2026', '06:00 22:00', '05:00 06:00 22:00', true, 'OpenNow', 'ComingSoonAt', 'ComingSoon'],
      ['10 Mar, 2026', '', '22:00', true, 'Closed', 'ClosingSoon', 'Closed'],
    ]);
  },
);

// A lone "9" counts as 09:00 UTC: 540 + 330 = 870 minutes, or 2:30 PM. "ab:cd" gives no number and
// comes back unchanged.
test('times and dates that can’t be read don’t break a screen', () => {
  expect(['00:00', '06:30', '18:29:59', '9', 'ab:cd', ''].map(convertUTCToISTAnd12HourFormat)).toEqual([
    '5:30 AM',
    '12:00 PM',
    '11:59 PM',
    '2:30 PM',
    'ab:cd',
    '',
  ]);
  expect(['2026-01-05', 'soon'].map(formatDateToReadable)).toEqual([
    { textWithoutTranslation: 'Mon, 05 Jan' },
    { textKey: 'StartingSoon' },
  ]);
});

// Today is the 10th, and the 10th and 11th are closed, so the 12th is the first open day. A place
// that ends on the 11th has none left.
test.each<[Partial<TicketPlace>, string | undefined]>([
  [{}, '2026-03-12'],
  [{ startDate: '2026-04-01' }, '2026-04-01'],
  [{ endDate: '2026-03-11' }, undefined],
])('with two closed days, a place with %j opens first on %s', (dates, day) => {
  jest.useFakeTimers({ now: Date.parse('2026-03-10T00:15:00+05:30') });
  expect(openDaysOf({ ...season, ...dates }, [{ month: 3, closedDays: [10, 11] }]).operationalDate).toBe(day);
});

// The temple closes at 20:00, so a minute later the search skips the closed 11th. The park's day
// lasts until 24:30. The concert is over by 23:45, but no later day lies within its dates, so its
// only day is kept.
test.each([
  ['temple', '19:59', '2026-03-10'],
  ['temple', '20:01', '2026-03-12'],
  ['park', '23:45', '2026-03-10'],
  ['concert', '23:45', '2026-03-10'],
] as const)('with tomorrow closed, booking the %s at %s starts on %s', (name, time, day) => {
  jest.useFakeTimers({ now: Date.parse(`2026-03-10T${time}:00+05:30`) });
  expect(firstDayToBook(places[name], openDaysOf(places[name], [{ month: 3, closedDays: [11] }]))).toBe(day);
});
