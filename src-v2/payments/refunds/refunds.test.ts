/*
 * Checks how several refunds are summed up as one status, one amount and one reference, for rides,
 * bookings, deposits and journeys. `refunds` builds the input, with ids, references and dates that
 * follow from the position in the list, so the expected values can name them.
 */
import type { BookingDepositInfo, RideRefundInfo } from '@/api/entities/money/payments';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { extractRefundDataFromLegs, toBookingRefundData } from './extract-refund-data';
import { toDepositRefundData, toRideRefundData } from './refund-data';

/** Each is a day newer than the one before it. */
const refunds = (...given: [RideRefundInfo['status'], number][]): RideRefundInfo[] =>
  given.map(([status, amount], i) => ({
    id: `r${i}`,
    status,
    amount,
    reference: `arn${i}`,
    createdAt: `2026-03-0${i + 1}T10:00:00Z`,
  }));

// The amount counts what succeeded, if anything did: 50 and not 70 in the first row. The second
// needs rounding, since 0.1 + 0.2 is 0.30000000000000004 in floating point. In the third the
// newest refund sets the status and the reference, but its failed 30 isn't counted.
test.each([
  [refunds(['SUCCESS', 50], ['PENDING', 20]), 'REFUND_SUCCESS', 50, 'arn0'],
  [refunds(['SUCCESS', 0.1], ['SUCCESS', 0.2]), 'REFUND_SUCCESS', 0.3, 'arn1'],
  [refunds(['PENDING', 20], ['FAILURE', 30]), 'REFUND_FAILURE', 20, 'arn1'],
  [refunds(['REFUND_REQUIRES_ACTION', 20]), 'REFUND_PENDING', 20, 'arn0'],
])('the refunds of a ride as one (%#)', (given, refundStatus, refundAmount, arn) => {
  const data = toRideRefundData('b', given);
  expect(data).toMatchObject({ refundStatus, refundAmount, arn });
  // The input runs from old to new, and the details must come out newest first.
  expect(data?.refundDetails.map(({ id }) => id)).toEqual(given.map(({ id }) => id).reverse());
});

// With only a request on the ride, the amount is the ride's price, 120. A refund listed on the
// booking goes before it, and with neither there is no data at all.
test.each([
  [{ refundRequestStatus: 'PENDING' }, [], 'REFUND_PENDING', 120],
  [{ refundRequestStatus: 'PENDING' }, refunds(['SUCCESS', 50]), 'REFUND_SUCCESS', 50],
  [{}, [], undefined, undefined],
])('a refund that is told on the ride itself, %j', (ride, ofBooking, status, amount) => {
  const rideList = [{ id: 'r', computedPrice: 120, ...ride }];
  const booking = { id: 'b', estimatedFareWithCurrency: {}, rideList, refunds: ofBooking };
  const data = toBookingRefundData(booking as unknown as BookingAPIEntity);
  expect([data?.refundStatus, data?.refundAmount]).toEqual([status, amount]);
});

// The deposit's own status leads: `REFUNDED` is a success of the whole 100, even while its listed
// refund of 60 is pending. In progress, a listed pending refund turns the status into a manual
// review.
test.each<[BookingDepositInfo['status'], RideRefundInfo[], string?, number?]>([
  ['REFUND_IN_PROGRESS', [], 'REFUND_PENDING', 100],
  ['REFUND_IN_PROGRESS', refunds(['PENDING', 60]), 'MANUAL_REVIEW', 60],
  ['REFUNDED', refunds(['PENDING', 60]), 'REFUND_SUCCESS', 100],
  ['REFUND_FAILED', refunds(['FAILURE', 60]), 'REFUND_FAILURE', 60],
  ['FORFEITED', [], 'NOT_ELIGIBLE', undefined],
  ['PAYABLE', [], undefined, undefined],
])('a deposit that is %s', (status, given, refundStatus, amount) => {
  const data = toDepositRefundData('b', { amount: 100, status, refunds: given });
  expect([data?.refundStatus, data?.refundAmount]).toEqual([refundStatus, amount]);
});

test('a journey’s refunds stand as the worst does, each listed once, and fall back on the fare', () => {
  const leg = (tag: string, contents: object) =>
    ({
      journeyLegId: tag,
      totalFare: { amount: 0 },
      estimatedTotalFare: { amount: 55 },
      legExtraInfo: { tag, contents },
    }) as LegInfo;
  // These two and `pending` share the id `r0`, so the three that are expected below show that an
  // equal id alone doesn't make two refunds the same.
  const bus = refunds(['SUCCESS', 20], ['MANUAL_REVIEW', 10]);
  const [pending] = refunds(['PENDING', 40]);
  const whole = extractRefundDataFromLegs([
    leg('Metro', { refund: pending }),
    leg('Bus', { refunds: [...bus, ...bus] }),
    leg('Taxi', { refund: pending }),
  ]);
  // 20 + 10 + 40: the pending refund counts once though two legs carry it, and so do the bus's,
  // which are listed twice.
  expect(whole).toMatchObject({
    refundStatus: 'MANUAL_REVIEW',
    refundAmount: 70,
    allRefundDetails: { length: 3 },
  });
  // A cancelled refund of 0 gives no status. The leg's total fare is 0 too, so the amount comes
  // from the estimate, 55.
  expect(extractRefundDataFromLegs([leg('Bus', { refunds: refunds(['REFUND_CANCELED', 0]) })])).toMatchObject(
    { refundStatus: undefined, refundAmount: 55 },
  );
});
