import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { followOrder, isUntouched } from '@/payments/orders/follow-order';
import { forgetOrder } from '@/payments/orders/open-orders-slice';
import type { OrderPayment } from '@/payments/orders/order-status';
import { isLongAgo } from '@/payments/orders/riders-orders';
import { selectOpenTicketOrders } from '../purchase/ticket-orders-slice';
import { productWord } from './product';
import { resultTexts as texts } from './result-texts';
import { PASS_PURCHASE, settleFailure, settleSuccess } from './settle-order';

const POLL_EVERY_MS = 10_000;

/** The orders whose own screen is open, and tells how they end. */
export const ordersOnScreen = new Set<string>();

const followed = new Set<string>();

const isWithBank = (payment: OrderPayment) =>
  payment.paymentFulfillmentStatus === 'FulfillmentPending' && !isUntouched(payment);

/**
 * Goes on with an order whose screen was left while the bank had it. What it buys is then on the device, and the rider
 * hears of it wherever they are.
 */
export async function followLeftOrder(orderId: string) {
  const order = selectOpenTicketOrders(store.getState()).find(each => each.orderId === orderId);
  if (!order || followed.has(orderId) || ordersOnScreen.has(orderId)) return;
  followed.add(orderId);
  const payment = await followOrder(orderId, {
    pollEveryMs: POLL_EVERY_MS,
    until: payment => !isWithBank(payment) || ordersOnScreen.has(orderId) || isLongAgo(order),
  });
  followed.delete(orderId);
  const isStillOpen = selectOpenTicketOrders(store.getState()).some(each => each.orderId === orderId);
  if (!payment || !isStillOpen || ordersOnScreen.has(orderId)) return;

  const { amount, domainType } = order;
  // Whether it is forgotten is seen when the same trip is bought again, or at the next start.
  if (payment.paymentFulfillmentStatus === 'FulfillmentPending') return;
  if (payment.paymentFulfillmentStatus === 'FulfillmentSucceeded') {
    await settleSuccess(payment, domainType, amount);
    showToast(texts.LeftPaymentSucceeded, { args: [productWord(domainType === PASS_PURCHASE)] });
  } else {
    settleFailure();
    tellFailure(texts.SorryYourBookingIsFailed);
  }
  dispatch(forgetOrder(orderId));
}
