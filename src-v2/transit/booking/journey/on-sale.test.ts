/*
 * Checks which legs of a journey tickets are sold for, and what becomes of the other legs. Some
 * tests call `journeyRoad` directly and read what the stubbed backend was sent or what the payment
 * page says. The others render `useJourneyPayment` and read the passengers that it offers for each
 * leg. Each test sets up a fresh app first, since the store and the backend's record are shared.
 */
import { act, cleanupAsync } from '@testing-library/react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { booked, legBy, sampleJourney, stopNamed } from '@/devtools/journey-simulation/sample-legs';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { settled } from '@/testing/time';
import { legEnds } from '../../legs/leg-ends';
import { createLegCategorySelection } from '../../legs/passengers/selections';
import { isBeingIssued } from '../../tickets/use-ticket-being-issued';
import { journeyRoad } from './journey-road';
import { skipUnwanted } from './skipped-rides';
import { useJourneyPayment } from './use-journey-payment';

// Unmounts the rendered hooks and waits for it, so that their effects and timers don't reach into
// the next test.
afterEach(cleanupAsync);

test('a taxi that the rider has skipped stays so when tickets are bought on the way', async () => {
  freshApp();
  backend.answer('POST /multimodal/:id/confirm', { result: 'Success' });
  const taxi = (order: number, status: string) =>
    legBy('Taxi', order, {}, { bookingStatus: booked(`TaxiEstimate ${status}`) });
  // With no entry in `skippedLegOrders`, the booking status alone decides: the cancelled taxi is
  // sent as skipped, the new one isn't.
  const road = journeyRoad({
    journey: { journeyId: 'j', legs: [taxi(0, 'CANCELLED'), taxi(1, 'NEW')] },
    tickets: [],
    skippedLegOrders: {},
    onQuoteExpired() {},
  });
  await settled(road.confirmBooking());
  expect(backend.bodies('POST /multimodal/:id/confirm')[0].journeyConfirmReqElements).toMatchObject([
    { skipBooking: true },
    { skipBooking: false },
  ]);
});

test('a taxi that was skipped while planning is skipped once the tickets are bought', async () => {
  freshApp();
  const SKIP = 'POST /multimodal/journey/:id/leg/:order/skip';
  backend.answer('POST /multimodal/:id/confirm', { result: 'Success' });
  backend.answer(SKIP, { result: 'Success' });
  // Both taxis are `NEW` and stay so in these objects, so their status can't be what prevents a
  // second request.
  const legs = [0, 1].map(order => legBy('Taxi', order, {}, { bookingStatus: booked('TaxiEstimate NEW') }));
  const journey = { ...sampleJourney, journeyId: 'j', legs };
  // The confirmation has to come first, because it notes leg 1 as skipped.
  await settled(
    journeyRoad({
      journey,
      tickets: [],
      skippedLegOrders: { 1: true },
      onQuoteExpired() {},
    }).confirmBooking(),
  );
  await settled(skipUnwanted(journey));
  // The first call takes the note away, so this one finds nothing to skip. Two calls thus make one
  // request, and taxi 0, which was never noted, makes none.
  await settled(skipUnwanted(journey));
  expect(backend.sent(SKIP)).toHaveLength(1);
});

test('a seat on a premium bus isn’t sold with a journey that names no departure', () => {
  freshApp();
  const price = { amount: 90, currency: 'INR' } as const;
  const tier = { serviceTierType: 'PREMIUM', serviceTierName: 'Premium', fare: price, quoteId: 'q' };
  const [originStop, destinationStop] = [stopNamed('Home'), stopNamed('Work')];
  // The two buses differ only in what `more` adds, so a `tripId` is all that can set them apart.
  const bus = (order: number, more: object) =>
    legBy(
      'Bus',
      order,
      { originStop, destinationStop, selectedServiceTier: tier, routeCode: `P-${order}`, ...more },
      { bookingAllowed: true, estimatedMinFare: price, estimatedMaxFare: price },
    );
  const legs = [bus(0, {}), bus(1, { tripId: 't' })];
  const { result } = renderHookInApp(() =>
    useJourneyPayment({ journey: { journeyId: 'j', legs }, onRefreshed() {} }),
  );
  // Bus 0 has a fare and may be booked, but lacks a `tripId`, so it is left out of the sale. It is
  // still reported as the bus whose departure has to be chosen elsewhere.
  expect(result.current.legCategorySelections.map(({ legOrder }) => legOrder)).toEqual([1]);
  expect(result.current.busWithoutDeparture?.routeCode).toBe('P-0');
});

