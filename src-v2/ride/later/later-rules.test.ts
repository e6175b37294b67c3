/*
 * Checks rules behind rides booked ahead by calling their functions directly, without rendering a
 * screen. Cases that need a booking mostly build it with `booked`, which lays changes over one
 * confirmed ride from 12:00 to 13:00. The clock is frozen at 06:00 UTC before each test, so a
 * result that depends on the present time can't vary from run to run. The dial, deposit and fare
 * cases need no booking and pass plain values.
 */
import { type BookingAPIEntity, decodeBookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { extraCharges } from '../fares/extra-charges';
import {
  decodeBookingDepositPaymentResp,
  decodeBookingDepositStatusResp,
} from '../lifecycle/deposit/deposit-endpoints';
import { depositStep } from '../lifecycle/deposit/deposit-step';
import { isSupportCallEligible } from '../shared/ride-kind';
import { withPickup } from './intercity/trip-times';
import { checkOverlap } from './overlap/check-overlap';
import { angleFor, angleOfHours, arcPath, CENTRE, hoursAt, packageOf, pointAt } from './rentals/dial';
import { ticketOf } from './ticket/ticket';
import { dateLine } from './ticket/ticket-times';

/**
 * One fixed day in UTC, so times compare the same way whatever the zone of the machine.
 */
const at = (time: string) => `2026-03-05T${time}:00.000Z`;
/**
 * In milliseconds: `minutes(30)` is 1,800,000.
 */
const minutes = (count: number) => count * 60_000;

/**
 * The duration is in seconds, so 3600 puts the end at 13:00 as long as no end range is given.
 * `change` is spread last and wins over these defaults.
 */
const booked = (change: Partial<BookingAPIEntity> = {}) =>
  ({
    ...bookedTrip,
    status: 'CONFIRMED',
    isScheduled: true,
    rideList: [],
    rideScheduledTime: at('12:00'),
    estimatedDuration: 3600,
    estimatedEndTimeRange: undefined,
    ...change,
  }) as BookingAPIEntity;

// Long before any of these rides, so that they still have time to find a driver.
beforeEach(() => void jest.useFakeTimers({ now: Date.parse(at('06:00')) }));
// Without this the frozen clock would outlast the test that set it.
afterEach(() => void jest.useRealTimers());

// The booked ride blocks 11:30 to 13:00, its own hour and the half hour before it. Both edges are
// free: ending at 11:30 or starting at 13:00 is fine, while 11:31 or 12:59 collides. In the last
// row the end range moves the end from 13:00 to 18:00, so 17:00 collides too.
test.each([
  ['ends before the driver is followed', '10:00', '11:30', {}, false],
  ['ends in the half hour before the pickup', '10:00', '11:31', {}, true],
  ['begins while that one drives', '12:59', '14:00', {}, true],
  ['begins when that one ends', '13:00', '14:00', {}, false],
  ['meets a ride that was cancelled', '12:00', '13:00', { status: 'CANCELLED' }, false],
  [
    'meets the way back of a round trip',
    '17:00',
    '18:00',
    { estimatedEndTimeRange: { start: at('18:00'), end: at('18:00') } },
    true,
  ],
] as const)('a ride that %s', (_, from, to, change, overLapping) => {
  const question = {
    rideStartTime: at(from),
    rideEndTime: at(to),
    activeBookingDetails: [booked(change as Partial<BookingAPIEntity>)],
    overlappingPollingTime: minutes(30),
  };
  // The time reported is the pickup of the ride already booked, not that of the new one.
  expect(checkOverlap(question)).toEqual({
    overLapping,
    overLappedBookingTime: overLapping ? at('12:00') : undefined,
  });
});

test('a return that no longer fits a new pickup goes', () => {
  const back = new Date(at('15:00'));
  const times = { pickup: new Date(at('08:00')), back };
  // The last argument is three hours in milliseconds. A pickup at 07:30 leaves 7.5 hours until the
  // return at 15:00, which is kept; one at 09:00 leaves 6, and the return is dropped rather than
  // moved.
  const moved = (time: string) => withPickup(new Date(at(time)), times, 3 * minutes(60)).back;
  expect([moved('07:30'), moved('09:00')]).toEqual([back, undefined]);
});

test('each status of a deposit leads on, and only an unpaid one ends the booking', () => {
  const table = Object.fromEntries(
    ['COVERED', 'PAYABLE', 'RETRY', 'FAILED', 'NOT_PAID', 'PROCESSING', 'REFUNDED', undefined].map(status => {
      // A step may leave the flag out, which counts as false here.
      const { next, cancelsOnLeaving = false } = depositStep(status as Parameters<typeof depositStep>[0]);
      // Object keys are strings, so the missing status lands under 'undefined' and matches the
      // last key expected below.
      return [status, [next, cancelsOnLeaving]];
    }),
  );
  expect(table).toEqual({
    COVERED: ['continue', false],
    PAYABLE: ['pay', true],
    RETRY: ['pay', true],
    FAILED: ['pay', true],
    NOT_PAID: ['pay', true],
    PROCESSING: ['wait', false],
    REFUNDED: ['leave', false],
    undefined: ['ask', false],
  });
});

const status = { availableBalance: 0, feeStatus: 'PAYABLE', requiredAmount: 200 };
// Each row spoils one field, and the reason names that field. A status that isn't known, such as
// 'LOST', is refused with the same reason as a missing one.
test.each([
  [{ ...status, availableBalance: undefined }, 'availableBalance not found'],
  [{ ...status, feeStatus: undefined }, 'feeStatus is coming as undefined'],
  [{ ...status, feeStatus: 'LOST' }, 'feeStatus is coming as undefined'],
  [{ ...status, requiredAmount: null }, 'requiredAmount not found'],
])('the deposit %j is refused', (sent, reason) => {
  expect(decodeBookingDepositStatusResp(sent)).toEqual({ ok: false, reason });
});

test('an order that can’t be read counts as none', () => {
  // `toEqual` ignores undefined keys, so the payload may be absent or undefined in the value; the
  // other fields must survive.
  expect(decodeBookingDepositPaymentResp({ ...status, sdkPayload: { id: 'x' } })).toEqual({
    ok: true,
    value: status,
  });
});

test('the dial turns hours into angles and stops at its ends', () => {
  // Each hour takes 30 degrees and hour 1 sits at 0, so hour 4 is at (4 - 1) * 30 = 90.
  expect([1, 4, 12].map(angleOfHours)).toEqual([0, 90, 330]);
  // An angle goes to the nearest hour: 14 falls back to hour 1, 16 moves on to hour 2.
  expect([0, 14, 16, 330].map(hoursAt)).toEqual([1, 1, 2, 12]);
  // Four hours are 4 * 3600 = 14,400 seconds, with 10,000 of distance for each hour.
  expect(packageOf(4)).toEqual({ duration: 14_400, distance: 40_000 });
  // The arc of the last hour ends at 320 degrees. From 180 degrees on, an arc has the flag for a large one.
  const { x, y } = pointAt(320);
  // In an SVG arc these numbers are the rotation, the large-arc flag and the sweep flag, followed
  // by the end point.
  expect(arcPath(330)).toContain(`0 1 1 ${x} ${y}`);
  expect(arcPath(179)).toContain(' 0 0 1 ');
  // A drag past the top stops at the last hour, and a drag back from the first hour stays there.
  expect(angleFor(CENTRE + 10, CENTRE - 100, 330)).toBe(330);
  // This point lies about 354 degrees round, yet coming from 0 it must not jump to the last hour.
  expect(angleFor(CENTRE - 10, CENTRE - 100, 0)).toBe(0);
});

test('extra charges keep their amounts, and share one currency', () => {
  const line = (title: string, amount: number, currency: 'INR' | 'EUR') => ({
    title,
    priceWithCurrency: { amount, currency },
  });
  const perMinute = line('PER_MINUTE_CHARGE', 2.5, 'EUR');
  // Both results show ₹ although the per minute line is in EUR. Here that matches the INR of the
  // per km line, not the € passed in; below, with no per km line, it matches the symbol passed in.
  // The amounts aren't converted.
  expect(extraCharges([line('UNPLANNED_PER_KM_CHARGE', 12.5, 'INR'), perMinute], '€')).toEqual({
    extraPerKm: '₹12.5',
    extraPerMinute: '₹2.5',
  });
  expect(extraCharges([perMinute], '₹')).toEqual({ extraPerKm: undefined, extraPerMinute: '₹2.5' });
});

test('only a round trip says when the rider is back', () => {
  const estimatedEndTimeRange = { start: at('20:00'), end: at('20:30') };
  const outOfTown = booked({ estimatedEndTimeRange, tripCategory: { tag: 'InterCity' } as never });
  const withCode = { ...outOfTown, rideList: [{ returnOtp: '1234' }] as never };
  const backAt = (booking: BookingAPIEntity, isRoundTrip?: boolean) =>
    ticketOf(booking, { stops: [], editionSymbol: '₹', isRoundTrip }).returnTime;
  // An end range alone doesn't make a round trip; the flag or a return code on the ride does. The
  // time given is the end of the range, 20:30, not its start.
  expect([backAt(outOfTown), backAt(outOfTown, true), backAt(withCode)]).toEqual([
    undefined,
    at('20:30'),
    at('20:30'),
  ]);
});

test('a ride just after midnight isn’t today', () => {
  // This is 18:29 UTC, and two minutes later it is still the same day in UTC. The second label is
  // therefore right only if days are counted at +05:30.
  const now = Date.parse('2026-01-05T23:59+05:30');
  const inMinutes = (count: number) => new Date(now + minutes(count)).toISOString();
  expect([dateLine(inMinutes(-60), now), dateLine(inMinutes(2), now)]).toEqual([
    'Today, Jan 5',
    'Tue, Jan 6',
  ]);
});

test('support can be called for the products that the edition names, ahead or at once', () => {
  const rental = booked({ bookingDetails: { fareProductType: 'RENTAL', contents: {} } as never });
  const calls = { scheduled: ['RENTAL'], instant: ['INTER_CITY'] };
  expect(isSupportCallEligible(rental, calls)).toBe(true);
  // The same product is now looked up in the `instant` list, which lacks it.
  expect(isSupportCallEligible({ ...rental, isScheduled: false }, calls)).toBe(false);
  expect(isSupportCallEligible(booked(), {})).toBe(false);
  // The sample beneath `booked` must itself pass the decoder.
  expect(decodeBookingAPIEntity(bookedTrip).ok).toBe(true);
});
