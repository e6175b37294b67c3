/*
 * Pins down the plain rules behind the ticket: how times are written, where the sheet rests, how a
 * journey becomes a booking record, and where directions lead. Small builders make a journey with
 * a single bus leg, and each test overrides just the fields it is about. Opening an address is
 * mocked, so the directions can be read back instead of leaving the app.
 */
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { IST_OFFSET_MS } from '@/app/time/india-time';
import { booked, legBy, sampleJourney, stopNamed } from '@/devtools/journey-simulation/sample-legs';
import { EMPTY_SHUTTLE_BOOKING, shuttleBookingAdapter } from './shuttle-booking';
import { directionsTo, useShuttleTicketActions } from './shuttle-ticket-actions';
import { computeTicketSnapPoints, getShuttleTicketHeight } from './ticket-layout';
import { formatClockTime, formatDayMonth, formatEtaParts, minutesUntilEpoch } from './ticket-times';

const mockOpen = jest.fn(async (_address: string) => undefined);
// Jest lifts this call above the imports and lets its factory name outer variables that start with
// mock. The arrow function reads mockOpen only when an address is opened, by which time it exists.
jest.mock('@/platform/links/incoming-links', () => ({
  openOutside: (address: string) => mockOpen(address),
}));

const busLeg = (contents: object = {}, more: Partial<LegInfo> = {}) =>
  legBy(
    'Bus',
    1,
    { originStop: stopNamed('Domlur'), destinationStop: stopNamed('Bellandur'), ...contents },
    { bookingStatus: booked('FRFSTicket ACTIVE'), ...more },
  );
/**
 * The journey's own times are cleared so that they can't hide the fallbacks under test, and a walk
 * stands first so that the bus has to be searched for.
 */
const journeyOf = (leg: LegInfo, more?: Partial<JourneyInfoResp>): JourneyInfoResp => ({
  ...sampleJourney,
  startTime: undefined,
  endTime: undefined,
  legs: [legBy('Walk', 0, {}), leg],
  ...more,
});
const bookingOf = (contents?: object, more?: Partial<LegInfo>) =>
  shuttleBookingAdapter(undefined, journeyOf(busLeg(contents, more)));

// Under an hour the value is minutes, under a day hours and minutes, and from there days and
// hours. 1500 minutes are a day and 60 minutes, hence 1:01; 3000 are two days and 120 minutes,
// hence 2:02. The unit follows the leading number, so 119 is still in Hour.
test.each([
  [undefined, '', 'Mins'],
  [0, '0', 'Mins'],
  [1, '1', 'Min'],
  [59, '59', 'Mins'],
  [60, '1:00', 'Hour'],
  [119, '1:59', 'Hour'],
  [120, '2:00', 'Hours'],
  [1439, '23:59', 'Hours'],
  [1440, '1:00', 'Day'],
  [1500, '1:01', 'Day'],
  [3000, '2:02', 'Days'],
])('%s minutes show as %s %s', (minutes, value, unitKey) =>
  expect(formatEtaParts(minutes)).toEqual({ value, unitKey }),
);

test('times that are missing or unreadable are empty texts', () => {
  // Takes a clock time in India and gives its moment in UTC, as the expected texts are Indian
  // times.
  const at = (hours: number, minutes: number) =>
    new Date(Date.UTC(2026, 2, 7, hours, minutes) - IST_OFFSET_MS).toISOString();
  expect([at(9, 5), at(12, 30), at(0, 0), undefined, '', 'soon'].map(formatClockTime)).toEqual([
    ...['9:05AM', '12:30PM', '12:00AM'],
    ...['', '', ''],
  ]);
  expect(formatDayMonth(Date.parse(at(9, 5)))).toBe('7 Mar');
  // A minute and a half counts as 2, and a moment already past gives 0 and no negative number.
  expect([minutesUntilEpoch(90_000, 0), minutesUntilEpoch(0, 5), minutesUntilEpoch(undefined)]).toEqual([
    ...[2, 0, undefined],
  ]);
});

