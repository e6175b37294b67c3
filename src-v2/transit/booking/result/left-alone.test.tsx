/*
 * Drives the app against a mock backend to check what becomes of a ticket payment whose rider
 * doesn't simply wait for the result. Most paths open the metro story, pay, go back or open
 * another screen, settle the mock orders, and then look at the screen in front, the toasts, the
 * cached journeys and the orders in the store. `leftWithTheBank` prepares payments that the bank
 * still holds, `endUnpaid` those that ended without money.
 */
import { cleanupAsync } from '@testing-library/react-native';
import { clearFront } from '@/app/routes/hold-front';
import * as routes from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { namesOfUnderWay } from '@/auth/session/under-way';
import { mockOrders, settleMockOrder } from '@/devtools/mock-backend/payments/mock-orders';
import { ordersOf, selectIsPaymentOpen } from '@/payments/orders/orders-slice';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { backend } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { getCachedJourneyInfoFromMMKV } from '../../tickets/offline-tickets';

// Jest's limit for one test, in real time. The 21 minutes that a test below lets pass are far
// longer, so `pass` can't be waiting on the real clock.
jest.setTimeout(240_000);

/**
 * Taken before a test below spies on `routes.navigate`, so that its mock can call the real
 * function.
 */
const { goBack, navigate } = routes;

const PAY = 'journey-info-pay-button';
const CONFIRM_RIDE = 'POST /frfs/quote/v2/:id/confirm';
const screenInFront = () => navigationRef.getCurrentRoute()?.name;
/**
 * Passes as soon as the screen is in front once. Whether it stays there needs a second look after
 * some time.
 */
const leadsTo = (screen: string) => eventually(() => expect(screenInFront()).toBe(screen), 30_000);

/**
 * Ends on the processing view, with the bank's answer open. The rider hasn't left the payment yet:
 * tests that need this press "back" and confirm it themselves.
 */
async function leftWithTheBank() {
  freshApp();
  await renderApp();
  // `Promise.resolve` makes a promise of whatever `turn` gives, so that `settled` can wait for it.
  await settled(Promise.resolve(turn('openStory', 'buy-metro')));
  for (const press of [PAY, 'payment_page_pay', 'stand-in-pending']) {
    await rider.press(press);
    await pass(2000);
  }
  expect(await rider.sees('payment-processing', 60_000)).toBe(true);
}

beforeEach(() => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
});
afterEach(cleanupAsync);

test('a ticket that the bank confirms after its rider has left the payment is on home', async () => {
  await leftWithTheBank();
  // The city changes while the bank decides, so the ticket has to reach the device and home under
  // another city than the one it was bought in.
  dispatch(sessionActions.setOperatingCity('hubli'));
  await rider.press('payment-processing-back');
  await rider.press('payment-cancel-yes');
  await leadsTo('journeyDetails');
  navigate('ticketsTab_homeScreen');
  expect(await rider.sees(/still checking a payment with your bank/, 20_000)).toBe(true);
  navigate('homeTab_homeScreen');
  turn('settlePendingOrders', 'paid');
  await pass(20_000);
  const [{ id }] = turn('boughtJourneys') as [{ id: string }];
  // Compares the whole list, so a ticket that was stored twice would fail here as well.
  expect(getCachedJourneyInfoFromMMKV().map(({ journeyId }) => journeyId)).toEqual([id]);
  expect(await rider.sees(`held-ticket-${id}`, 20_000)).toBe(true);
});

test('who has bought another ride by the time that the bank confirms the one they left stays on the other', async () => {
  await leftWithTheBank();
  await rider.press('payment-processing-back');
  await rider.press('payment-cancel-yes');
  await leadsTo('journeyDetails');
  await settled(Promise.resolve(turn('planJourney', 'MG Road Metro', 'Whitefield')));
  for (const press of [PAY, 'payment_page_pay', 'stand-in-paid']) {
    await rider.press(press);
    await pass(2000);
  }
  await leadsTo('ticketsTab_homeScreen');
  const [{ id }] = turn('boughtJourneys') as [{ id: string }];
  // Noted before the first payment is settled, to show that the second ride is the live one
  // already and not only afterwards.
  expect(store.getState().session.liveJourneyId).toBe(id);
  turn('settlePendingOrders', 'paid');
  await eventually(() => expect(toasts().at(-1)).toMatch(/LeftPaymentSucceeded/), 20_000);
  // Both tickets are on the device, but the one that came late must not take over as the live
  // journey.
  expect(getCachedJourneyInfoFromMMKV()).toHaveLength(2);
  expect(store.getState().session.liveJourneyId).toBe(id);
});

