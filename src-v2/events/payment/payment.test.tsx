/*
 * Plays event payments from the rider's side, with the screens rendered against a mock backend and
 * payOrder replaced by a script of bank outcomes. A typical case queues outcomes with pagesEnd,
 * opens the payment, unmounts it to stand for leaving, and settles the order by its id. It then
 * checks the toasts, the test ids on the screen and the payments that the backend has recorded.
 * The store outlives an unmount, so a later open within the same test meets the earlier order.
 */
import { act, cleanupAsync } from '@testing-library/react-native';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { settleMockOrder } from '@/devtools/mock-backend/payments/mock-orders';
import { orderOpened, orderReached, ordersOf, selectIsPaymentOpen } from '@/payments/orders/orders-slice';
import { payOrder } from '@/payments/orders/pay-order';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { signInAnew } from '@/testing/sign-in-anew';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { MyTicketScreenFlow } from '../tickets/MyTicketScreen';
import { bookAndPay } from './book-and-pay';
import { PaymentView } from './PaymentView';
import { ResumeEventOrder } from './ResumeEventOrder';

jest.mock('@/payments/orders/pay-order');

const categories = [
  { categoryId: 'lawn', peopleCategories: [{ peopleCategoryId: 'person', numberOfUnits: 2 }] },
];
const apiData = {
  visitDate: '2027-01-04',
  services: [{ serviceId: 'evening', businessHourId: 'evening', categories }],
};
/**
 * Calling this twice with the defaults stands for pressing pay again on the same open review.
 * Another begunBy stands for a review that was opened anew, which the payment treats differently
 * while an earlier order exists.
 */
const open = (visitDate = apiData.visitDate, begunBy = 'review-1', startingPoint = 'Main gate') => {
  const order = { placeId: 'concert', apiData: { ...apiData, visitDate }, startingPoint };
  const purchase = { ...order, useOldPayload: false, begunBy };
  return renderInApp(<PaymentView {...purchase} />);
};
const shows = async (id: string) => expect(await rider.sees(id, 70_000)).toBe(true);

/**
 * What the bank does with each order in turn. "unpaid": the rider closes its page without paying. Nothing
 * where they don't even go there.
 */
function pagesEnd(...ends: ('paid' | 'failed' | 'pending' | 'unpaid' | undefined)[]) {
  // Each call takes the next outcome off the shared list. Once the list is used up the outcome is
  // undefined, so an unplanned further payment ends as cancelled.
  jest.mocked(payOrder).mockImplementation(async ({ order_id }, { source, wish, begunBy }) => {
    const end = ends.shift();
    // The order enters the store even if the rider never reaches the bank, so that a later opening
    // can find it and pay it.
    dispatch(orderOpened({ orderId: order_id, source, wish, begunBy }));
    if (end) dispatch(orderReached(order_id, 'withBank'));
    // "unpaid" gets as far as the bank but is left unsettled. It still returns "returned", just
    // like a paid one, so only the status that is asked for afterwards tells them apart.
    if (end && end !== 'unpaid') settleMockOrder(order_id, end);
    return { outcome: end ? 'returned' : 'cancelled', status: '' };
  });
}

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  await signedInRider();
});
afterEach(cleanupAsync);

// Each row gives the first bank outcome, the fate of the booking, the pause before trying again,
// and the payments expected at the end. Without a pause the declined order itself is paid, so its
// one entry turns from "failed" to "paid". After 16 minutes a second order is made and both
// entries remain.
test.each([
  ['a refused payment is tried again for its order', 'failed', 'booked', 0, ['paid']],
  ['but not once its token has run out', 'failed', 'booked', 16 * 60_000, ['failed', 'paid']],
  ['nor when the booking failed after payment', 'paid', 'refunded', 0, ['paid', 'paid']],
] as const)('%s', async (_, first, fate, pauseMs, payments) => {
  turn('setSwitch', 'nextEventBooking', fate);
  pagesEnd(first, 'paid');
  open();
  await shows('event-payment-failed');
  expect(JSON.stringify(store.getState().user)).not.toMatch(/"clientAuthToken"/);
  await pass(pauseMs);
  await rider.press('EventPayment_TryAgain');
  await shows('event-qr');
  expect(turn('eventPayments')).toEqual(payments);
});

