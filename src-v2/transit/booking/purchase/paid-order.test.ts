/*
 * Checks how an order left at the bank is found again, followed up at the next start, and kept
 * from being paid for twice. Most tests put an order in the store with takenToBank, set what the
 * mock backend says about its payment and its journey, move the clock, and then look at what
 * findPaidOrder returns, which toasts were shown or what selectOpenTicketOrders still holds. The
 * last tests go through the roads for a single ride and for a journey, because both have to
 * recognise each other's orders. The order of steps matters: an order is stored before the clock
 * moves, and a new backend answer replaces the one before it.
 */
import { cleanupAsync } from '@testing-library/react-native';
import { createElement } from 'react';
import type { MetroLegExtraInfo } from '@/api/entities/transit/journey-legs';
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { metroJourney } from '@/api/samples/journeys';
import * as navigation from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { recordServerClock } from '@/app/time/server-clock';
import { authValidation } from '@/auth/session/auth-validation';
import { loggingOutUser } from '@/auth/session/log-out';
import { createMockOrder } from '@/devtools/mock-backend/payments/mock-orders';
import { boughtJourneys } from '@/devtools/mock-backend/tickets/purchases';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { forgetOrder, orderOpened, orderReached } from '@/payments/orders/orders-slice';
import { payOrder } from '@/payments/orders/pay-order';
import { decodeCreateOrderResp } from '@/payments/orders/payment-order';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { backend, refusal } from '@/testing/backend';
import { freshApp, startStory } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { legEnds } from '../../legs/leg-ends';
import { transitLegsOf } from '../../legs/leg-extras';
import { createLegCategorySelection, extractCategories } from '../../legs/passengers/selections';
import { oneRideRoad } from '../../single-tickets/payment/one-ride-road';
import { useFrfsSearchAndPolling } from '../../single-tickets/payment/use-frfs-search-and-polling';
import { journeyRoad } from '../journey/journey-road';
import { followLeftOrder } from '../result/follow-left-order';
import { findPaidOrder } from './earlier-purchase';
import { ResumeTicketOrders } from './ResumeTicketOrders';
import { selectOpenTicketOrders } from './ticket-orders-slice';

afterEach(async () => {
  // Components are taken down while the spies still stand, so nothing that runs during the unmount
  // reaches the real functions.
  await cleanupAsync();
  jest.restoreAllMocks();
});

const HOUR_MS = 3_600_000;
type MetroLines = MetroLegExtraInfo['routeInfo'];

/**
 * The body of a payment status answer. Status and fulfilment are set apart because money can be
 * taken without a ticket: the refunded row below is SUCCESS with FulfillmentRefunded. The
 * domainEntityId has to be there, since isStillGood takes an order without one as good and never
 * loads its journey.
 */
const payment = (status: string, fulfilment: string) => ({
  tag: 'PaymentStatus',
  refunds: [],
  domainEntityId: 'journey-1',
  status,
  paymentFulfillmentStatus: `Fulfillment${fulfilment}`,
});
const paid = payment('SUCCESS', 'Succeeded');
const pending = payment('PENDING', 'Pending');

/** A journey by metro whose ticket is good until then. */
function ticketUntil(time: number) {
  // Only the second leg of the sample is kept, and its validity is replaced by the one time given,
  // so no other leg has a say in whether the ticket is good.
  const [, leg] = metroJourney.legs;
  const contents = { ...leg?.legExtraInfo.contents, ticketValidity: [new Date(time).toISOString()] };
  return { ...metroJourney, legs: [{ ...leg, legExtraInfo: { tag: 'Metro', contents } }] };
}

/**
 * Leaves an order as it is when the rider has gone from the payment page to their bank. The wish
 * is what findOpenOrders compares with the subject, so the default matches a search for 'trip'. No
 * domainType is set, so mayBePaidTwice is false for it and an unpaid answer is enough to have it
 * forgotten.
 */
function takenToBank(orderId: string, wish = 'trip') {
  dispatch(orderOpened({ orderId, source: 'frfsPayment', wish, amount: 20 }));
  dispatch(orderReached(orderId, 'withBank'));
}

