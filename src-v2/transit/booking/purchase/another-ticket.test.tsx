/*
 * Drives the whole app through ticket purchases against a mock backend, to check that a rider with
 * an earlier ticket can buy another one and isn't charged twice unawares. Before each test the app
 * starts afresh and a metro ticket is taken to its payment. The tests then finish, leave or set
 * aside that payment, buy again, and compare the number of charges with the number of journeys
 * bought.
 */
import { cleanupAsync, fireEvent, screen } from '@testing-library/react-native';
import { clearFront } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { boughtJourneys } from '@/devtools/mock-backend/tickets/purchases';
import { storedJourneys } from '@/devtools/mock-backend/transit/journeys/stored-journeys';
import { backend, noNetwork } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { pressWithin, rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { stepperIds } from '../../legs/passengers/Stepper';

// These tests walk through many screens and wait up to 30 seconds for some of them, so they get
// four minutes each.
jest.setTimeout(240_000);

const PAY = 'journey-info-pay-button';
const INFO = 'GET /multimodal/:id/booking/info';
const leadsTo = (name: string) =>
  eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe(name), 30_000);
/**
 * Counts the charges the mock backend has made so far in this run of the app.
 */
const charges = () => (turn('charges') as { amount: number }[]).length;

async function payBy(method: string) {
  await rider.press('payment_page_pay');
  await rider.press(`stand-in-${method}`);
}

/** Comes back from home to the same trip, as for a friend. */
async function chooseSameTrip() {
  navigate('homeTab_homeScreen');
  await pass(2000);
  await settled(Promise.resolve(turn('planJourney', 'MGR', 'ELC')));
  expect(await rider.sees('ticket-total', 20_000)).toBe(true);
}

/**
 * Leaves a pending payment from its waiting screen and confirms it, which ends on the journey's
 * details. The order stays unsettled until settlePendingOrders is called.
 */
async function leaveWithBank() {
  await payBy('pending');
  await rider.press('payment-processing-back');
  await rider.press('payment-cancel-yes');
  await leadsTo('journeyDetails');
}

/**
 * Uses the counter if it is on screen already. Otherwise it opens the passenger sheet and adds a
 * child there.
 */
async function addPassenger() {
  const counter = screen.queryByTestId(stepperIds.increase);
  if (counter) return void fireEvent.press(counter);
  await rider.press('ticket-passengers');
  await rider.sees('ticket-selector', 5000);
  await pressWithin(/^category-.-CHILD/, stepperIds.increase);
}

/**
 * Starts the app anew, opens the story and presses pay, so the caller goes on from the payment
 * page.
 */
async function beginToBuy(story: string) {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', story)));
  await rider.press(PAY);
}

beforeEach(async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
  await beginToBuy('buy-metro');
});
afterEach(cleanupAsync);

/**
 * A row tells what becomes of the first ticket, how the rider comes to buy again (by the same trip
 * from home if nothing is given), and whether the app should ask about the earlier purchase.
 */
type Way = [string, { first(): Promise<void>; again?(): Promise<void>; isAsked: boolean }];

test.each<Way>([
  [
    'whose ticket came late',
    {
      async first() {
        // The booking can't be read while the payment goes through, so the ticket isn't there when
        // the rider reaches the tickets tab. The later call without an answer ends the outage.
        backend.answer(INFO, noNetwork);
        await payBy('paid');
        await leadsTo('ticketsTab_homeScreen');
        backend.answer(INFO);
      },
      isAsked: true,
    },
  ],
  [
    'whose payment was left with the bank and went through',
    {
      async first() {
        await leaveWithBank();
        turn('settlePendingOrders', 'paid');
        await pass(20_000);
      },
      isAsked: true,
    },
  ],
  ['whose payment is still with the bank', { first: leaveWithBank, again: chooseSameTrip, isAsked: true }],
  [
    'for one passenger, and then for two on the same screen',
    {
      first: leaveWithBank,
      again: addPassenger,
      isAsked: true,
    },
  ],
  [
    'that was cancelled since',
    {
      async first() {
        await payBy('paid');
        await leadsTo('ticketsTab_homeScreen');
        // Cancels the bought journey at the backend. A cancelled ticket is no reason to ask, so
        // the new purchase goes straight to payment.
        for (const journey of boughtJourneys()) storedJourneys.save({ ...journey, status: 'CANCELLED' });
      },
      isAsked: false,
    },
  ],
])('after a ticket %s, a new purchase buys another one', async (_, { first, again, isAsked }) => {
  await first();
  await (again ?? chooseSameTrip)();
  await rider.press(PAY);
  expect(await rider.sees('earlier-purchase', 10_000)).toBe(isAsked);
  if (isAsked) await rider.press('earlier-purchase-another');
  await payBy('paid');
  await leadsTo('ticketsTab_homeScreen');
  // Settles a first payment that is still with the bank. Without this, such rows would end with
  // one charge and one journey instead of two.
  turn('settlePendingOrders', 'paid');
  expect([charges(), boughtJourneys().length]).toEqual([2, 2]);
});

test('who has set a payment page aside and buys another ticket comes back to it first, and then to the new one', async () => {
  await rider.sees('payment_page_pay', 10_000);
  // Sets the first payment page aside without paying, so that its order is still open when the
  // second trip is bought.
  clearFront();
  navigate('homeTab_homeScreen');
  await pass(2000);
  await settled(Promise.resolve(turn('planJourney', 'MGR', 'MJC')));
  await rider.press(PAY);
  await eventually(() => expect(toasts().at(-1)).toMatch(/EarlierPaymentFirst/));
  await payBy('paid');
  await pass(5000);
  // The first payment made belongs to the earlier order. Only then does the page for the new trip
  // come, and the second payment brings the count to two.
  expect(charges()).toBe(1);
  await payBy('paid');
  await leadsTo('ticketsTab_homeScreen');
  expect([charges(), boughtJourneys().length]).toEqual([2, 2]);
});

test('a rider who has forgotten their ticket finds it instead of paying again', async () => {
  await payBy('paid');
  await leadsTo('ticketsTab_homeScreen');
  await chooseSameTrip();
  await rider.press(PAY);
  await rider.press('earlier-purchase-show');
  await leadsTo('ticketsTab_homeScreen');
  // Showing the earlier ticket must not charge again, so the count stays at one.
  expect(charges()).toBe(1);
});

test.each([
  ['is still with the bank', false],
  ['went through meanwhile', true],
])(
  'tickets for more passengers of a journey whose payment %s are bought for a journey of their own',
  async (_, isPaid) => {
    // Replaces the metro purchase begun before each test with one of a whole journey, in a fresh
    // app.
    await beginToBuy('buy-journey');
    await leaveWithBank();
    if (isPaid) turn('settlePendingOrders', 'paid');
    await pass(20_000);
    await addPassenger();
    await rider.press(PAY);
    await rider.press('earlier-purchase-another');
    await pass(5000);
    // Choosing another ticket doesn't open the payment here: the rider has to press pay once more.
    await rider.press(PAY);
    await payBy('paid');
    await leadsTo('ticketsTab_homeScreen');
    turn('settlePendingOrders', 'paid');
    expect([charges(), boughtJourneys().length]).toEqual([2, 2]);
  },
);