test('who presses “pay” again on the screen that sold a ticket, after it came in passing, is asked for what', async () => {
  await leftWithTheBank();
  await rider.press('payment-processing-back');
  await rider.press('payment-cancel-yes');
  await leadsTo('journeyDetails');
  turn('settlePendingOrders', 'paid');
  await eventually(() => expect(toasts().at(-1)).toMatch(/LeftPaymentSucceeded/), 20_000);
  await rider.press(PAY);
  await rider.press('earlier-purchase-show');
  await leadsTo('ticketsTab_homeScreen');
  // Still the one confirmation from the first purchase: the second press on "pay" led to the
  // ticket they have instead of booking again.
  expect(backend.sent(CONFIRM_RIDE)).toHaveLength(1);
});

test.each([true, false])(
  'who has several tickets reads which one was declined, whether they have left its payment (%s) or wait for it',
  async isLeft => {
    await leftWithTheBank();
    if (isLeft) {
      await rider.press('payment-processing-back');
      await rider.press('payment-cancel-yes');
      await leadsTo('journeyDetails');
    }
    turn('settlePendingOrders', 'failed');
    // Asks for both ends of the trip. "Your ticket wasn’t bought." would not match, while "Your
    // ticket from MG Road Metro to Whitefield wasn’t bought." does.
    expect(await rider.sees(/^Your ticket from \S.+ to \S.+ wasn’t bought\./, 30_000)).toBe(true);
  },
);

test('a payment that failed while the bank was still deciding, and went through after all, is not made twice', async () => {
  await leftWithTheBank();
  turn('settlePendingOrders', 'failed');
  await rider.press('payment-retry');
  await leadsTo('journeyDetails');
  // The same order turns from failed to paid while the rider is back at the fare, without a word
  // to the app. The next press on "pay" has to find that out before it books anything.
  for (const { id } of mockOrders()) settleMockOrder(id, 'paid');
  await rider.press(PAY);
  await leadsTo('ticketsTab_homeScreen');
  expect(backend.sent(CONFIRM_RIDE)).toHaveLength(1);
});

/**
 * Waits for the bank's page first, since there is nothing to go back from until it is open.
 * Closing it leads to the result's screen, not straight to the fare.
 */
async function closeUnpaid() {
  expect(await rider.sees('stand-in', 5000)).toBe(true);
  VantaFragmentView.onBackPressed('paymentPage');
  await leadsTo('paymentStatus');
}

/**
 * Each entry holds the words for the test's title, the steps that end the payment, and whether the
 * rider also gave up waiting for the answer. The last one earns the app another 20 seconds before
 * the checks below.
 */
const unpaidEnds: [string, () => Promise<unknown>, boolean][] = [
  ['closes the bank’s page without paying', closeUnpaid, false],
  [
    'closes the bank’s page without paying, and waits for no answer',
    async () => {
      await closeUnpaid();
      await rider.press('payment-processing-back');
      await rider.press('payment-cancel-yes');
    },
    true,
  ],
  [
    'is declined',
    async () => {
      await rider.press('stand-in-failed');
      await rider.press('payment-retry');
    },
    false,
  ],
];

/**
 * Stops short of the bank's answer, which `end` supplies. Whichever way it ends, the rider has to
 * be back at the fare, or the tests that follow could not start another purchase.
 */
async function endUnpaid(end: () => Promise<unknown>) {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'buy-metro')));
  for (const press of [PAY, 'payment_page_pay']) await rider.press(press);
  await end();
  await leadsTo('journeyDetails');
}

