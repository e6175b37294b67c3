/*
 * Checks when a rider is led to use a pass instead of buying a ticket, and when a ticket is sold
 * all the same. Some tests put passes straight into the cache and render the hook or the payment
 * flow alone, while others drive the whole app through a planned journey against the mock backend.
 * Each test begins with `freshApp`, and the passes have to be in place before the ride is shown.
 */
import { cleanupAsync } from '@testing-library/react-native';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { passAnswer } from '@/devtools/mock-backend/passes/held-passes';
import { givePass } from '@/devtools/mock-backend/passes/passes-mock';
import { productOf } from '@/devtools/mock-backend/passes/passes-on-sale';
import { oneRideFlow } from '@/devtools/mock-backend/tickets/one-ride-switch';
import { known } from '@/devtools/mock-backend/transit/network/network';
import { backend } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp, renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { settled } from '@/testing/time';
import { savePurchasedPassesToCache } from '../../passes/pass-cache';
import { refreshPasses } from '../../passes/refresh-passes';
import { FrfsPaymentFlow } from './FrfsPaymentFlow';
import { usePassFor } from './RideOnPass';

// Single waits below take up to 20 seconds, which is beyond Jest's default limit of 5 seconds for
// a test.
jest.setTimeout(120_000);
afterEach(cleanupAsync);

/**
 * A period begins at midnight in India, so 2026-12-20 starts at 18:30 UTC on the 19th, whatever
 * time zone the tests run in.
 */
const periodFrom = (day: string) => ({
  id: day,
  startsAt: Date.parse(`${day}T00:00:00+05:30`),
  boughtAt: 0,
  isPaid: true,
});
const [onPass] = productOf('GOLD').vehicleServiceTierType;

// The second and third rows each change one thing in the first: a tier that the pass doesn't
// cover, then a period that begins later.
test.each([
  ['2026-12-20', onPass, true],
  ['2026-12-20', 'PREMIUM' as const, false],
  ['2027-01-05', onPass, false],
])('with a pass from %s, a ride by %s needs no ticket: %s', (start, serviceTierType, isTold) => {
  freshApp();
  savePurchasedPassesToCache([
    known(passAnswer({ code: 'GOLD', periods: [periodFrom(start)], photoChanges: 0 }, false)),
  ]);
  const { result } = renderHookInApp(() => usePassFor(serviceTierType));
  expect(!!result.current).toBe(isTold);
});

test.each([
  ['alone', true, 'use-pass-on-bus'],
  ['within a journey', false, 'ticket-despite-pass'],
])('a bus %s is ridden on the pass, and a companion still gets a ticket', async (_, isOneRide, offered) => {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'home')));
  givePass('GOLD', -2);
  await settled(refreshPasses());
  oneRideFlow.set(isOneRide);
  await settled(Promise.resolve(turn('planJourney', 'MG Road Metro', 'Whitefield')));
  expect(await rider.sees(offered, 20_000)).toBe(true);
  // The price stays hidden until the rider asks for a ticket despite the pass.
  expect(await rider.sees('ticket-total')).toBe(false);
  await rider.press('ticket-despite-pass');
  expect(await rider.sees('ticket-total', 5000)).toBe(true);
});

const quote = {
  quoteId: 'q',
  routeCode: 'R',
  serviceTierType: onPass,
  stations: [{ code: 'A' }, { code: 'B' }],
  priceWithCurrency: { amount: 30, currency: 'INR' },
} as FRFSQuoteAPIRes;

/**
 * `ride` is spread last, so a case can add a trip and seats or replace a default.
 */
const sellRide = (ride: object) =>
  renderInApp(
    <FrfsPaymentFlow
      fromStationCode="A"
      toStationCode="B"
      vehicleType="BUS"
      quotes={[quote]}
      isSearchLoading={false}
      observingFailures={false}
      refetchSearch={() => {}}
      renewQuotes={async () => []}
      {...ride}
    />,
  );

// Both cases hold the same pass for the same tier. A ride with a trip and a seat goes straight to
// the price, since the pass isn't offered for it.
test.each([
  ['a numbered seat', { tripId: 'W-1', seatIds: ['s1'] }, 'ticket-total'],
  ['any other bus', {}, 'use-pass-on-bus'],
])('with a pass for its kind of bus, %s is offered as %s', async (_, ride, offered) => {
  freshApp();
  const pass = known(
    passAnswer({ code: 'GOLD', periods: [periodFrom('2026-12-20')], photoChanges: 0 }, false),
  );
  savePurchasedPassesToCache([pass]);
  sellRide(ride);
  expect(await rider.sees(offered, 5000)).toBe(true);
});

// The notice is expected when every listed bus has gone by. One arrival at 19:55 that is still to
// come is enough to drop it, and so is a seat on a chosen trip.
test.each([
  ['in the morning', ['05:30:00', '06:00:00'], {}, true],
  ['in a quarter of an hour', ['05:30:00', '19:55:00'], {}, false],
  ['in the morning, with a seat for it', ['05:30:00'], { tripId: 'W-1', seatIds: ['s1'] }, false],
])(
  'in the evening, who buys a ticket for the bus %s reads that it runs from now: %#',
  async (_, times, ride, isTold) => {
    freshApp();
    const timetable = times.map(timeOfArrival => ({
      serviceTierType: onPass,
      timeOfArrival,
      timeOfDeparture: timeOfArrival,
    }));
    backend.answer('GET /timetable/:route/stop/:stop/', { timetable });
    sellRide(ride);
    // Waiting for the price first makes sure that the flow is on screen before the notice is
    // judged missing.
    expect(await rider.sees('ticket-total', 5000)).toBe(true);
    expect(await rider.sees('bus-is-later', 3000)).toBe(isTold);
  },
);

// `flatMap` takes both forms: a changed pass replaces the original, and an empty list removes it.
test.each([
  ['is on another phone', (pass: PurchasedPassAPIEntity) => ({ ...pass, deviceMismatch: true })],
  ['hasn’t come to this phone', () => []],
])('whose pass %s is sold a ticket, also within a journey', async (_, asHere) => {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'home')));
  givePass('GOLD', -2);
  const passes = known(await settled(refreshPasses()));
  // This has to follow the refresh, which would otherwise put the unchanged pass back into the
  // cache.
  savePurchasedPassesToCache(passes.flatMap(asHere));
  oneRideFlow.set(false);
  await settled(Promise.resolve(turn('planJourney', 'MG Road Metro', 'Whitefield')));
  expect(await rider.sees('ticket-total', 20_000)).toBe(true);
});
