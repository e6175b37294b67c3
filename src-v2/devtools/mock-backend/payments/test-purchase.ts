import { selectIsPaymentPageOpen } from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import { followOrder } from '@/payments/orders/follow-order';
import { forgetOrder, selectOpenOrderId } from '@/payments/orders/orders-slice';
import { payOrder } from '@/payments/orders/pay-order';
import { decodeCreateOrderResp } from '@/payments/orders/payment-order';
import { generateProductSummary } from '@/payments/orders/product-summary';
import { createMockOrder, mockOrder, orderAnswer } from './mock-orders';

const SOURCE = 'developerPanel';
const FARE = 45;
const trip = { source: 'MG Road', destination: 'Whitefield (Kadugodi)', totalPayableFare: FARE };

const summaries = {
  text: () => 'FRFS Bus Ticket - 2 ticket(s)',
  route: () => generateProductSummary({ ...trip, appName: 'ulvo' }),
  fare: () => generateProductSummary({ ...trip, appName: 'velkaRombu' }),
  none: () => undefined,
  noLink: () => 'An order without a link',
};

let report: { page?: string; status?: string } = {};
let following: AbortController | undefined;

/** How the page was left, and the order's status as the backend tells it. */
export const testPurchaseReport = () => report;

const openOrder = () => mockOrder(selectOpenOrderId(store.getState(), SOURCE) ?? '');

async function follow(orderId: string) {
  following?.abort();
  following = new AbortController();
  const payment = await followOrder(orderId, {
    signal: following.signal,
    onStatus({ status, paymentFulfillmentStatus }) {
      report = { ...report, status: `${orderId}: ${paymentFulfillmentStatus} (${status})` };
    },
  });
  if (payment) dispatch(forgetOrder(orderId));
}

/** Asks for the status of the order that was open when the page was reloaded. */
export function resumeTestPurchase() {
  const order = openOrder();
  if (order && !following) void follow(order.id);
}

async function buy(form: keyof typeof summaries) {
  const open = openOrder();
  const order = decodeCreateOrderResp(open ? orderAnswer(open) : createMockOrder(FARE));
  if (!order.ok) throw new Error(order.reason);
  following?.abort();
  report = {};
  const { outcome, status } = await payOrder(
    form === 'noLink' ? { ...order.value, payment_links: undefined } : order.value,
    {
      source: SOURCE,
      summary: summaries[form](),
      adds: ['allowedAccountTypes', 'action', 'udf1', 'udf2'],
    },
  );
  report = { page: `${outcome} (${status})` };
  if (outcome === 'returned') void follow(order.value.order_id);
}

/**
 * Buys nothing, the way a selling flow does: an order that is still open is paid again instead of a new one.
 */
export function payTestOrder(form: keyof typeof summaries = 'fare') {
  if (!selectIsPaymentPageOpen(store.getState())) void buy(form);
}
