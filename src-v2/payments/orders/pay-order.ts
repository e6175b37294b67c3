import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { selectUserId } from '@/app/rider/user-selectors';
import { whenFrontIsFree } from '@/app/routes/hold-front';
import { sessionActions } from '@/app/session/session-slice';
import { setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { selectAppReadableName } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { amountText } from '@/i18n/formats/money';
import { serveSdkAction, VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { checkAndInitiatePayment, LOG_CATEGORY, messageOf } from '../sdk/initiate-payment-sdk';
import { logMetric } from '../sdk/latency-metrics';
import { nextResult } from '../sdk/sdk-event';
import { ordersOnScreen } from './follow-left';
import { orderTexts } from './order-texts';
import { type NewOrder, orderOpened, orderReached, selectMayBePaid } from './orders-slice';
import { type CreateOrderResp, loggableText } from './payment-order';
import { createProcessEnvelope, type EnvelopeOptions } from './process-envelope';
import { asPurchase } from './purchase';

export interface PayOrderOptions extends EnvelopeOptions, Omit<NewOrder, 'orderId'> {
  /** What the rider was told that it costs. A change since is told with the page. */
  amount?: number;
  /** Called once the page is up, for a flow that has a sheet to dismiss or a time to take. */
  onOpened?: () => void;
}

export interface PageResult {
  /**
   * "returned": the rider may have paid, so ask the backend. After the other two
   * nothing was charged by this page.
   */
  outcome: 'returned' | 'cancelled' | 'unavailable';
  /**
   * The page's status text: "pending_vbv" while the bank's answer is open. For
   * a failed hand-over, the reason.
   */
  status: string;
}

const unavailable = (status: string): PageResult => ({ outcome: 'unavailable', status });

function setPageActive(isActive: boolean) {
  dispatch(sessionActions.setPaymentSdkActive(isActive));
  dispatch(sessionActions.setHideLoader(isActive));
}

async function showPage(
  order: CreateOrderResp,
  options: PayOrderOptions,
  isRepeat: boolean,
): Promise<PageResult> {
  const { order_id: orderId } = order;
  const { source, wish, trip, domainType, begunBy, onOpened } = options;
  const { payload } = order.sdk_payload;
  const amount = Number(payload.amount) || options.amount;
  const envelope = createProcessEnvelope(order, options, source);
  if (!envelope) throw new Error('No SDK payload found in payment order');

  const { openPaymentPage } = await import('../page/open-payment-page');
  serveSdkAction('paymentPage', request => openPaymentPage(request, order, isRepeat));
  const state = store.getState();
  await checkAndInitiatePayment(selectAppReadableName(state), selectUserId(state) ?? '');

  logger.logDebug(`Payment process payload of order ${orderId}: ${loggableText(envelope)}`, LOG_CATEGORY);
  logMetric('vanta_sdk_process_req', `source:${source}#orderId:${orderId}`);
  dispatch(orderOpened({ orderId, source, wish, trip, amount, domainType, begunBy }));
  setStringItem('PAYMENT_PAGE_PAYLOAD', loggableText(envelope));
  const page = nextResult({ key: 'paymentPage', action: 'paymentPage' });
  try {
    VantaFragmentView.process(JSON.stringify(envelope), 'paymentPage');
  } catch (error) {
    page.cancel();
    throw error;
  }
  logEvent('VANTASDK_PROCESS', { orderId });
  logEvent('VANTASDK_LOG', { ppEvent: 'process_called' });
  onOpened?.();
  if (options.amount !== undefined && amount !== options.amount)
    showToast(orderTexts.PriceHasChanged, {
      args: [amountText(amount ?? 0, payload.currency)],
      tone: 'info',
      durationMs: 6000,
    });

  const result = await page.result;
  const status = String(result?.payload?.status);
  if (result?.error) return unavailable(status);
  return { outcome: status === 'backpressed' ? 'cancelled' : 'returned', status };
}

async function pay(order: CreateOrderResp, options: PayOrderOptions): Promise<PageResult> {
  const isRepeat = selectMayBePaid(store.getState(), order.order_id);
  setPageActive(true);
  ordersOnScreen.add(order.order_id);
  const result = await showPage(order, options, isRepeat).catch(error => {
    logger.logError(`The payment page did not open: ${messageOf(error)}`, LOG_CATEGORY);
    return unavailable(messageOf(error));
  });
  setPageActive(false);
  ordersOnScreen.delete(order.order_id);
  if (result.outcome === 'returned') dispatch(orderReached(order.order_id, 'withBank'));
  // The buyer's next step may show a screen, which would cover an SOS.
  await whenFrontIsFree();
  return result;
}

let running: { orderId: string; result: Promise<PageResult> } | undefined;

/**
 * Shows the payment page for an order and resolves when it has closed; it never rejects. It doesn't know
 * whether the order is paid: ask `followOrder` or the flow's own endpoint, then dispatch `forgetOrder`. A
 * second call for the order on the page joins the first.
 */
export function payOrder(order: CreateOrderResp, options: PayOrderOptions): Promise<PageResult> {
  if (running && running.orderId !== order.order_id)
    return Promise.resolve(unavailable('Another order is open'));
  running ??= {
    orderId: order.order_id,
    result: asPurchase(() => pay(order, options)).finally(() => {
      running = undefined;
    }),
  };
  return running.result;
}
