import { wait } from '@/app/async/wait';
import { answerOf } from '@/app/http/answer-of';
import { isNotFound } from '@/app/http/api-error';
import { watchRider } from '@/app/rider/watch-rider';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { type OrderPayment, orderStatusApi } from './order-status';
import { paymentHeard, selectIsToPay } from './orders-slice';

const POLL_EVERY_MS = 2000;
/** By then the bank has told of a payment that was made before its page closed. */
const UNPAID_AFTER_MS = 15_000;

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
  // A look that began before the payment doesn't answer one that begins after it.
  const status = await answerOf(
    dispatch(paymentOrderIdStatusGet.initiate({ orderId, lookedAt: Date.now() }, { forceRefetch: true })),
  );
  return status.tag === 'PaymentStatus' ? status : undefined;
}

/**
 * How an order stands. "unpaid": nobody has paid it, and it can be paid. "underWay": the bank has it. "void":
 * its money goes back, or should. "notKnown": nobody can tell now, so it mustn't be paid again.
 */
export type Standing =
  | { is: 'unpaid'; wasDeclined: boolean }
  | { is: 'underWay' | 'bought' | 'void'; payment: OrderPayment }
  | { is: 'notKnown'; error: unknown };

const UNTOUCHED: Standing = { is: 'unpaid', wasDeclined: false };

export function standingIn(payment: OrderPayment, orderId: string): Exclude<Standing, { is: 'notKnown' }> {
  switch (payment.paymentFulfillmentStatus) {
    case 'FulfillmentPending': {
      // The device knows whether the rider went to the bank. The status tells
      // of those who turned round there.
      const isAtBank = payment.status !== 'NEW' && !selectIsToPay(store.getState(), orderId);
      return isAtBank ? { is: 'underWay', payment } : { is: 'unpaid', wasDeclined: false };
    }
    case 'FulfillmentFailed':
      return { is: 'unpaid', wasDeclined: true };
    case 'FulfillmentSucceeded':
      return { is: 'bought', payment };
    default:
      return { is: 'void', payment };
  }
}

/**
 * Notes with the order whether it is unpaid, and tells so. `waitedMs` have passed since its payment page closed:
 * while that is open nobody asks, since the rider may be paying there.
 */
export function noteStanding(orderId: string, standing: Standing, waitedMs: number) {
  const isUnpaid = standing.is === 'unpaid' && (standing.wasDeclined || waitedMs > UNPAID_AFTER_MS);
  dispatch(paymentHeard({ orderId, isUnpaid }));
  return isUnpaid;
}

async function askStanding(orderId: string): Promise<Standing> {
  try {
    const payment = await fetchOrderPayment(orderId);
    return payment ? standingIn(payment, orderId) : UNTOUCHED;
  } catch (error) {
    return isNotFound(error) ? UNTOUCHED : { is: 'notKnown', error };
  }
}

/** Asks the backend how an order stands. It may have no status for one that nobody has tried to pay. */
export async function standingOf(orderId: string): Promise<Standing> {
  const standing = await askStanding(orderId);
  const order = store.getState().orders.list.find(each => each.orderId === orderId);
  if (order && standing.is !== 'notKnown') {
    const waitedMs = order.isUnpaid ? Number.POSITIVE_INFINITY : serverNow() - order.stageSince;
    noteStanding(orderId, standing, waitedMs);
  }
  return standing;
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
  const isSameRider = watchRider();
  const isWanted = () => !signal?.aborted && isSameRider();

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
