/*
 * Checks which bookings scheduledCards turns into cards and what these say, with a fixed time
 * passed in as now. A base booking for the next evening is varied by one or two fields per case,
 * so the difference in the result comes from those fields.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { holdTexts } from '@/i18n/held-texts';
import { scheduledCards } from './scheduled-cards';

const now = Date.parse('2026-08-01T09:00+05:30');
/**
 * Counts from now, which is 9:00, so taking off 8.5 hours lands on the half hour: at(2, 18) is 24
 * + 9.5 = 33.5 hours later, 6:30 PM on 2 August.
 */
const at = (day: number, hour: number) =>
  new Date(now + ((day - 1) * 24 + hour - 8.5) * 3_600_000).toISOString();

const booking = (over: object = {}) =>
  ({
    id: 'b1',
    status: 'CONFIRMED',
    isScheduled: true,
    rideScheduledTime: at(2, 18),
    serviceTierName: 'Sedan',
    tripCategory: { tag: 'Rental' },
    rideList: [],
    bookingDetails: { contents: {} },
    ...over,
  }) as unknown as BookingAPIEntity;
/**
 * Spread over the base booking, this replaces its empty rideList and so gives the ride a driver.
 */
const driven = { rideList: [{ status: 'NEW', driverName: 'Ravi' }] };

// The cases at 9:30 are half an hour ahead of now. So close to the start, a NEW ride loses its
// card, while an UPCOMING one or an empty rideList keeps it; at 6:30 PM the same NEW ride still
// has one.
it.each([
  ['tells of the ride', {}, ['Scheduled Rental・Sedan', '2 Aug - 6:30 PM']],
  ['tells of the driver', driven, ['Driver assigned • Ravi', 'Rental Ride • 2 Aug']],
  [
    'of today tells the time',
    { ...driven, rideScheduledTime: at(1, 18) },
    ['Driver assigned • Ravi', 'Rental Ride • 6:30 PM'],
  ],
  [
    'leaves out a driver without a name',
    { rideList: [{ status: 'NEW' }] },
    ['Driver assigned', 'Rental Ride • 2 Aug'],
  ],
  ['without a tier has no card', { serviceTierName: undefined }, undefined],
  ['that was cancelled has no card', { status: 'CANCELLED' }, undefined],
  ['whose driver comes has no card', { ...driven, rideScheduledTime: at(1, 9) }, undefined],
  [
    'that begins now keeps its card until its driver sets out',
    { rideList: [{ status: 'UPCOMING', driverName: 'Ravi' }], rideScheduledTime: at(1, 9) },
    ['Driver assigned • Ravi', 'Rental Ride • 9:30 AM'],
  ],
  [
    'that begins now keeps its card until somebody takes it',
    { rideScheduledTime: at(1, 9) },
    ['Scheduled Rental・Sedan', '1 Aug - 9:30 AM'],
  ],
  [
    'that nobody has taken in time is known to be late',
    { rideScheduledTime: at(1, 8) },
    ['Scheduled Rental・Sedan', '1 Aug - 8:30 AM', 'overdue'],
  ],
])('a ride for later %s', (_, over, words) => {
  // Without a card the result is undefined. The third word is added just for an overdue driver, so
  // the other cases also prove that the flag is off.
  const [card] = scheduledCards([booking(over)], now);
  expect(card && [card.title, card.subtitle, ...(card.isDriverOverdue ? ['overdue'] : [])]).toEqual(words);
});

it('asks for an unpaid deposit, but not while the bank has it', () => {
  const unpaid = booking({ depositInfo: { amount: 200, status: 'PAYABLE' } });
  // The first run has no deposit at the bank, the second has that of b1; only the prompt to pay
  // differs.
  const subtitles = [[], ['b1']].map(atBank => scheduledCards([unpaid], now, atBank)[0]?.subtitle);
  expect(subtitles).toEqual(['2 Aug - 6:30 PM • Pay deposit', '2 Aug - 6:30 PM']);
});

// The second booking would have a card by itself, so the empty result comes from the delivery in
// front of it.
it('shows none of them while the first booking is a delivery', () => {
  expect(scheduledCards([booking({ tripCategory: { tag: 'Delivery' } }), booking()], now)).toEqual([]);
});

it('a ride for later is named in the rider’s language', () => {
  // The held text for OneWayRide is in lower case on purpose, as the two titles below use it in
  // different places.
  holdTexts('DUTCH', { ScheduledRideOfKind: 'Geplande {0}・{1}', RideOfKind: '{0}', OneWayRide: 'rit' });
  const titles = [{}, driven].map(over => {
    const [card] = scheduledCards([booking({ tripCategory: { tag: 'OneWay' }, ...over })], now);
    return [card?.title, card?.subtitle];
  });
  // Inside a sentence the word stays "rit"; at the start of the subtitle it has to become "Rit".
  expect(titles).toEqual([
    ['Geplande rit・Sedan', expect.any(String)],
    ['Driver assigned • Ravi', expect.stringMatching(/^Rit • /)],
  ]);
});