// Hours left are counted from the moment of the search, not from the purchase: 5 hours ago with 3
// left is a ticket good for 8 hours, and with -1 it ran out after 4. Pending rows don't depend on
// the journey, since an order under way is kept before its ticket is looked at. The 404 has to
// count as an answer, because a standing of notKnown would make findOpenOrders throw instead of
// forgetting the order.
test.each<[string, { hoursAgo?: number; answer: object; hoursLeft?: number; isFound: boolean }]>([
  ['was paid just now', { answer: paid, hoursLeft: 12, isFound: true }],
  ['is with the bank', { answer: pending, hoursAgo: 5, isFound: true }],
  ['was with the bank yesterday', { answer: pending, hoursAgo: 25, isFound: false }],
  ['has a ticket that is still good', { answer: paid, hoursAgo: 5, hoursLeft: 3, isFound: true }],
  ['has a ticket that has run out', { answer: paid, hoursAgo: 5, hoursLeft: -1, isFound: false }],
  ['nobody has tried to pay', { answer: payment('NEW', 'Pending'), isFound: false }],
  ['the backend doesn’t know', { answer: refusal(404), isFound: false }],
  ['was refunded', { answer: payment('SUCCESS', 'Refunded'), isFound: false }],
])(
  'an earlier order for the same trip that %s',
  async (_, { hoursAgo = 0, answer, hoursLeft = 0, isFound }) => {
    freshApp();
    takenToBank('o1');
    // Moved after the order is stored, which makes the order that old, and before the ticket's end
    // is worked out from the new time.
    jest.setSystemTime(Date.now() + hoursAgo * HOUR_MS);
    backend.answer('GET /payment/:id/status', answer);
    backend.answer('GET /multimodal/:id/booking/info', ticketUntil(Date.now() + hoursLeft * HOUR_MS));
    expect(await settled(findPaidOrder('trip'))).toBe(isFound ? 'o1' : undefined);
    // The store is looked at as well, because the search itself clears away what is over. An order
    // that isn't found must not stay behind to be asked about at the next purchase.
    expect(selectOpenTicketOrders(store.getState())).toHaveLength(isFound ? 1 : 0);
  },
);

test('an order that is with the bank is known again when its rider signs in anew, and to nobody else', async () => {
  freshApp();
  jest.spyOn(console, 'warn').mockImplementation();
  backend.answer('GET /payment/:id/status', pending);
  const signIn = (id: string) =>
    authValidation({ token: `token-of-${id}`, isPersonBlocked: false, person: { id } }, { channel: 'otp' });
  // The pause lets whatever the sign-out sets going run before the next person signs in.
  const leave = async () => {
    loggingOutUser(dispatch);
    await pass(1);
  };
  // Signed in before the order is stored, so that the order belongs to this person.
  signIn('asha');
  takenToBank('o1');
  await leave();
  signIn('nila');
  // This search must neither find the order nor forget it. If it dropped the order from what is
  // kept for the first rider, the last search would come back empty.
  expect(await settled(findPaidOrder('trip'))).toBeUndefined();
  await leave();
  signIn('asha');
  expect(await settled(findPaidOrder('trip'))).toBe('o1');
});

test('a payment that is with the bank stays known when the phone’s date, a day behind, is put right', async () => {
  freshApp();
  backend.answer('GET /payment/:id/status', pending);
  // The server is 25 hours ahead of the phone. Going by the phone's date alone, the order would
  // look 25 hours old once the date is put right, and the table above shows that a pending order
  // of that age isn't found. By the server's time it has only just begun.
  const dayLater = Date.now() + 25 * HOUR_MS;
  // Has to come before the order is stored, so that the difference between the two clocks is
  // already known by then.
  recordServerClock(new Date(dayLater).toUTCString());
  takenToBank('o1');
  jest.setSystemTime(dayLater);
  // Recorded again because the phone and the server now agree. With the old difference still in
  // force, the time would run 25 hours ahead.
  recordServerClock(new Date(dayLater).toUTCString());
  expect(await settled(findPaidOrder('trip'))).toBe('o1');
});