test('a pending payment is not ordered again, turns into the ticket, and then the same tickets can be bought anew', async () => {
  pagesEnd('pending', 'paid');
  open();
  await shows('event-payment-pending');
  await cleanupAsync();
  // Same review and same tickets, so the pending order has to come back instead of a second one.
  open();
  await shows('event-payment-pending');
  settleMockOrder('ORD-48201', 'paid');
  await shows('event-qr');
  expect(await rider.sees(/^Main gate$/)).toBe(true);
  // A single entry proves that opening the screen twice has made one order.
  expect(turn('eventPayments')).toEqual(['paid']);

  await cleanupAsync();
  open();
  await shows('event-qr');
  // The first order is finished once its ticket has been shown, so this opening buys again and
  // adds an entry.
  expect(turn('eventPayments')).toEqual(['paid', 'paid']);
});

test('whoever has left the payment and then chooses another gate has a ticket for that one', async () => {
  pagesEnd('unpaid', 'paid');
  open();
  // Waits until the unpaid outcome has been dealt with; leaving earlier would test another path.
  await eventually(() => expect(toasts()).toEqual(['ProductIsNotPaid']));
  await cleanupAsync();
  open(undefined, 'review-2', 'River gate');
  await shows('event-qr');
  // The second check matters as much as the first: seeing the old gate would mean that the unpaid
  // order had been used again with its former choice.
  expect([await rider.sees(/^River gate$/), await rider.sees(/^Main gate$/)]).toEqual([true, false]);
});

// Uses a second review id throughout, as the question about an earlier payment is what sets this
// case apart from reopening the same review. Showing the earlier order takes no outcome from the
// list, so "paid" is still there for the purchase of more.
test('who chooses the same tickets anew while the bank has their payment is asked, and can buy more', async () => {
  pagesEnd('pending', 'paid');
  open();
  await shows('event-payment-pending');
  await cleanupAsync();
  open(undefined, 'review-2');
  await shows('event-payment-earlier');
  await rider.press('EventPayment_ShowEarlier');
  await shows('event-payment-pending');
  await cleanupAsync();
  open(undefined, 'review-2');
  await rider.press('EventPayment_BuyMore');
  await shows('event-qr');
  // The first payment stays pending beside the new one: buying more doesn't touch it.
  expect(turn('eventPayments')).toEqual(['pending', 'paid']);
});

test('who has read that their tickets are there can buy more of them on the same open review', async () => {
  pagesEnd('pending', 'paid');
  open();
  await shows('event-payment-pending');
  await cleanupAsync();
  settleMockOrder('ORD-48201', 'paid');
  // The toast has to come first, since this case is about a rider who already knows of the
  // tickets. Opening the review again then offers a choice instead of buying at once.
  await eventually(() => expect(toasts()).toEqual(['LeftPaymentSucceeded']));
  open();
  await rider.press('EventPayment_BuyMore');
  await shows('event-qr');
  expect(turn('eventPayments')).toEqual(['paid', 'paid']);
});

test('tickets that the bank confirms after their rider has left are told, and show at the gate without a network', async () => {
  pagesEnd('pending');
  open();
  await shows('event-payment-pending');
  await cleanupAsync();
  settleMockOrder('ORD-48201', 'paid');
  await eventually(() => expect(toasts()).toEqual(['LeftPaymentSucceeded']));
  // The screen that sold them is still open, and pressed once more.
  open();
  await rider.press('EventPayment_ShowEarlier');
  await shows('event-qr');
  // Pressing pay once more has led to the earlier tickets and not to another payment.
  expect(turn('eventPayments')).toEqual(['paid']);
  await cleanupAsync();

  // With every call failing, the code can come only from what the device has kept.
  backend.answer('*', noNetwork);
  renderInApp(<MyTicketScreenFlow />);
  await shows('event-qr');
});

