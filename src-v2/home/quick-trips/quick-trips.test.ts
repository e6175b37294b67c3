/*
 * Tests which trips are suggested and how their cards are worded. `trip` builds an entry that
 * qualifies in the morning from `here`, and the tests override only what matters to them.
 * `suggested` shortens each result to its title and match category. Times are written at +05:30,
 * and the expected variants and labels follow that clock.
 */
import { transitUi } from '@/config/editions/defaults/transit-ui';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import type { QuickTripEntry } from '@/transit/booking/recents/quick-trips';
import { getQuickTripSuggestions } from './quick-trip-suggestions';
import { toTitleCase, toUpcomingTrip } from './upcoming-trip';

const here = { lat: 12.9716, lng: 77.5946 };
/**
 * More than 25 km from `here`, so the two do not share a neighbourhood.
 */
const far = { lat: 13.2, lng: 77.7 };
const cellOf = ({ lat, lng }: typeof here) => encodeGeoHash(lat, lng, 8);
const morning = new Date('2026-01-05T08:30+05:30');

/**
 * The rider's cell is `here` but the stop's is `far`, so the match category reveals which of the
 * two was matched.
 */
const trip = (destKey: string, fields: Partial<QuickTripEntry> = {}) =>
  ({
    destKey,
    variant: 'morning',
    freq: 2,
    srcGeoHash: cellOf(far),
    userGeoHash: cellOf(here),
    destination: { title: destKey },
    lastBookedAt: new Date('2026-01-04T08:05+05:30').toISOString(),
    directBooking: { vehicleType: 'BUS' },
    ...fields,
  }) as QuickTripEntry;

const suggested = (
  history: QuickTripEntry[],
  { now = morning, at = here as typeof here | null, config = {} } = {},
) =>
  getQuickTripSuggestions(at, now, history, { ...transitUi.quickTripConfig, ...config }).map(
    ({ destination, matchCategory }) => `${destination.title} ${matchCategory}`,
  );

test('what is booked twice at this time from here is suggested, the most frequent first', () => {
  const history = [
    trip('Once', { freq: 1 }),
    trip('Twice'),
    trip('Often', { freq: 9 }),
    trip('Home', { variant: 'evening' }),
  ];
  // 'Once' stays below the minimum count and 'Home' belongs to the evening. The others were booked
  // at the same time, so frequency alone orders them.
  expect(suggested(history)).toEqual(['Often userLocation', 'Twice userLocation']);
  // A precision of 12 is finer than the 8 characters of the stored cells and still has to match.
  expect(suggested(history, { config: { maxSuggestions: 1, geohashPrecision: 12 } })).toEqual([
    'Often userLocation',
  ]);
  expect(suggested(history, { now: new Date('2026-01-05T13:00+05:30') })).toEqual(['Home userLocation']);
  expect(suggested(history, { now: new Date('2026-01-05T03:00+05:30') })).toEqual([]);
  expect(suggested(history, { at: null })).toEqual([]);
  // No booking was made at `far`, so the choice falls back to the stops.
  expect(suggested(history, { at: far })).toEqual(['Often sourceLocation', 'Twice sourceLocation']);
});

test('bookings of one destination from several stops add up, and the latest tells how to go', () => {
  const latest = {
    lastBookedAt: new Date('2026-01-05T08:00+05:30').toISOString(),
    directBooking: { vehicleType: 'METRO' },
  };
  // The later booking stands first, so the test fails if the entry read last simply wins. Each has
  // a frequency of 1, and only the sum of 2 is enough.
  const history = [trip('Work', { freq: 1, ...(latest as object) }), trip('Work', { freq: 1 })];
  const [work] = getQuickTripSuggestions(here, morning, history, transitUi.quickTripConfig);
  expect(work).toMatchObject(latest);
});

test.each([
  ['08:05', 'AROUND 8:05AM'],
  ['00:05', 'AROUND 12:05AM'],
  ['12:00', 'AROUND 12:00PM'],
])('a booking at %s was "%s"', (clock, timeLabel) => {
  const lastBookedAt = `2026-01-05T${clock}+05:30`;
  const stops = { fromStop: { name: 'm.g. road' }, toStop: { name: '12TH MAIN' } };
  const shown = toUpcomingTrip(
    { lastBookedAt, directBooking: { vehicleType: 'SUBWAY', ...stops } } as never,
    0,
  );
  expect(shown).toMatchObject({
    timeLabel,
    mode: 'train',
    origin: 'M.G. Road',
    destination: '12th Main',
    fare: '',
  });
});

test('names in capitals or small letters alone become readable, of ASCII letters only', () => {
  // `\w` knows no É, so after lowercasing a word begins at the t: "étoile" becomes "éToile". The
  // last name mixes capitals and small letters and is left alone.
  const shown = ['CENTRAL ÉTOILE', 'mg road', 'MG Road Metro'].map(toTitleCase);
  expect(shown).toEqual(['Central éToile', 'Mg Road', 'MG Road Metro']);
});