// After the title, each row gives the stage that the order had reached, its age in hours and the
// screens that should open. Only an order that is both fresh and still waited for opens one.
test.each([
  ['waits for opens at the next start', 'withBank', 0, ['paymentStatus']],
  ['began the evening before is followed silently, and told once it went through', 'withBank', 10, []],
  ['no longer waits for is followed silently, and told once it went through', 'left', 0, []],
] as const)('a payment that its rider %s', async (_, stage, hoursAgo, opened) => {
  freshApp();
  backend.answer('GET /payment/:id/status', pending);
  backend.answer('GET /multimodal/:id/booking/info', ticketUntil(Date.now() + 24 * HOUR_MS));
  takenToBank('o1');
  // Changes something only in the row with 'left', since takenToBank has already brought the order
  // to withBank.
  dispatch(orderReached('o1', stage));
  jest.setSystemTime(Date.now() + hoursAgo * HOUR_MS);
  // Calls are recorded but no screen opens, so what is checked is the wish to navigate.
  const navigate = jest.spyOn(navigation, 'navigate').mockImplementation();
  renderInApp(createElement(ResumeTicketOrders));
  // The payment stays pending all this time, so a silent row has the chance to open a screen
  // wrongly.
  await pass(20_000);
  expect(navigate.mock.calls.map(([screen]) => screen)).toEqual(opened);
  if (opened.length > 0) {
    // Since its screen doesn't open here, the order is followed without one until nobody waits for it.
    dispatch(forgetOrder('o1'));
    // Gives the following time to notice that the order is gone, so that it doesn't run on into
    // the next test.
    return pass(10_000);
  }
  // Only now does the payment go through. The toast has to come from the following that began at
  // the start, as nothing is rendered anew.
  backend.answer('GET /payment/:id/status', paid);
  await eventually(() => expect(toasts().at(-1)).toMatch(/LeftPaymentSucceeded/), 30_000);
});

test('a ticket that ran out while the app was closed isn’t called ready', async () => {
  freshApp();
  backend.answer('GET /payment/:id/status', paid);
  backend.answer('GET /multimodal/:id/booking/info', ticketUntil(Date.now() + HOUR_MS));
  takenToBank('o1');
  // The ticket was good for 1 hour and 10 have passed, so it ran out 9 hours ago although the
  // payment succeeded.
  jest.setSystemTime(Date.now() + 10 * HOUR_MS);
  renderInApp(createElement(ResumeTicketOrders));
  // The whole list is compared, so a success toast shown before this one would fail the test too.
  await eventually(() => expect(toasts()).toEqual(['LeftTicketExpired']), 30_000);
  expect(selectOpenTicketOrders(store.getState())).toEqual([]);
});

test('an order whose rider was signed out while they paid is known again once they are back', async () => {
  freshApp();
  const signIn = () =>
    authValidation({ token: 'token', isPersonBlocked: false, person: { id: 'asha' } }, { channel: 'otp' });
  signIn();
  // Decoded as a real answer would be, because payOrder takes the decoded form. The throw below
  // names the reason if the sample no longer fits the decoder.
  const decoded = decodeCreateOrderResp(createMockOrder(20));
  if (!decoded.ok) throw new Error(decoded.reason);
  const { order_id: orderId } = decoded.value;
  // Not awaited here, since the promise stays open as long as the payment page does and the
  // sign-out has to happen meanwhile.
  const page = payOrder(decoded.value, { source: 'frfsPayment', wish: 'trip' });
  await pass(1000);
  dispatch(orderReached(orderId, 'withBank'));
  loggingOutUser(dispatch);
  // The sign-out must bring the page to its end. Waiting for that keeps the old page from writing
  // to the store after the rider is back.
  await settled(page);
  signIn();
  backend.answer('GET /payment/:id/status', pending);
  expect(await settled(findPaidOrder('trip'))).toBe(orderId);
});

test('an order that the bank has declined isn’t called failed while its rider pays it once more', async () => {
  freshApp();
  const decoded = decodeCreateOrderResp(createMockOrder(20));
  if (!decoded.ok) throw new Error(decoded.reason);
  const { order_id: orderId } = decoded.value;
  backend.answer('GET /payment/:id/status', pending);
  takenToBank(orderId);
  // Runs on in the background, so that it and the payment below deal with the same order at the
  // same time.
  void followLeftOrder(orderId);
  await pass(1000);
  // The refusal belongs to the first try, but it is what the follower reads while the second try
  // is open.
  backend.answer('GET /payment/:id/status', payment('FAILED', 'Failed'));
  const page = payOrder(decoded.value, { source: 'frfsPayment', wish: 'trip' });
  await pass(15_000);
  // Two things must hold while the page is open: no toast has told of a failure, and the order is
  // still among the open ones.
  expect([toasts(), selectOpenTicketOrders(store.getState())]).toMatchObject([[], [{ orderId }]]);
  // Closes the page by hand, so that payOrder ends and nothing is left running after the test.
  VantaFragmentView.terminate('paymentPage');
  await settled(page);
});