test.each([
  ['after a new sign-in', false],
  ['once the rider comes back to it, if another phone has bought them', true],
])('tickets are on the device %s, before there is no network at the gate', async (_, areNew) => {
  pagesEnd('paid');
  open();
  await shows('event-qr');
  await cleanupAsync();
  await signInAnew();
  // The empty list plays the time before the other phone's purchase reaches this one, so the first
  // look finds nothing to keep.
  if (areNew) backend.answer('GET /ticket/bookings/v2', []);
  renderInApp(<ResumeEventOrder />);
  await pass(20_000);
  // Without a second argument the mock's own answer is back, and the list holds the booking again.
  backend.answer('GET /ticket/bookings/v2');
  // The order matters: going to the background and then becoming active is what makes a return to
  // the app.
  for (const state of ['background', 'active'] as const)
    act(() => void dispatch(sessionActions.setAppState(state)));
  await pass(5000);
  await cleanupAsync();
  backend.answer('*', noNetwork);
  renderInApp(<MyTicketScreenFlow />);
  await shows('event-qr');
});

test('My tickets, left open overnight, no longer shows the ticket of the day before', async () => {
  pagesEnd('paid');
  open();
  await shows('event-qr');
  await cleanupAsync();
  renderInApp(<MyTicketScreenFlow />);
  await pass(5000);
  await shows('event-qr');
  // This is 00:30 UTC on 5 January, one day after the visit date of 4 January. The screen stays
  // mounted across the change, so it has to notice the new day by itself.
  jest.setSystemTime(new Date('2027-01-05T06:00:00+05:30'));
  await pass(5000);
  expect(await rider.sees('event-qr')).toBe(false);
});

test('a payment that the bank declines after its rider has left is told, too', async () => {
  pagesEnd('pending');
  open();
  await shows('event-payment-pending');
  await cleanupAsync();
  settleMockOrder('ORD-48201', 'failed');
  await eventually(() => expect(toasts()).toEqual(['SorryYourBookingIsFailed']));
});

test.each([
  ['pays then', 'paid', ['LeftPaymentSucceeded']],
  ['never pays', undefined, []],
] as const)(
  'a rider who closes the bank’s page without paying is back at the choice, and %s',
  async (_, later, told) => {
    pagesEnd('unpaid', 'paid');
    open();
    await eventually(() => expect(toasts()).toEqual(['ProductIsNotPaid']));
    await cleanupAsync();
    if (later) settleMockOrder('ORD-48201', later);
    // Eleven minutes go beyond the ten for which an order may still be confirmed late. After that
    // an order that nobody paid is open for payment again, and the store no longer counts a
    // payment as under way.
    await pass(11 * 60_000);
    expect([toasts(), selectIsPaymentOpen(store.getState())]).toEqual([['ProductIsNotPaid', ...told], false]);
    open();
    await shows('event-qr');
    // A late payment has used up the first order, so the new purchase makes a second entry. If
    // nobody ever paid, the first order itself is paid and stays the only one.
    expect(turn('eventPayments')).toEqual(later ? ['paid', 'paid'] : ['paid']);
  },
);

// The bank's answer alone has to be enough here: a declined payment is known as such before the
// missing booking details are considered.
test('a declined payment can be tried again, also where the place tells nothing of the booking', async () => {
  backend.answer('GET /ticket/bookings/:id/details', refusal(500));
  pagesEnd('failed', 'paid');
  open();
  await shows('event-payment-failed');
  backend.answer('GET /ticket/bookings/:id/details');
  await rider.press('EventPayment_TryAgain');
  await shows('event-qr');
  expect(turn('eventPayments')).toEqual(['paid']);
});

