/*
 * Tests the two pure calculations behind a driver search: `step`, which moves a search on with
 * each look at the backend, and `computeSearchProgress`, which turns a plan and a time into the
 * bar. In a search case each look is fed into the state that the look before it left, and only the
 * last one may bring an outcome. The progress cases are reckoned from one fixed start, so no real
 * clock is involved.
 */
import type { BookingStatusAPIEntity } from '@/app/endpoints/booking-status';
import type { TripMode } from '../../search/pricing/pricing-item';
import { computeSearchProgress, type SearchProgress } from './search-progress';
import { type PollResult, type SearchOutcome, type Step, startDriverSearch, step } from './step';

/**
 * The cast is needed because only the fields that `step` reads are filled in. Without a reason
 * code, `cancellationReason` is undefined.
 */
const booking = (id: string, bookingStatus: string, reasonCode?: string) =>
  ({
    id,
    bookingStatus,
    cancellationReason: reasonCode && { reasonCode },
  }) as unknown as BookingStatusAPIEntity;
/**
 * Called without an id, this is an estimate that was answered but has no booking yet.
 */
const named = (bookingIdV2?: string) => ({ results: { bookingIdV2 } });

/**
 * The base of each look, which a case overrides only where it differs. As `isComplete` is true
 * here, a failed call has to be spelled out.
 */
const nothing: PollResult = { isComplete: true, isTimeUp: false, hasOffers: false };

/** Each entry is one search: what the backend says at each look, and the outcome after the last look. */
const searches: [
  name: string,
  mode: TripMode,
  bookingId: string | null,
  Partial<PollResult>[],
  SearchOutcome?,
][] = [
  ['nobody has answered', 'DynamicOffer', null, [named()], undefined],
  [
    'a driver accepts, and comes',
    'DynamicOffer',
    null,
    [named('b1'), { booking: booking('b1', 'CONFIRMED') }, { booking: booking('b1', 'TRIP_ASSIGNED') }],
    { type: 'found', bookingId: 'b1' },
  ],
  [
    'a ride with a start code needs no driver',
    'RideOtp',
    'b1',
    [{ booking: booking('b1', 'CONFIRMED') }],
    { type: 'found', bookingId: 'b1' },
  ],
  ['a fixed fare does', 'StaticOffer', 'b1', [{ booking: booking('b1', 'CONFIRMED') }], undefined],
  [
    'the driver gives the ride back and another one takes it',
    'DynamicOffer',
    'b1',
    [
      { booking: booking('b1', 'REALLOCATED') },
      named('b1'),
      named('b2'),
      { booking: booking('b2', 'TRIP_ASSIGNED') },
    ],
    { type: 'found', bookingId: 'b2' },
  ],
  [
    'a fixed fare keeps its booking for the next driver',
    'StaticOffer',
    'b1',
    [{ booking: booking('b1', 'REALLOCATED') }, { booking: booking('b1', 'TRIP_ASSIGNED') }],
    { type: 'found', bookingId: 'b1' },
  ],
  [
    'a cancelled booking is looked for once more',
    'DynamicOffer',
    'b1',
    [{ booking: booking('b1', 'CANCELLED') }],
    undefined,
  ],
  [
    'a cancelled booking without a successor ends the search',
    'DynamicOffer',
    'b1',
    [{ booking: booking('b1', 'CANCELLED', 'STRIPE_CARD_ERROR') }, named('b1')],
    { type: 'cancelled', reason: { reasonCode: 'STRIPE_CARD_ERROR' } as never },
  ],
  [
    'a look that failed ends nothing',
    'StaticOffer',
    'b1',
    [{ booking: booking('b1', 'CANCELLED') }, { isComplete: false }],
    undefined,
  ],
  ['offers wait for the rider', 'DynamicOffer', null, [{ hasOffers: true }], { type: 'offers' }],
  ['the time is up', 'DynamicOffer', null, [{ isTimeUp: true }], { type: 'expired' }],
  [
    'a driver in the last moment counts',
    'DynamicOffer',
    null,
    [
      { isTimeUp: true, ...named('b1') },
      { isTimeUp: true, booking: booking('b1', 'TRIP_ASSIGNED') },
    ],
    { type: 'found', bookingId: 'b1' },
  ],
  [
    'a driver who has accepted is waited for beyond the time',
    'DynamicOffer',
    null,
    [
      { isTimeUp: true, ...named('b1') },
      { isTimeUp: true, booking: booking('b1', 'CONFIRMED') },
    ],
    undefined,
  ],
  [
    'no connection when the time is up',
    'DynamicOffer',
    null,
    [{ isTimeUp: true, isComplete: false }],
    undefined,
  ],
];

// Where the ride is given back, `REALLOCATED` puts b1 among the lost bookings. The next look still
// names b1 and is passed over; only b2 is taken up, and then found.
test.each(searches)('%s', (_, mode, bookingId, answers, outcome) => {
  // `isForLater` stays false, so `CONFIRMED` counts as found for `RideOtp` alone.
  let last: Step = { search: startDriverSearch(mode, bookingId) };
  for (const polled of answers) {
    // A search that ended too early fails here, before the next look could replace its outcome.
    expect(last.outcome).toBeUndefined();
    last = step(last.search, { ...nothing, ...polled });
  }
  expect(last.outcome).toEqual(outcome);
});

describe('progress', () => {
  const start = Date.parse('2026-03-01T10:00:00Z');
  // 27 s times 6 batches is 162 s, which matches `batchingExpireAt`. With the buffer of 15 s the
  // bar is spread over 177 s.
  const batchConfig = {
    batchTime: 27,
    totalBatches: 6,
    batchingStartedAt: new Date(start).toISOString(),
    batchingExpireAt: new Date(start + 162_000).toISOString(),
  };
  // The shares leave fractions, so whole numbers are compared: a full bar of 99.9 points reads as
  // 100.
  const rounded = (progress: SearchProgress) =>
    [progress.completedProgress, progress.remainingTime, progress.escalatedTimeSeconds].map(Math.round);

  // After 30 s of the plan, the first phase of 26.55 s is full and gives 33.3 points. The other
  // 3.45 s of the second phase's 61.95 s add about 1.9, which makes 35. What remains is 162 + 15 -
  // 30 = 147 s.
  test.each([
    ['as planned by the backend', { batchConfig, now: start + 30_000 }, [35, 147_000, 30]],
    ['without a plan', { now: start, start: start }, [0, 120_000, -15]],
    ['without anything', { now: start }, [0, 120_000, -15]],
    ['beyond the end', { batchConfig, now: start + 200_000 }, [100, -23_000, 200]],
    ['by a clock that is behind', { batchConfig, now: start - 5_000 }, [-6, 182_000, -5]],
  ])('%s', (_, times, expected) => {
    expect(rounded(computeSearchProgress(times))).toEqual(expected);
  });

  it('leaves each phase its rest', () => {
    const { firstPhaseDuration, secondPhaseDuration, thirdPhaseDuration } = computeSearchProgress({
      batchConfig,
      now: start + 30_000,
    });
    // The first phase is used up, the second has 61.95 - 3.45 = 58.5 s left, and the third still
    // has its whole half of 177 s.
    expect([firstPhaseDuration, secondPhaseDuration, thirdPhaseDuration].map(Math.round)).toEqual([
      0, 58_500, 88_500,
    ]);
  });
});
