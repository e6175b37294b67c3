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

/** The orders whose own screen is open, and tells how they end. */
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

/** Whether what an order has bought can be fetched now. Underground it can't. */
const isWithinReach = async ({ domainType }: TicketOrder, { domainEntityId }: OrderPayment) =>
  domainType === PASS_PURCHASE
    ? !!(await refreshPasses())
    : !domainEntityId || !!(await quietly('The ticket was not loaded:', () => reloadJourney(domainEntityId)));

async function followToItsEnd(order: TicketOrder) {
  const { orderId } = order;
  const payment = await followOrder(orderId, {
    pollEveryMs: POLL_EVERY_MS,
    // One that nobody has paid is asked for again when the same trip is bought, or at the next start.
    until: now => !isPending(now) || isUntouched(now) || !selectLeftOrder(orderId) || isLongAgo(order),
  });
  if (payment?.paymentFulfillmentStatus !== 'FulfillmentSucceeded') return payment;
  while (selectLeftOrder(orderId) && !isLongAgo(order) && !(await isWithinReach(order, payment)))
    await wait(POLL_EVERY_MS);
  return payment;
}

/**
 * Goes on with an order whose screen was left while the bank had it. What it buys is then on the device, and the rider
 * hears of it wherever they are.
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
  // The screen that sold the ticket may still be open. Passes guard their days themselves.
  if (!domainType) dispatch(ticketOrderOpened({ ...order, collectedAt: Date.now() }));
  tellBought(domainType === PASS_PURCHASE, await settleSuccess(payment, domainType, amount));
}