test('a ticket names what was chosen of the place', async () => {
  pagesEnd('paid');
  open();
  await shows('event-qr');
  expect(await rider.sees(/Concert, Lawn/)).toBe(true);
});

test('a ticket whose code was still being made when its rider left shows at the gate without a network', async () => {
  pagesEnd('paid');
  open();
  await shows('event-payment-success');
  await cleanupAsync();
  // Nothing is mounted during these seconds, so the code has to be fetched without the help of any
  // screen.
  await pass(15_000);
  backend.answer('*', noNetwork);
  renderInApp(<MyTicketScreenFlow />);
  await shows('event-qr');
});

test('tickets that are paid stay so on their screen when the network goes before their codes come', async () => {
  pagesEnd('paid');
  open();
  await shows('event-payment-success');
  // The network goes while the screen is still open and the code is missing. Failed requests from
  // here on must not turn a paid order into a failed one.
  backend.answer('*', noNetwork);
  await pass(15_000);
  await shows('event-payment-success');
});

test.each([
  ['a restart', () => {}],
  ['a new sign-in', signInAnew],
])('after %s the rider is told, too', async (_, happens) => {
  pagesEnd('pending');
  // Buys without rendering a payment screen, so ResumeEventOrder, mounted below, has to pick up
  // the order from what was kept.
  await settled(bookAndPay({ placeId: 'concert', apiData, useOldPayload: false }, () => true));
  await happens();
  renderInApp(<ResumeEventOrder />);
  settleMockOrder('ORD-48201', 'paid');
  await eventually(() => expect(toasts()).toEqual(['LeftPaymentSucceeded']));
});

test('an evening that goes on past midnight doesn’t end its tickets', async () => {
  const today = new Date().toISOString().slice(0, 10);
  pagesEnd('paid');
  open(today);
  await shows('event-qr');
  await cleanupAsync();
  // 18:40 UTC is ten past midnight of the next day at +05:30, so the visit date is already
  // yesterday there while the evening is still going on.
  const soon = Date.parse(`${today}T18:40:00Z`);
  await pass(soon - Date.now());
  renderInApp(<MyTicketScreenFlow />);
  await shows('event-qr');
});

test('tickets for a day that has passed since the rider chose it aren’t sold', async () => {
  pagesEnd('paid');
  open('2026-12-25');
  await eventually(() => expect(toasts()).toEqual(['SlotJustSoldOut']));
  // The refusal comes before the place is asked to book, so no order is left behind.
  expect(backend.sent('POST /ticket/places/:id/book')).toEqual([]);
});

test('other tickets that are bought meanwhile don’t have a pending payment made again', async () => {
  pagesEnd('pending', 'paid', 'paid');
  open();
  await shows('event-payment-pending');
  await cleanupAsync();
  // Another visit date makes this a different purchase, which must not replace the pending one.
  open('2027-01-05');
  await shows('event-qr');
  await cleanupAsync();
  open();
  await shows('event-payment-pending');
  // The third outcome stays unused. If the pending tickets had been ordered again, it would show
  // up here as a further "paid".
  expect(turn('eventPayments')).toEqual(['pending', 'paid']);
});

test.each([
  ['NEW', {}],
  [
    'a word of the backend’s own',
    { tag: 'PaymentStatus', refunds: [], status: 'CREATED', paymentFulfillmentStatus: 'FulfillmentPending' },
  ],
  ['unknown', refusal(404)],
])(
  'tickets whose payment page was closed are paid with the same order, if that reads %s',
  async (_, answer) => {
    pagesEnd(undefined, 'paid');
    open();
    await pass(5000);
    // Closing the page without going to the bank is not a failed payment.
    expect(await rider.sees('event-payment-failed')).toBe(false);
    await cleanupAsync();
    // The empty object of the first row keeps the mock's own status answer. A Response may have no
    // keys of its own, so it needs the second test to be put in place.
    if (Object.keys(answer).length > 0 || answer instanceof Response)
      backend.answer('GET /payment/:id/status', answer);
    open();
    await shows('event-qr');
    expect(turn('eventPayments')).toEqual(['paid']);
  },
);