// In the first row the cut is 45 + 5 + 89 = 139, so the facts end at 139 + 253 = 392 and the first
// stop at 139 + 400 = 539. The whole would be 45 + 670 + 79 = 794, but 0.9 of the window allows
// 720. In the last row that limit is 360, and the lower points are pushed to 359 and 358 to keep
// them rising.
test.each<[Parameters<typeof computeTicketSnapPoints>, number[]]>([
  [
    [800, true, 0, true, true],
    [392, 539, 720],
  ],
  [
    [800, false, 0, false, false],
    [322, 419, 566],
  ],
  [
    [500, true, 0, true, true],
    [392, 449, 450],
  ],
  [
    [400, true, 0, true, true],
    [358, 359, 360],
  ],
])('the sheet over a window of %j rests at %j', (window, points) =>
  expect(computeTicketSnapPoints(...window)).toEqual(points),
);
test('the ticket is as high as its parts', () => {
  const heights = [
    getShuttleTicketHeight(true, true),
    getShuttleTicketHeight(false, true),
    getShuttleTicketHeight(true, false),
    getShuttleTicketHeight(false, false),
  ];
  // With everything shown: 400 to the end of the first stop, 48 between the stops, 125 for the
  // second, 73 for the arrival and 24 at the end. Leaving out the times saves 50 at each stop.
  expect(heights).toEqual([670, 597, 570, 497]);
});

describe('the booking record', () => {
  test('takes the fresher copy of the journey, and its first bus', () => {
    const given = journeyOf(busLeg({ fleetNo: 'L1' }));
    const listed = journeyOf(busLeg({ fleetNo: 'L2' }, { order: 4 }));
    const list = { sent: 1, list: [{ tag: 'MultiModalRide' as const, contents: listed }] };
    expect(shuttleBookingAdapter(list, given)).toMatchObject({ vehicleNumber: 'L2', legOrder: 4 });
    // A listed journey with another id must not replace the given one.
    expect(shuttleBookingAdapter(list, { ...given, journeyId: 'other' }).vehicleNumber).toBe('L1');
    expect(shuttleBookingAdapter(undefined, { ...given, legs: [] })).toBe(EMPTY_SHUTTLE_BOOKING);
  });

  test.each([
    [{ categories: [{ categorySelectedQuantity: 2 }, { categorySelectedQuantity: 1 }, {}] }, '03'],
    [{ categories: [{ categorySelectedQuantity: 0 }], tickets: ['a', 'b', 'c', 'd'] }, '04'],
    [{}, ''],
  ])('%j are %s riders', (contents, riderCount) => expect(bookingOf(contents).riderCount).toBe(riderCount));

  test('falls back for its times, and is without those that nobody tells', () => {
    const startTime = '2026-03-07T09:05:00Z';
    expect(bookingOf({}, { startTime })).toMatchObject({
      bookedPickupEpochMs: Date.parse(startTime),
      dropTime: '',
      bookedDropEpochMs: undefined,
    });
    const tripStartTime = ['2026-03-07T10:00:00Z'];
    expect(bookingOf({ tripStartTime }, { startTime }).bookedPickupEpochMs).toBe(
      Date.parse('2026-03-07T10:00:00Z'),
    );
  });

  test('knows its trip only where seats are booked for one, and who has checked in', () => {
    // The same id is given to all three tiers, so the tier alone decides whether it is kept.
    const trips = ['SHUTTLE', 'PREMIUM', 'ORDINARY'].map(
      serviceTierType => bookingOf({ tripId: 'T', selectedServiceTier: { serviceTierType } }).tripId,
    );
    expect(trips).toEqual(['T', 'T', undefined]);
    const statuses = ['FRFSTicket USED', 'Feedback FEEDBACK_PENDING', 'FRFSTicket ACTIVE'];
    expect(statuses.map(status => bookingOf({}, { bookingStatus: booked(status) }).isCheckedIn)).toEqual([
      true,
      true,
      false,
    ]);
  });
});

test('directions go to the place of a stop, or else by its name', () => {
  const addressOf = (stop: Parameters<typeof directionsTo>[0]) => {
    // Cleared each time, because the first recorded call is the one read below.
    mockOpen.mockClear();
    directionsTo(stop)?.();
    return mockOpen.mock.calls[0]?.[0].split('/maps/dir/')[1];
  };
  // Coordinates win over the name when a stop has both.
  expect(addressOf({ name: 'Domlur', latitude: 12.9, longitude: 77.6 })).toBe(
    '?api=1&destination=12.9%2C77.6',
  );
  expect(addressOf({ name: 'MG Road' })).toBe('?api=1&destination=MG+Road');
  expect(directionsTo({ name: '' })).toBeUndefined();
  expect(useShuttleTicketActions(EMPTY_SHUTTLE_BOOKING).onCallDriver).toBeUndefined();
});