test('a ride that is with the bank isn’t sold again as part of a journey', async () => {
  await startStory('home');
  await settled(seedLiveTickets(['metro']));
  // Loaded from the mock backend after the seeding, so its leg has the stops that the single ride
  // is built from.
  const journey = await settled(reloadJourney(boughtJourneys().at(-1)?.id ?? ''));
  const [leg] = transitLegsOf(journey.legs);
  const { origin, destination } = legEnds(leg);
  // The same two stops as the leg of the journey. The two purchases share a ride only because
  // these codes agree.
  const ride = {
    fromStationCode: origin?.stop?.code ?? '',
    toStationCode: destination?.stop?.code ?? '',
    vehicleType: 'METRO',
  } as const;
  const { result } = renderHookInApp(() => useFrfsSearchAndPolling({ ...ride, enabled: true }));
  // A single ride can't be sold without a quote, so the road has to wait until the search has
  // brought one.
  await eventually(() => expect(result.current.quotes).not.toEqual([]));

  const passengers = createLegCategorySelection([], {}, leg?.order ?? 0, 'Metro');
  const [quote] = result.current.quotes as [FRFSQuoteAPIRes];
  const alone = oneRideRoad(ride, quote, passengers, () => {});
  const within = journeyRoad({
    journey,
    tickets: [passengers],
    skippedLegOrders: {},
    onQuoteExpired() {},
  });
  // The order carries the subject of the single ride, while the search below uses that of the
  // journey. Sharing a ride is enough for a match; the two needn't be the same string.
  takenToBank('o1', alone.subject);
  backend.answer('GET /payment/:id/status', pending);
  expect(await settled(findPaidOrder(within.subject))).toBe('o1');
});

test('a journey whose leg was changed after a look at the payment page isn’t paid with the order for the old leg', async () => {
  freshApp();
  const [, metro] = metroJourney.legs as LegInfo[];
  // Also narrows the type, so that the contents below can be read as those of a metro leg.
  if (metro?.legExtraInfo.tag !== 'Metro') throw new Error('The second leg goes by metro');
  const [line, ...others] = metro.legExtraInfo.contents.routeInfo;
  // Only the route code of the first line differs. The stops, the passenger and the price stay as
  // they were, which makes this the smallest change that must still set the old order aside.
  const byOtherLine = [{ ...line, routeCode: 'OTHER' }, ...others] as MetroLines;
  const changed = {
    ...metro,
    legExtraInfo: { tag: 'Metro', contents: { ...metro.legExtraInfo.contents, routeInfo: byOtherLine } },
  } as const;
  // The journey id and the single adult are the same for every road made here, so the leg alone
  // tells two roads apart.
  const roadBy = (leg: LegInfo) =>
    journeyRoad({
      journey: { journeyId: 'j', legs: [leg] },
      tickets: [createLegCategorySelection(extractCategories(leg), { ADULT: 1 }, leg.order, 'Metro')],
      skippedLegOrders: {},
      onQuoteExpired() {},
    });
  const offer = (sdkPayload: object) =>
    backend.answer('GET /multimodal/:id/booking/paymentStatus', {
      journeyId: 'j',
      paymentOrder: { status: 'NEW', sdkPayload },
    });
  // Both cost 28.5. As firstWishOf files an order under its id and amount, the id is all that
  // separates them.
  const [first, second] = [createMockOrder(28.5), createMockOrder(28.5)];
  offer(first);
  expect(await settled(roadBy(metro).poll())).toMatchObject({ is: 'payable' });
  // The backend still offers the first order, whose first wish was for the old leg, so the road
  // has to go on waiting. The second order has no earlier wish and can be paid at once.
  const road = roadBy(changed);
  expect(await settled(road.poll())).toEqual({ is: 'waiting' });
  offer(second);
  expect(await settled(road.poll())).toMatchObject({ is: 'payable', order: { order_id: second.order_id } });

  // A backend that goes on with the first order has brought it up to date by then.
  offer(first);
  // A road made anew is answered with waiting five times and gets the order at the sixth look,
  // though its id and amount haven't changed.
  const patient = roadBy(changed);
  for (let look = 0; look < 5; look++) expect(await settled(patient.poll())).toEqual({ is: 'waiting' });
  expect(await settled(patient.poll())).toMatchObject({ is: 'payable' });
});
