import { watchPress } from '@/app/async/watch-press';
import { getErrorCode } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { logOut } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { selectPaymentInfo } from '@/app/rider/user-selectors';
import type { ScreenProps } from '@/app/routes/screen-params';
import { onAction } from '@/app/store/device-writes';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { ordersOnScreen } from '@/payments/orders/follow-left';
import { forgetOrder, orderOpened, orderReached, ordersOf } from '@/payments/orders/orders-slice';
import { payOrder } from '@/payments/orders/pay-order';
import { type CreateOrderResp, loggableText } from '@/payments/orders/payment-order';
import { eventsApi } from '../events-endpoints';
import { keepStartingPoint } from '../tickets/starting-points';
import { todayInIndia } from '../time/visit-time';
import { standingOfTickets } from './tickets-standing';

interface Purchase extends ScreenProps<'PaymentView'> {
  /** The rider wants these tickets beside those whose payment the bank still has. */
  isAnother?: boolean;
}

/**
 * With a short id, money may have moved, and `standingOfTickets` tells how it ended. "left": the rider closed
 * the payment page without paying. "notBooked": it failed before there was anything to pay. "unchecked":
 * nothing was ordered, since an earlier order for the same tickets may be paid. With `earlier` nothing was
 * ordered either, and the rider is asked: the bank still has the payment of another purchase of the same
 * tickets, or a toast has told that they are there.
 */
export type Attempt =
  | { shortId: string; earlier?: 'atBank' | 'bought' }
  | 'left'
  | 'failed'
  | 'notBooked'
  | 'soldOut'
  | 'unchecked';

const { ticketPlacesPlaceIdBookPost } = eventsApi.endpoints;

/** The open orders, whole. Their tokens open the payment page, so they stay in memory and are not stored. */
const orders = new Map<string, CreateOrderResp>();
onAction(logOut, () => orders.clear());

/** The backend isn't told the jetty, but tickets for another one are other tickets. */
const wishOf = ({ placeId, apiData, startingPoint }: Purchase) =>
  JSON.stringify([placeId, apiData, ...(startingPoint ? [startingPoint] : [])]);

/** Under this name the orders for event tickets are kept. */
export const EVENT_ORDER = 'eventTicket';

/**
 * The order for the same tickets that was begun by the same open review, or whose
 * end the rider hasn't heard of.
 */
const selectEventOrder = (state: AppState, purchase: Purchase) =>
  ordersOf(state, [EVENT_ORDER]).findLast(
    ({ wish, stage, begunBy }) =>
      wish === wishOf(purchase) &&
      (begunBy === purchase.begunBy
        ? stage !== 'told' || !purchase.isAnother
        : stage !== 'told' && !purchase.isAnother),
  );

async function placeBooking(purchase: Purchase) {
  const { placeId, apiData } = purchase;
  const order = await dispatch(ticketPlacesPlaceIdBookPost.initiate({ placeId, body: apiData })).unwrap();
  const paymentInfo = {
    placeId,
    paymentOrderId: order.order_id,
    paymentSource: selectAppConfig(store.getState()).merchantData.paymentSource,
    bookingReqData: apiData,
    sdkPayload: JSON.parse(loggableText(order.sdk_payload)),
  };
  changeRider.setTicketBookingOrderId(order.id);
  changeRider.setPaymentInfo(paymentInfo);
  const { begunBy } = purchase;
  dispatch(orderOpened({ orderId: order.order_id, source: EVENT_ORDER, wish: wishOf(purchase), begunBy }));
  orders.set(order.order_id, order);
  keepStartingPoint(order.order_id, purchase.startingPoint);
  return order;
}

function payableOrder(orderId: string) {
  const order = orders.get(orderId);
  const expiry = order?.sdk_payload.payload.clientAuthTokenExpiry;
  return expiry && Date.parse(expiry) > serverNow() ? order : undefined;
}

/**
 * Books and shows the payment page. The same tickets are never ordered again while an earlier order for them
 * may be paid, also after a restart.
 */
export async function bookAndPay(purchase: Purchase, isWanted: () => boolean): Promise<Attempt> {
  const isStillMeant = watchPress();
  const known = selectEventOrder(store.getState(), purchase);
  const standing = known && (await standingOfTickets(known.orderId));
  if (standing?.is === 'notKnown') return 'unchecked';
  if (known && standing?.is === 'underWay')
    return {
      shortId: known.orderId,
      earlier: known.begunBy === purchase.begunBy ? undefined : 'atBank',
    };
  if (known && standing?.is === 'bought')
    return { shortId: known.orderId, earlier: known.stage === 'told' ? 'bought' : undefined };
  const earlier = known && standing?.is === 'unpaid' ? payableOrder(known.orderId) : undefined;
  // The rider may have left the review or a failed payment open overnight.
  if (purchase.apiData.visitDate < todayInIndia()) return 'soldOut';
  /** Money may have been taken. */
  let isAsked = standing?.is === 'void';
  try {
    const order = earlier ?? (await placeBooking(purchase));
    if (known && known.orderId !== order.order_id) dispatch(forgetOrder(known.orderId));
    if (!isWanted() || !isStillMeant()) return 'notBooked';
    const shortId = order.order_id;
    ordersOnScreen.add(shortId);
    isAsked = true;
    const { outcome } = await payOrder(order, {
      source: EVENT_ORDER,
      wish: wishOf(purchase),
      begunBy: purchase.begunBy,
      adds: ['gatewayReferenceId'],
      payloadFrom: 'record',
    }).finally(() => ordersOnScreen.delete(shortId));
    if (outcome !== 'returned') {
      const { is } = await standingOfTickets(shortId);
      if (is !== 'bought' && is !== 'underWay') return outcome === 'cancelled' ? 'left' : 'failed';
    }
    dispatch(orderReached(shortId, 'withBank'));
    return { shortId };
  } catch (error) {
    logger.warn('Failed to initialize payment:', error);
    if (getErrorCode(error) === 'TICKET_SOLD_OUT') return 'soldOut';
    return isAsked ? 'failed' : 'notBooked';
  }
}

/** The rider has seen the ticket, so the same choice again is a new purchase. */
export function finishPurchase(orderId: string) {
  const state = store.getState();
  dispatch(forgetOrder(orderId));
  orders.delete(orderId);
  if (selectPaymentInfo(state)?.paymentOrderId === orderId) changeRider.setPaymentInfo(undefined);
}
