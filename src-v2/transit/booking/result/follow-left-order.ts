import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { followOrder, isUntouched } from '@/payments/orders/follow-order';
import { forgetOrder } from '@/payments/orders/open-orders-slice';
import type { OrderPayment } from '@/payments/orders/order-status';
import { isLongAgo } from '@/payments/orders/riders-orders';
import { refreshPasses } from '../../passes/data/refresh-passes';
import { reloadJourney } from '../../planning/changes/leg-changes';
import { selectOpenTicketOrders, type TicketOrder, ticketOrderOpened } from '../purchase/ticket-orders-slice';
import { productWord } from './product';
import { resultTexts as texts } from './result-texts';
import { PASS_PURCHASE, settleFailure, settleSuccess } from './settle-order';

const POLL_EVERY_MS = 10_000;
const TOLD_FOR_MS = 10_000;

/** The orders whose result screen is open. That screen tells the rider how they end. */
export const ordersOnScreen = new Set<string>();

const followed = new Set<string>();

/** Tells a rider who looks at something else that their ticket or pass is there. */
export const tellBought = (isPass: boolean, show: () => void) =>
  showToast(texts.LeftPaymentSucceeded, {
    args: [productWord(isPass)],
    durationMs: TOLD_FOR_MS,
    action: { textKey: texts.ShowWhatWasBought, onPress: show },
  });

const isPending = (payment: OrderPayment) => payment.paymentFulfillmentStatus === 'FulfillmentPending';

const selectLeftOrder = (orderId: string) =>
  selectOpenTicketOrders(store.getState()).find(
    order => order.orderId === orderId && !order.collectedAt && !ordersOnScreen.has(orderId),
  );

/** Tries to load the ticket or pass that an order has bought. False if that fails, as underground. */
const isWithinReach = async ({ domainType }: TicketOrder, { domainEntityId }: OrderPayment) =>
  domainType === PASS_PURCHASE
    ? !!(await refreshPasses())
    : !domainEntityId || !!(await quietly('The ticket was not loaded:', () => reloadJourney(domainEntityId)));

async function followToItsEnd(order: TicketOrder) {
  const { orderId } = order;
  const payment = await followOrder(orderId, {
    pollEveryMs: POLL_EVERY_MS,
    // An untouched order isn't followed: it is checked when the same trip is bought, or at the next start.
    until: now => !isPending(now) || isUntouched(now) || !selectLeftOrder(orderId) || isLongAgo(order),
  });
  if (payment?.paymentFulfillmentStatus !== 'FulfillmentSucceeded') return payment;
  while (selectLeftOrder(orderId) && !isLongAgo(order) && !(await isWithinReach(order, payment)))
    await wait(POLL_EVERY_MS);
  return payment;
}

/**
 * Follows an order whose result screen the rider left before it was settled. Loads
 * what the order has bought, and tells the rider on whatever screen they are.
 */
export async function followLeftOrder(orderId: string) {
  const order = selectLeftOrder(orderId);
  if (!order || followed.has(orderId)) return;
  followed.add(orderId);
  const payment = await followToItsEnd(order);
  followed.delete(orderId);
  if (!payment || isPending(payment) || !selectLeftOrder(orderId)) return;

  dispatch(forgetOrder(orderId));
  if (payment.paymentFulfillmentStatus !== 'FulfillmentSucceeded') {
    settleFailure();
    return tellFailure(texts.SorryYourBookingIsFailed);
  }
  const { amount, domainType } = order;
  // The screen that sold the ticket may still be open, so the order is kept a while against
  // a second purchase. Passes need no such guard: they offer only days that are still free.
  if (!domainType) dispatch(ticketOrderOpened({ ...order, collectedAt: Date.now() }));
  tellBought(domainType === PASS_PURCHASE, await settleSuccess(payment, domainType, amount));
}
