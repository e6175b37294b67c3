import { quietly } from '@/app/async/quietly';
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
import { type Standing, standingOf } from '@/payments/orders/follow-order';
import { forgetOrder, orderOpened, orderReached, ordersOf } from '@/payments/orders/orders-slice';
import { payOrder } from '@/payments/orders/pay-order';
import { type CreateOrderResp, loggableText } from '@/payments/orders/payment-order';
import { eventsApi } from '../events-endpoints';
import { todayInIndia } from '../time/visit-time';

type Purchase = ScreenProps<'PaymentView'>;

/**
 * With a short id, money may have moved, and only the booking's status can tell how it ended. "left": the rider closed the
 * payment page without paying. "unchecked": nothing was ordered, since an earlier order for the same tickets may be paid.
 */
export type Attempt = { shortId: string } | 'left' | 'failed' | 'soldOut' | 'unchecked';

const { ticketPlacesPlaceIdBookPost, ticketBookingsTicketBookingShortIdStatusGet } = eventsApi.endpoints;

/** The open orders, whole. Their tokens open the payment page, so they stay in memory and are not stored. */
const orders = new Map<string, CreateOrderResp>();
onAction(logOut, () => orders.clear());

const statusOf = (ticketBookingShortId: string) =>
  dispatch(ticketBookingsTicketBookingShortIdStatusGet.initiate({ ticketBookingShortId })).unwrap();

const wishOf = ({ placeId, apiData }: Purchase) => JSON.stringify([placeId, apiData]);

const SOURCE = 'eventTicket';

/** The order for the same tickets that this device knows of. */
const selectEventOrder = (state: AppState, wish: string) =>
  ordersOf(state, [SOURCE]).findLast(order => order.wish === wish);

/** How an order stands. One that was paid is void if the place couldn't book it. */
async function fateOf(orderId: string): Promise<Standing['is']> {
  const { is } = await standingOf(orderId);
  if (is !== 'bought' && is !== 'void') return is;
  const status = await quietly('The earlier booking is unknown:', () => statusOf(orderId));
  if (!status) return 'notKnown';
  return ['Booked', 'Pending'].includes(status) ? 'bought' : 'void';
}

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
  dispatch(orderOpened({ orderId: order.order_id, source: SOURCE, wish: wishOf(purchase) }));
  orders.set(order.order_id, order);
  return order;
}

function payableOrder(orderId: string) {
  const order = orders.get(orderId);
  const expiry = order?.sdk_payload.payload.clientAuthTokenExpiry;
  return expiry && Date.parse(expiry) > serverNow() ? order : undefined;
}

/**
 * Books and shows the payment page. The same tickets are never ordered again while an earlier order for them may be
 * paid, also after a restart.
 */
export async function bookAndPay(purchase: Purchase, isWanted: () => boolean): Promise<Attempt> {
  const wish = wishOf(purchase);
  const known = selectEventOrder(store.getState(), wish);
  const fate = known && (await fateOf(known.orderId));
  if (fate === 'notKnown') return 'unchecked';
  if (known && (fate === 'underWay' || fate === 'bought')) return { shortId: known.orderId };
  const earlier = known && fate === 'unpaid' ? payableOrder(known.orderId) : undefined;
  // The rider may have left the review or a failed payment open overnight.
  if (purchase.apiData.visitDate < todayInIndia()) return 'soldOut';
  try {
    const order = earlier ?? (await placeBooking(purchase));
    if (!isWanted()) return 'failed';
    const { outcome } = await payOrder(order, {
      source: SOURCE,
      wish,
      adds: ['gatewayReferenceId'],
      payloadFrom: 'record',
    });
    const shortId = order.order_id;
    if (outcome !== 'returned' && (await statusOf(shortId)) !== 'Booked')
      return outcome === 'cancelled' ? 'left' : 'failed';
    dispatch(orderReached(shortId, 'withBank'));
    return { shortId };
  } catch (error) {
    logger.warn('Failed to initialize payment:', error);
    return getErrorCode(error) === 'TICKET_SOLD_OUT' ? 'soldOut' : 'failed';
  }
}

/** The rider has seen the ticket, so the same choice again is a new purchase. */
export function finishPurchase(orderId: string) {
  const state = store.getState();
  dispatch(forgetOrder(orderId));
  orders.delete(orderId);
  if (selectPaymentInfo(state)?.paymentOrderId === orderId) changeRider.setPaymentInfo(undefined);
}
