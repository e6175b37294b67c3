/*
 * Checks how the bills of rides and deposits split their money, and which later ride a
 * cancellation fee is matched with. Small builders lay the fields of a case over a common booking,
 * so that a case names little more than what it is about. The first two tables compare bare
 * amounts; the last test puts several bookings on one day, since there the result depends on their
 * order and sums.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { billOfDeposit } from './deposit-bill';
import { ridesPaidWith, rideThatPaid } from './fee-on-next-ride';
import { billOfRide } from './ride-bill';

const price = (amount: number) => ({ amount, currency: 'INR' });
const refund = (status: string, amount: number) => ({ status, amount, createdAt: '2026-03-02T10:00:00Z' });

/**
 * The ride has no computedPriceWithCurrency, so the fare of 407 in the bills comes from the
 * estimate, not from computedPrice.
 */
const bookingOf = (fields: object, ride: object = {}) =>
  ({
    id: 'b',
    status: 'COMPLETED',
    estimatedFareWithCurrency: price(407),
    paymentInstrument: { instrumentType: 'Card' },
    fareBreakup: [],
    rideList: [{ id: 'r', computedPrice: 407, ...ride }],
    ...fields,
  }) as unknown as BookingAPIEntity;

const cancelled = (fields: object = {}, ride: object = {}) =>
  bookingOf({ status: 'CANCELLED', ...fields }, { cancellationChargesOnCancel: 30, ...ride });

// Refused and cancelled refunds take nothing off: 407 - 50 - 20 leaves 337 kept. Where 175 comes
// back on a fee of 30, the rider must have paid 30 + 175 = 205.
test.each([
  ['is paid', bookingOf({}), 0, [407, 407, 0, 0, 407, 0]],
  ['couldn’t be charged', bookingOf({}), 407, [407, 0, 0, 0, 0, 407]],
  [
    'came back in part, with more on its way, a refusal and one called off',
    bookingOf({
      refunds: [
        refund('SUCCESS', 50),
        refund('PENDING', 20),
        refund('FAILURE', 5),
        refund('REFUND_CANCELED', 9),
      ],
    }),
    0,
    [407, 407, 50, 20, 337, 0],
  ],
  [
    'tells of its refund itself',
    bookingOf({}, { refundRequestStatus: 'SUCCESS' }),
    0,
    [407, 407, 407, 0, 0, 0],
  ],
  ['was called off for a fee on the card', cancelled(), 0, [30, 30, 0, 0, 30, 0]],
  [
    'was paid ahead and called off',
    cancelled({ refunds: [refund('SUCCESS', 175)] }),
    0,
    [30, 205, 175, 0, 30, 0],
  ],
  [
    'leaves its fee to the next ride',
    cancelled({ paymentInstrument: { instrumentType: 'Cash' } }),
    0,
    [30, 0, 0, 0, 0, 30],
  ],
])('a ride that %s', (_, booking, due, expected) => {
  const { owed, paid, returned, onItsWay, kept, due: open } = billOfRide(booking, { due, feesPaidHere: [] });
  expect([owed, paid, returned, onItsWay, kept, open].map(({ amount }) => amount)).toEqual(expected);
});

// A covered deposit counts as coming back once the ride is completed, even with no refund listed;
// before that there is no bill.
test.each([
  ['COVERED', 'CONFIRMED', [], undefined],
  ['COVERED', 'COMPLETED', [], [0, 200, 0]],
  ['REFUNDED', 'COMPLETED', [refund('SUCCESS', 100)], [100, 0, 100]],
  ['REFUND_IN_PROGRESS', 'CANCELLED', [refund('SUCCESS', 50), refund('PENDING', 150)], [50, 150, 0]],
  ['REFUND_FAILED', 'CANCELLED', [refund('FAILURE', 200)], [0, 0, 200]],
  ['FORFEITED', 'CANCELLED', [], [0, 0, 200]],
  ['NOT_PAID', 'CANCELLED', [], undefined],
])('of a deposit that is %s with a ride that is %s', (depositStatus, status, refunds, expected) => {
  const bill = billOfDeposit(
    bookingOf({ status, depositInfo: { amount: 200, status: depositStatus, refunds } }),
  );
  expect(bill && [bill.returned, bill.onItsWay, bill.kept].map(({ amount }) => amount)).toEqual(expected);
});

test('a fee is told on the ride with which it was paid, also if it was waived since, and on no later one', () => {
  const at = (hour: number) => ({ id: `at-${hour}`, createdAt: `2026-03-02T${hour}:00:00Z` });
  const cash = { paymentInstrument: { instrumentType: 'Cash' } };
  const holding = (amount: number) => ({
    fareBreakup: [{ description: 'CANCELLATION_CHARGES', amountWithCurrency: price(amount) }],
  });
  const fee = (hour: number, amount: number, status = 'CHARGED') =>
    cancelled(
      { ...at(hour), ...cash },
      { cancellationChargesOnCancel: amount, cancellationFeeStatus: status },
    );
  // Since the ride at 11 held a fee, the one at 14 can hold those of 12 and 13. Their sum of 65
  // isn't its 45, so the single fee of that amount is taken.
  const rides = [
    fee(10, 30, 'WAIVED'),
    bookingOf({ ...at(11), ...holding(30) }),
    fee(12, 20, 'WAIVED'),
    fee(13, 45),
    bookingOf({ ...at(14), ...holding(45) }),
    bookingOf(at(15)),
  ];
  const paidWith = rides.map(ride => ridesPaidWith(ride, rides).map(({ id }) => id));
  expect(paidWith).toEqual([[], ['at-10'], [], [], ['at-13'], []]);
  expect(rides.map(ride => rideThatPaid(ride, rides)?.id).filter(Boolean)).toEqual(['at-11', 'at-14']);

  // Called off before its pickup, to take another one at once.
  const ahead = { ...fee(10, 30), id: 'ahead', rideScheduledTime: '2026-03-02T18:00:00Z' };
  // The ride at 13 holds 65, which is 45 + 20, so the fee of 30 from the ride planned for 18:00 is
  // left out.
  const withAhead = [fee(11, 45), fee(12, 20), bookingOf({ ...at(13), ...holding(65) }), ahead];
  // No cancelled ride was planned between 13 and 17, so the match has to come from the one created
  // at 10 for 18:00.
  const after = bookingOf({ ...at(17), ...holding(30) });
  const paidBy = [...withAhead, after].map(ride => rideThatPaid(ride, [...withAhead, after])?.id);
  expect(paidBy).toEqual(['at-13', 'at-13', undefined, 'at-17', undefined]);
});