test('a ticket that can still be used isn’t sold again, and one whose payment was abandoned is, and isn’t waited for', () => {
  freshApp();
  const price = { amount: 20, currency: 'INR' } as const;
  const leg = (order: number, booking: string, ticket: object = {}) =>
    legBy(
      'Metro',
      order,
      { routeInfo: [], ...ticket },
      {
        bookingStatus: booked(booking),
        bookingAllowed: true,
        estimatedMinFare: price,
        estimatedMaxFare: price,
      },
    );
  // Valid for another 3,600,000 ms, which is one hour from now, so a leg with it isn't on sale
  // merely because its ticket ran out.
  const ticket = { tickets: ['code'], ticketValidity: [new Date(Date.now() + 3_600_000).toISOString()] };
  const legs = [
    leg(0, 'FRFSBooking TECHNICAL_CANCEL_REJECTED', ticket),
    leg(1, 'FRFSBooking RESCHEDULED', ticket),
    leg(2, 'FRFSBooking CANCEL_INITIATED', ticket),
    leg(3, 'FRFSTicket ACTIVE', ticket),
    leg(4, 'FRFSBooking PAYMENT_PENDING'),
    leg(5, 'FRFSBooking CANCELLED', ticket),
  ];
  const { result } = renderHookInApp(() =>
    useJourneyPayment({ journey: { journeyId: 'j', legs }, onRefreshed() {} }),
  );
  // Leg 4 is sold because its payment was never finished and it holds no ticket. Leg 5 is sold
  // although its ticket's time still runs, because the booking is cancelled. The first four keep a
  // usable ticket, even where a cancellation has begun or was rejected.
  expect(result.current.legCategorySelections.map(({ legOrder }) => legOrder)).toEqual([4, 5]);
  // Leg 4 is still `PAYMENT_PENDING`, yet nobody has to wait for it. The cast lets the journey
  // consist of just these two fields.
  expect(isBeingIssued({ legs, journeyStatus: 'INPROGRESS' } as never)).toBe(false);
});

test('on the way, the payment page names the stops of the tickets that are bought', () => {
  freshApp();
  const bus = (order: number, from: string, to: string) =>
    legBy('Bus', order, { originStop: stopNamed(from), destinationStop: stopNamed(to) });
  const legs = [bus(0, 'Home', 'Metro'), bus(1, 'Metro', 'Market'), bus(2, 'Market', 'Work')];
  // Returns those stop names of the whole journey, each once and in order of travel, that the
  // payment summary mentions. It works because no name here is part of another.
  const namesFor = (...orders: number[]) => {
    const tickets = orders.map(order => createLegCategorySelection([], {}, order, 'Bus'));
    const road = { journey: { journeyId: 'j', legs }, tickets, skippedLegOrders: {}, onQuoteExpired() {} };
    return legs
      .flatMap(leg => Object.values(legEnds(leg)).map(end => end?.stop?.name ?? ''))
      .filter((name, index, all) => all.indexOf(name) === index)
      .filter(name => journeyRoad(road).page.summary?.includes(name));
  };
  // One ticket gives its own two stops. For legs 1 and 2 the ends are Metro and Work, and Market,
  // where the rider only changes, isn't named.
  expect([namesFor(1), namesFor(1, 2)]).toEqual([
    ['Metro', 'Market'],
    ['Metro', 'Work'],
  ]);
});

test('who travels with the rider comes along in another vehicle, and each leg that a new way adds starts with one ticket', () => {
  freshApp();
  const price = { amount: 20, currency: 'INR' } as const;
  const sold = (...names: string[]) => ({
    categories: names.map(categoryName => ({
      categoryName,
      categoryId: categoryName,
      categoryPrice: price,
      categoryOfferedPrice: price,
    })),
  });
  const fares = { bookingAllowed: true, estimatedMinFare: price, estimatedMaxFare: price };
  const metro = legBy('Metro', 1, { routeInfo: [], ...sold('ADULT') }, fares);
  const bus = legBy('Bus', 1, sold('ADULT', 'CHILD'), fares);
  // The id is made from the vehicles, so each other combination counts as another journey, and the
  // passengers are carried over by leg order alone.
  const way = (...legs: LegInfo[]) => ({ journeyId: legs.map(leg => leg.travelMode).join(), legs });
  const { result, rerender } = renderHookInApp(
    (journey: ReturnType<typeof way>) => useJourneyPayment({ journey, onRefreshed() {} }),
    way(metro),
  );
  const add = (category: 'ADULT' | 'CHILD') =>
    act(() => result.current.handleCategoryQuantityChange(1, category, true));
  const passengers = () => result.current.legCategorySelections.map(({ selections }) => selections);
  // Starts from the one adult of the default, which makes two.
  add('ADULT');
  rerender(way(bus));
  expect(passengers()).toEqual([{ ADULT: 2 }]);
  add('CHILD');
  rerender(way(metro));
  // The metro sells only `ADULT`, so the two adults and the child of the bus become three adults.
  expect(passengers()).toEqual([{ ADULT: 3 }]);

  // Nothing was changed on the metro, so the stored choice is still the one made on the bus, and
  // the child is back. Leg 3 has no choice yet and starts with one adult.
  rerender(way(bus, { ...metro, order: 3 }));
  expect(passengers()).toEqual([{ ADULT: 2, CHILD: 1 }, { ADULT: 1 }]);
  act(() => result.current.handleCategoryQuantityChange(3, 'ADULT', true));
  expect(passengers()).toEqual([{ ADULT: 2, CHILD: 1 }, { ADULT: 2 }]);
});
