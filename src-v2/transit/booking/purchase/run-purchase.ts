import { wait } from '@/app/async/wait';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { amountText } from '@/i18n/formats/money';
import { getTranslationString } from '@/i18n/translate';
import { standingOf } from '@/payments/orders/follow-order';
import type { OrderPayment } from '@/payments/orders/order-status';
import { forgetOrder, type Order } from '@/payments/orders/orders-slice';
import { type PayOrderOptions, payOrder } from '@/payments/orders/pay-order';
import type { CreateOrderResp } from '@/payments/orders/payment-order';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { reloadJourney } from '../../planning/changes/leg-changes';
import { getTicketStatus, isTicketGood } from '../../tickets/ticket-status';
import { purchaseTexts } from './purchase-texts';
import { type Booking, FIRST_STEP, type Purchase, type PurchaseEnd, type PurchaseEvent, step } from './step';
import { selectOpenTicketOrders } from './ticket-orders-slice';
import { sharesRide } from './trip-key';

export const POLL_EVERY_MS = 2000;
export const CONFIRM_LIMIT_MS = 20_000;
/** The longest that a rider looks at a loader, all steps together. */
export const LOADER_LIMIT_MS = 44_000;

/** What differs between buying one ride and buying a journey. */
export interface Road {
  /** The same for the same trip, whichever search it came from. */
  tripKey: string;
  amount: number;
  /** Gets the railway's permission if one is needed. False after a refusal, which has shown its pop-up. */
  authorize(): Promise<boolean>;
  confirmBooking(): Promise<Booking>;
  poll(): Promise<Booking>;
  page: PayOrderOptions;
  /** Called after each step, to log what is special to this kind of purchase. */
  onStep?(purchase: Purchase): void;
  /** Loads the new fare. The rider has to press "pay" again to accept it. */
  onQuoteExpired(): unknown;
  onWithoutPayment(): unknown;
}

const SURELY_GOOD_MS = 60 * 60_000;

/** Whether the order has brought a ticket that was used or has run out, so that the trip needs another one. */
async function isTicketSpent({ domainType, openedAt }: Order, { domainEntityId }: OrderPayment) {
  const isOldTicket = !domainType && Date.now() - openedAt > SURELY_GOOD_MS;
  if (!isOldTicket || !domainEntityId) return false;
  const journey = await reloadJourney(domainEntityId).catch(() => undefined);
  return !!journey && !isTicketGood(getTicketStatus(journey));
}

/**
 * The id of an earlier order for a ride of this trip that is with the bank or has brought a ticket. Orders that are found
 * to be over are forgotten.
 */
export async function findPaidOrder(tripKey: string) {
  const orders = selectOpenTicketOrders(store.getState()).filter(({ wish }) =>
    sharesRide(wish ?? '', tripKey),
  );
  for (const order of orders) {
    const standing = await standingOf(order.orderId);
    if (standing.is === 'notKnown') throw standing.error;
    const hasTicket = standing.is === 'bought' && !(await isTicketSpent(order, standing.payment));
    if (hasTicket || standing.is === 'underWay') return order.orderId;
    dispatch(forgetOrder(order.orderId));
  }
  return undefined;
}

function pay(order: CreateOrderResp, { tripKey, amount, page }: Road) {
  screenReader.announce(getTranslationString(purchaseTexts.OpeningPaymentScreen));
  // The fare may have changed since the rider chose.
  const charged = Number(order.sdk_payload.payload.amount) || amount;
  const onOpened = () => {
    page.onOpened?.();
    if (charged !== amount)
      showToast(purchaseTexts.FareHasChanged, {
        args: [amountText(charged, order.sdk_payload.payload.currency)],
        tone: 'info',
        durationMs: 6000,
      });
  };
  return payOrder(order, { ...page, wish: tripKey, amount: charged, onOpened });
}

/** Waits for the work until the limit. An answer that comes later is ignored. */
function within(limitMs: number, work: Promise<PurchaseEvent>) {
  return new Promise<PurchaseEvent>(resolve => {
    const timer = setTimeout(resolve, limitMs, { type: 'timeUp' });
    void work.then(resolve, error => resolve({ type: 'failed', error })).finally(() => clearTimeout(timer));
  });
}

const answered = (booking: Booking): PurchaseEvent => ({ type: 'answered', booking });

function perform(
  purchase: Exclude<Purchase, { phase: 'ended' }>,
  road: Road,
  leftMs: number,
): Promise<PurchaseEvent> {
  switch (purchase.phase) {
    case 'checking':
      return within(
        leftMs,
        findPaidOrder(road.tripKey).then(paidOrderId => ({ type: 'checked', paidOrderId })),
      );
    case 'authorizing':
      return within(
        leftMs,
        road.authorize().then(isAllowed => ({ type: 'authorized', isAllowed })),
      );
    case 'confirming':
      return within(Math.min(leftMs, CONFIRM_LIMIT_MS), road.confirmBooking().then(answered));
    case 'waiting':
      return within(
        leftMs,
        wait(purchase.polls === 0 ? 0 : POLL_EVERY_MS)
          .then(road.poll)
          .then(answered),
      );
    case 'paying':
      return pay(purchase.order, road).then(page => ({ type: 'pageClosed', page }));
  }
}

/**
 * Runs a purchase to its end. Stops when the rider has left the screen, so that no payment
 * page opens over another one. An order that may have been paid is returned even then.
 */
export async function runPurchase(road: Road, isWanted: () => boolean): Promise<PurchaseEnd | undefined> {
  const endsAt = Date.now() + LOADER_LIMIT_MS;
  let purchase = FIRST_STEP;
  while (purchase.phase !== 'ended') {
    if (!isWanted()) return undefined;
    purchase = step(purchase, await perform(purchase, road, endsAt - Date.now()));
    road.onStep?.(purchase);
  }
  return isWanted() || purchase.end.is === 'result' ? purchase.end : undefined;
}
