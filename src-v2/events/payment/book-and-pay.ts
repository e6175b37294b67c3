import { getErrorCode } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { selectToken } from '@/app/rider/auth-slice';
import { selectPaymentInfo } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import type { ScreenProps } from '@/app/routes/screen-params';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { fetchOrderPayment, isSettled, wasCharged } from '@/payments/orders/follow-order';
import { forgetOrder } from '@/payments/orders/open-orders-slice';
import { payOrder } from '@/payments/orders/pay-order';
import { type CreateOrderResp, loggableText } from '@/payments/orders/payment-order';
import { eventsApi } from '../events-endpoints';

type Purchase = ScreenProps<'PaymentView'>;

/** With a short id, money may have moved, and only the booking's status can tell how it ended. */
export type Attempt = { shortId: string } | 'failed' | 'soldOut';

const { ticketPlacesPlaceIdBookPost, ticketBookingsTicketBookingShortIdStatusGet } = eventsApi.endpoints;

/** The last order, whole. Its token opens the payment page, so it stays in memory and is not stored. */
let lastOrder: CreateOrderResp | undefined;

const statusOf = (ticketBookingShortId: string) =>
  dispatch(ticketBookingsTicketBookingShortIdStatusGet.initiate({ ticketBookingShortId })).unwrap();

function storedOrderIdOf({ placeId, apiData }: Purchase) {
  const stored = selectPaymentInfo(store.getState());
  const isSame =
    stored?.placeId === placeId && JSON.stringify(stored.bookingReqData) === JSON.stringify(apiData);
  return isSame ? stored.paymentOrderId : undefined;
}

async function fateOf(orderId: string): Promise<'unpaid' | 'underWay' | 'void'> {
  const payment = await fetchOrderPayment(orderId);
  if (!payment) return 'void';
  if (!wasCharged(payment)) return isSettled(payment) || payment.status === 'NEW' ? 'unpaid' : 'underWay';
  return ['Booked', 'Pending'].includes(await statusOf(orderId)) ? 'underWay' : 'void';
}

async function placeBooking({ placeId, apiData }: Purchase) {
  const id = selectToken(store.getState()) ?? '';
  const order = await dispatch(ticketPlacesPlaceIdBookPost.initiate({ placeId, body: apiData })).unwrap();
  if (id !== selectToken(store.getState())) throw new Error('The rider has logged out');
  const paymentInfo = {
    placeId,
    paymentOrderId: order.order_id,
    paymentSource: selectAppConfig(store.getState()).merchantData.paymentSource,
    bookingReqData: apiData,
    sdkPayload: JSON.parse(loggableText(order.sdk_payload)),
  };
  dispatch(userActions.setTicketBookingOrderId({ id, payload: order.id }));
  dispatch(userActions.setPaymentInfo({ id, payload: paymentInfo }));
  lastOrder = order;
  return order;
}

const payableOrder = (orderId: string | undefined) =>
  lastOrder &&
  lastOrder.order_id === orderId &&
  Date.parse(lastOrder.sdk_payload.payload.clientAuthTokenExpiry) > serverNow()
    ? lastOrder
    : undefined;

/**
 * Books and shows the payment page. The same tickets are never ordered again while an earlier order for them may be
 * paid, also after a restart.
 */
export async function bookAndPay(purchase: Purchase, isWanted: () => boolean): Promise<Attempt> {
  try {
    const earlierId = storedOrderIdOf(purchase);
    const fate = earlierId && (await fateOf(earlierId));
    if (earlierId && fate === 'underWay') return { shortId: earlierId };

    const earlier = purchase.useOldPayload && fate === 'unpaid' ? payableOrder(earlierId) : undefined;
    const order = earlier ?? (await placeBooking(purchase));
    if (!isWanted()) return 'failed';
    const { outcome } = await payOrder(order, {
      source: 'eventTicket',
      adds: ['gatewayReferenceId'],
      payloadFrom: 'record',
    });
    const shortId = order.order_id;
    return outcome === 'returned' || (await statusOf(shortId)) === 'Booked' ? { shortId } : 'failed';
  } catch (error) {
    logger.warn('Failed to initialize payment:', error);
    return getErrorCode(error) === 'TICKET_SOLD_OUT' ? 'soldOut' : 'failed';
  }
}

/** The rider has seen the ticket, so the same choice again is a new purchase. */
export function finishPurchase(orderId: string) {
  const state = store.getState();
  dispatch(forgetOrder(orderId));
  if (selectPaymentInfo(state)?.paymentOrderId !== orderId) return;
  dispatch(userActions.setPaymentInfo({ id: selectToken(state) ?? '', payload: undefined }));
  lastOrder = undefined;
}
