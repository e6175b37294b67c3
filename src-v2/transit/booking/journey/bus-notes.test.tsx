/*
 * Checks which note about passes or ticket validity a rider sees above the payment for a single
 * bus. Each row prepares the pass cache or the mock backend, renders JourneyPaymentUI with the
 * real useJourneyPayment, and looks for the expected signs. It then counts the notes on screen, so
 * an unexpected extra one fails the test too.
 */
import { cleanupAsync } from '@testing-library/react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { deleteItem } from '@/app/storage/storage';
import { legBy, sampleJourney, stopNamed } from '@/devtools/journey-simulation/sample-legs';
import { passAnswer } from '@/devtools/mock-backend/passes/held-passes';
import { givePass } from '@/devtools/mock-backend/passes/passes-mock';
import { known } from '@/devtools/mock-backend/transit/network/network';
import { backend, noNetwork } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import type { Sign } from '@/testing/ways/way';
import { savePurchasedPassesToCache } from '../../passes/pass-cache';
import { JourneyPaymentUI } from './JourneyPaymentUI';
import { useJourneyPayment } from './use-journey-payment';

afterEach(cleanupAsync);

const price = { amount: 25, currency: 'INR' } as const;

/**
 * Leaves in ten minutes at a fixed fare of 25, so no row depends on a price range. `more` is
 * spread last and can therefore replace the start time.
 */
function busBy(serviceTierType: string, more: Partial<LegInfo> = {}) {
  const selectedServiceTier = { serviceTierType, serviceTierName: `${serviceTierType} Buses`, fare: price };
  const contents = {
    originStop: stopNamed('Home'),
    destinationStop: stopNamed('Metro'),
    selectedServiceTier,
  };
  const startTime = new Date(Date.now() + 10 * 60_000).toISOString();
  return legBy('Bus', 0, contents, {
    bookingAllowed: true,
    estimatedMinFare: price,
    estimatedMaxFare: price,
    startTime,
    ...more,
  });
}

function Payment({ leg }: { leg: LegInfo }) {
  const journey = { ...sampleJourney, legs: [leg] };
  return <JourneyPaymentUI journey={journey} payment={useJourneyPayment({ journey, onRefreshed() {} })} />;
}

const LIST = 'GET /multimodal/pass/list';
const notes: Sign[] = ['pass-covers-ride', 'pass-may-cover', 'pass-not-valid', 'bus-is-later'];
/**
 * Eleven hours ahead, against the one hour of LONG_BEFORE_MS. Before 13:00 that is still the same
 * day; what counts is the distance from now.
 */
const tomorrow = () => ({ startTime: new Date(Date.now() + 11 * 3_600_000).toISOString() });
const covered = () => ({ hasApplicablePasses: true });
/**
 * Writes a paid pass that began a day ago straight into the cache.
 */
const goldPass = () => {
  const period = { id: 'p', startsAt: Date.now() - 86_400_000, boughtAt: 0, isPaid: true };
  savePurchasedPassesToCache([
    known(passAnswer({ code: 'GOLD', periods: [period], photoChanges: 0 }, false)),
  ]);
};
/**
 * Both steps are needed: a cached list would hide the failed request, and a working request would
 * fill the cache again.
 */
const listIsLost = () => {
  deleteItem('PURCHASED_PASSES');
  backend.answer(LIST, noNetwork);
};
/**
 * The backend holds the pass but the cache doesn't, so the note can appear only once the list has
 * arrived.
 */
const listComesLate = () => {
  givePass('GOLD', -2);
  deleteItem('PURCHASED_PASSES');
};

// The third column is a function, so start times are computed when the row runs, not when the
// table is built.
test.each<[string, string, () => Partial<LegInfo>, () => void, Sign[]]>([
  ['whose pass isn’t good on it', 'AC', () => ({}), goldPass, [/^Your Gold Pass isn’t valid on AC buses$/]],
  ['whose pass is good on it', 'ORDINARY', covered, goldPass, ['pass-covers-ride']],
  ['whose passes can’t be had', 'ORDINARY', covered, listIsLost, [/^Your pass may cover this bus$/]],
  ['whose passes can’t be had, and cover nothing', 'AC', () => ({}), listIsLost, []],
  ['whose passes hadn’t come at the start', 'ORDINARY', covered, listComesLate, ['pass-covers-ride']],
  ['who takes it tomorrow', 'AC', tomorrow, () => {}, [/^A bus ticket is valid for a limited time/]],
  ['who takes it now', 'AC', () => ({}), () => {}, []],
])('a bus is sold to a rider %s', async (_, tier, more, prepare, told) => {
  jest.spyOn(console, 'warn').mockImplementation();
  await startStory('home');
  // Follows the start, so that a list cached by then is deleted too, and precedes the first
  // render.
  prepare();
  renderInApp(<Payment leg={busBy(tier, more())} />);
  for (const sign of told) expect([sign, await rider.sees(sign, 5000)]).toEqual([sign, true]);
  // Where no note is expected, the total shows that the payment has rendered; otherwise the count
  // below could pass on an empty screen.
  if (told.length === 0) expect(await rider.sees('ticket-total', 5000)).toBe(true);
  const shown = await Promise.all(notes.map(note => rider.sees(note)));
  expect(shown.filter(Boolean)).toHaveLength(told.length);
});