test.each(unpaidEnds)(
  'who %s and then buys another trip isn’t told that the bank has a payment',
  async (_, end, isLeftAtOnce) => {
    await endUnpaid(end);
    await settled(Promise.resolve(turn('planJourney', 'MG Road Metro', 'Whitefield')));
    for (const press of [PAY, 'payment_page_pay', 'stand-in-paid']) {
      await rider.press(press);
      await pass(2000);
    }
    await leadsTo('ticketsTab_homeScreen');
    // Until then nobody knows whether they have paid.
    if (isLeftAtOnce) await pass(20_000);
    // Looks 0, 2, 12 and 22 seconds after the start, since a note that shows only for a while
    // would slip past a single look. Nothing may be listed as under way either.
    for (const ms of [0, 2000, 10_000, 10_000]) {
      await pass(ms);
      expect([await rider.sees('ticket-payment-note'), namesOfUnderWay(store.getState())]).toEqual([
        false,
        [],
      ]);
    }

    // Some banks let it be paid for a while all the same.
    const [unpaid] = mockOrders();
    // Only the first order changes, the one that was left unpaid. The note that follows shows that
    // the app still kept an eye on it while it said nothing.
    settleMockOrder(unpaid?.id ?? '', 'pending');
    expect(await rider.sees('ticket-payment-note', 20_000)).toBe(true);
  },
);

test.each(unpaidEnds)('the order of who %s is forgotten after a while, without a word', async (_, end) => {
  await endUnpaid(end);
  expect(ordersOf(store.getState())).toHaveLength(1);
  await pass(12_000);
  // Toasts up to here may belong to the unpaid end itself. Only those that come later would break
  // the silence.
  const told = toasts().length;
  await pass(21 * 60_000);
  // The slice equals the whole list only if no toast was added. With one toast before and a second
  // one later, `[a, b]` is compared with `[a]` and fails.
  expect([ordersOf(store.getState()), toasts()]).toEqual([[], toasts().slice(0, told)]);
});

test.each(['paid', 'refunded'] as const)(
  'an order that is %s while its rider is in another app is kept until they are back, since the phone may end this one',
  async outcome => {
    await leftWithTheBank();
    putAway();
    for (const { id } of mockOrders()) settleMockOrder(id, outcome);
    await pass(20_000);
    // Paid or refunded 20 seconds ago, yet still `withBank`: the result isn't worked off in the
    // background, where the app could end halfway. One second after the return it is.
    expect(ordersOf(store.getState())).toMatchObject([{ stage: 'withBank' }]);
    takeUp();
    await pass(1000);
    expect(ordersOf(store.getState())).toEqual([]);
  },
);

test('who closes the bank’s page without paying is back at the fare, and can pay then', async () => {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'buy-metro')));
  await rider.press(PAY);
  await rider.press('payment_page_pay');
  expect(await rider.sees('stand-in', 5000)).toBe(true);
  VantaFragmentView.onBackPressed('paymentPage');
  await leadsTo('paymentStatus');
  // Nobody presses anything between these two screens. The result's screen gives way to the fare
  // by itself.
  await leadsTo('journeyDetails');
  expect(toasts().at(-1)).toMatch(/ProductIsNotPaid/);
  for (const press of [PAY, 'payment_page_pay', 'stand-in-paid']) {
    await rider.press(press);
    await pass(2000);
  }
  await leadsTo('ticketsTab_homeScreen');
  await pass(60_000);
  // `toMatchObject` compares the length of arrays, so `[{}]` asks for exactly one charge with any
  // content. The page that was closed has cost nothing, and no payment is left open a minute
  // later.
  expect([turn('charges'), selectIsPaymentOpen(store.getState())]).toMatchObject([[{}], false]);
});

