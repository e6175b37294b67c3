import { fieldsOf } from '@/api/codec/decoder';
import { wait } from '@/app/async/wait';
import { answerOf } from '@/app/http/answer-of';
import { selectToken } from '@/app/rider/auth-slice';
import { dispatch, store } from '@/app/store/store';
import { type OrderPayment, orderStatusApi } from './order-status';

const POLL_EVERY_MS = 2000;

type Fulfilment = OrderPayment['paymentFulfillmentStatus'];
const UNDER_WAY: readonly Fulfilment[] = [
  'FulfillmentPending',
  'FulfillmentRefundPending',
  'FulfillmentRefundInitiated',
];

export const isSettled = (payment: OrderPayment) => !UNDER_WAY.includes(payment.paymentFulfillmentStatus);

/** Whether money was taken for the order, even if it is on its way back. */
export const wasCharged = ({ paymentFulfillmentStatus: status }: OrderPayment) =>
  status !== 'FulfillmentPending' && status !== 'FulfillmentFailed';

/** The order's payment as the backend knows it now. Mandates and notifications give nothing. */
export async function fetchOrderPayment(orderId: string): Promise<OrderPayment | undefined> {
  const { paymentOrderIdStatusGet } = orderStatusApi.endpoints;
  const status = await answerOf(
    dispatch(paymentOrderIdStatusGet.initiate({ orderId }, { forceRefetch: true })),
  );
  return status.tag === 'PaymentStatus' ? status : undefined;
}

/** Whether the rider never got as far as the bank with the order. */
export const isUntouched = ({ status, paymentFulfillmentStatus }: OrderPayment) =>
  status === 'NEW' && paymentFulfillmentStatus === 'FulfillmentPending';

/**
 * Ignores the error of a backend that has no status for an order that nobody has tried to pay. Throws any
 * other error.
 */
export function unlessUnknownOrder(error: unknown) {
  const { status } = fieldsOf(error);
  if (status !== 400 && status !== 404) throw error;
  return undefined;
}

/** The payment of an order that mustn't be paid again: the bank has it, or has taken the money. */
export async function fetchStandingPayment(orderId: string): Promise<OrderPayment | undefined> {
  const payment = await fetchOrderPayment(orderId).catch(unlessUnknownOrder);
  if (!payment || isUntouched(payment)) return undefined;
  return ['FulfillmentPending', 'FulfillmentSucceeded'].includes(payment.paymentFulfillmentStatus)
    ? payment
    : undefined;
}

interface FollowOptions {
  signal?: AbortSignal;
  onStatus?: (payment: OrderPayment) => void;
  /** A poll failed. The next one follows all the same. */
  onError?: (error: unknown) => void;
  until?: (payment: OrderPayment) => boolean;
  pollEveryMs?: number;
}

/** Polls an order until its fulfilment is settled. Gives nothing when it is aborted or the rider logs out. */
export async function followOrder(orderId: string, options: FollowOptions = {}) {
  const { signal, onStatus, onError, until = isSettled, pollEveryMs = POLL_EVERY_MS } = options;
  const token = selectToken(store.getState());
  const isWanted = () => !signal?.aborted && token === selectToken(store.getState());

  while (isWanted()) {
    const payment = await fetchOrderPayment(orderId).catch(error => {
      if (isWanted()) onError?.(error);
    });
    if (payment && isWanted()) {
      onStatus?.(payment);
      if (until(payment)) return payment;
    }
    await wait(pollEveryMs);
  }
  return undefined;
}