test('tickets that may be paid are neither called failed nor ordered again while nobody can tell', async () => {
  pagesEnd('pending');
  open();
  await shows('event-payment-pending');
  await cleanupAsync();
  await pass(2000);
  // The order is paid, but both sources that could say so are about to refuse. The screen may then
  // only admit that it doesn't know and offer to ask again.
  settleMockOrder('ORD-48201', 'paid');
  const calls = ['GET /payment/:id/status', 'GET /ticket/bookings/:id/details'];
  for (const call of calls) backend.answer(call, refusal(500));
  open();
  await shows('state-failed');
  for (const call of calls) backend.answer(call);
  await rider.press('state-failed-action');
  await shows('event-qr');
  // Asking again has found the paid order, so the retry made no second payment.
  expect(turn('eventPayments')).toEqual(['paid']);
});

test('tickets that the rider has found in My tickets can be bought anew, too', async () => {
  pagesEnd('pending', 'paid');
  open();
  await shows('event-payment-pending');
  await cleanupAsync();
  settleMockOrder('ORD-48201', 'paid');
  // Seeing the code here counts as having been told, so the opening below buys anew without asking
  // first.
  renderInApp(<MyTicketScreenFlow />);
  await shows('event-qr');

  await cleanupAsync();
  open();
  await shows('event-qr');
  expect(turn('eventPayments')).toEqual(['paid', 'paid']);
});

test('of two payments that are with the bank at a restart, both are told', async () => {
  pagesEnd('pending', 'pending');
  // The two dates keep the purchases apart; with the same tickets the second would run into the
  // first.
  const buy = (visitDate: string) =>
    settled(
      bookAndPay(
        { placeId: 'concert', apiData: { ...apiData, visitDate }, useOldPayload: false },
        () => true,
      ),
    );
  await buy('2027-01-04');
  await buy('2027-01-05');
  renderInApp(<ResumeEventOrder />);
  for (const { orderId } of ordersOf(store.getState())) settleMockOrder(orderId, 'paid');
  await eventually(() => expect(toasts()).toEqual(['LeftPaymentSucceeded', 'LeftPaymentSucceeded']));
});

test('a booking that fails before there is anything to pay speaks of no money that goes back', async () => {
  backend.answer('POST /ticket/places/:id/book', noNetwork);
  open();
  expect(await rider.sees(/You haven’t been charged/, 70_000)).toBe(true);
});

test('tickets read pending while their money may still come, and their open sheet then shows the code', async () => {
  pagesEnd(undefined);
  open();
  await pass(5000);
  await cleanupAsync();
  renderInApp(<MyTicketScreenFlow />);
  await pass(2000);
  await rider.press(/^PENDING$/);
  await shows('event-ticket-Pending');
  expect(await rider.sees('event-no-qr')).toBe(true);
  // The sheet stays open and nothing more is pressed, so the code has to arrive in it by itself.
  settleMockOrder('ORD-48201', 'paid');
  await shows('event-qr');
});

const declined = {
  tag: 'PaymentStatus',
  refunds: [],
  status: 'FAILED',
  paymentFulfillmentStatus: 'FulfillmentFailed',
};

test('tickets that the bank has declined are listed as not paid, with no code to wait for', async () => {
  pagesEnd(undefined);
  open();
  await pass(5000);
  await cleanupAsync();
  // Only the bank's answer changes; the booking itself still reads pending. That is why the sheet
  // below keeps its "Pending" id while the list says that it isn't paid.
  backend.answer('GET /payment/:id/status', declined);
  renderInApp(<MyTicketScreenFlow />);
  await rider.press(/^NOT PAID$/);
  await shows('event-ticket-Pending');
  expect(await rider.sees('event-no-qr')).toBe(false);
});