test.each([
  [
    'has gone through',
    async () => {
      await rider.press('stand-in-paid');
      expect(await rider.sees('payment-status-FulfillmentSucceeded', 5000)).toBe(true);
      goBack();
    },
  ],
  [
    'page closes, before the next screen is there,',
    async () => {
      // Catches one call, the next `navigate`, and goes back in the same breath, before the
      // result's screen is there to look after the order. `showResult` finds it in `resultsToOpen`
      // after two seconds and follows it itself.
      jest.spyOn(routes, 'navigate').mockImplementationOnce((...to: Parameters<typeof navigate>) => {
        navigate(...to);
        goBack();
      });
      await rider.press('stand-in-paid');
    },
  ],
])(
  'who goes back the moment that their payment %s reads that the ticket is there',
  async (_, payAndGoBack) => {
    freshApp();
    await renderApp();
    await settled(Promise.resolve(turn('openStory', 'buy-metro')));
    for (const press of [PAY, 'payment_page_pay']) await rider.press(press);
    await payAndGoBack();
    await pass(1000);
    expect(screenInFront()).toBe('journeyDetails');
    await eventually(() => expect(toasts().at(-1)).toBe('LeftPaymentSucceeded'), 20_000);
    // Checked again after the toast, because the ticket's arrival must not move a rider who has
    // gone back.
    expect(screenInFront()).toBe('journeyDetails');
  },
);

test('who tries again a second after the bank has declined isn’t told meanwhile that they have no ticket', async () => {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'buy-metro')));
  for (const press of [PAY, 'payment_page_pay', 'stand-in-failed']) await rider.press(press);
  expect(await rider.sees('payment-retry', 5000)).toBe(true);
  await pass(1000);
  await rider.press('payment-retry');
  await pass(15_000);
  // No toast at all may have come: the rider has read on the result's screen that the payment was
  // declined, and is busy with the next attempt.
  expect([screenInFront(), toasts()]).toEqual(['journeyDetails', []]);
});

test('a ticket that wasn’t paid closes no screen that its rider has opened meanwhile, and leads back to the fare afterwards', async () => {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'buy-metro')));
  await rider.press('journey-info-pay-button');
  await rider.press('payment_page_pay');
  VantaFragmentView.onBackPressed('paymentPage');
  await leadsTo('paymentStatus');
  navigate('myRidesScreen', {});
  // Long enough for the result underneath to want to lead back to the fare, which it may do only
  // once it is in front again.
  await pass(25_000);
  expect(screenInFront()).toBe('myRidesScreen');
  goBack();
  await leadsTo('journeyDetails');
});

test('a ticket that comes while the rider looks at something else leaves them there', async () => {
  await leftWithTheBank();
  navigate('myRidesScreen', {});
  await leadsTo('myRidesScreen');
  turn('settlePendingOrders', 'paid');
  await pass(10_000);
  expect(screenInFront()).toBe('myRidesScreen');
  // The ticket is stored even though the screen for it was never shown.
  expect(getCachedJourneyInfoFromMMKV()).toHaveLength(1);
});

test('the result of a payment leads nobody away from the safety tools, and they read there that their ticket has come', async () => {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'buy-metro')));
  for (const press of [PAY, 'payment_page_pay']) {
    await rider.press(press);
    await pass(2000);
  }
  clearFront();
  navigate('safetyTools', {});
  await leadsTo('safetyTools');
  // Settled only after the safety tools are in front, so that the result arrives while they are
  // open.
  for (const { id } of mockOrders()) settleMockOrder(id, 'paid');
  await pass(10_000);
  expect([screenInFront(), toasts().at(-1)]).toEqual([
    'safetyTools',
    expect.stringMatching(/LeftPaymentSucceeded/),
  ]);
  expect(getCachedJourneyInfoFromMMKV()).toHaveLength(1);
});

test('after a booking that was closed, the next press buys at a new quote', async () => {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'buy-metro')));
  // Fixes the answer to every confirmation from now on, so the first press meets a booking that is
  // closed already.
  backend.answer(CONFIRM_RIDE, { bookingId: 'b1', status: 'CANCELLED' });
  await rider.press(PAY);
  await eventually(() => expect(backend.sent(CONFIRM_RIDE)).toHaveLength(1), 20_000);
  await pass(5000);
  // Without a body the fixed answer is taken back, and the second press can get as far as the
  // payment page.
  backend.answer(CONFIRM_RIDE);
  await rider.press(PAY);
  expect(await rider.sees('payment_page_pay', 20_000)).toBe(true);
  const [closed, next] = backend.sent(CONFIRM_RIDE).map(({ call }) => call);
  // The quote's id is part of the path, as `:id` in `CONFIRM_RIDE`. Two equal calls would mean
  // that the closed booking's quote was used again.
  expect(next).not.toBe(closed);
});
