/*
 * Starts the payment page's instance of the SDK, early for speed and again right before an order
 * if it isn't running. Both ways create the services first and then call `initiate` with an
 * envelope from `createSdkPayload`, under the same instance key. Each step is logged and timed. A
 * start that throws is logged and not passed on.
 */
import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { selectUserId } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { selectAppReadableName } from '@/config/selectors';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { buildSetting } from '@/platform/settings/build-settings';
import { logMetric } from './latency-metrics';
import { createSdkPayload } from './sdk-envelope';

/**
 * The key of the instance. Creating, starting and asking about it must all use the same one.
 */
const PAYMENT_PAGE = 'paymentPage';
export const LOG_CATEGORY = 'PaymentSDKFlow';
export const PAYMENT_SERVICE = 'in.trelvix.vantapay';
export const CONSUMER_SERVICE = 'in.rombu.consumer';

/**
 * JavaScript can throw anything: an `Error` gives its message, and a thrown "x" gives "x".
 */
export const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** Starts the payment page's instance, so that the first payment opens fast. */
export function initializeVantaSDK() {
  try {
    // `||` and not `??`, so an empty setting counts as production too.
    const environment = buildSetting('KALVAT_ENV') || 'production';
    const state = store.getState();
    VantaFragmentView.createVantaServices(PAYMENT_PAGE);
    // The state may hold no rider yet when this runs; the customer id is then an empty string, and
    // the start goes on.
    const envelope = createSdkPayload({
      environment,
      purpose: 'initiate',
      readableAppName: selectAppReadableName(state),
      service: environment === 'sandbox' ? CONSUMER_SERVICE : PAYMENT_SERVICE,
      customerId: selectUserId(state) ?? '',
    });
    const payload = JSON.stringify(envelope);
    logger.logDebug(`Payment initiate payload: ${payload}`, LOG_CATEGORY);
    logMetric('vanta_sdk_initiate_req', `source:mainNavigation#sdkPayload:${payload}`);
    // Times the call alone. `initiate` isn't awaited, so a short time here doesn't mean that the
    // page is ready; `isInitialised` tells that.
    const start = Date.now();
    VantaFragmentView.initiate(payload, PAYMENT_PAGE);
    logger.logInfo(`[${Date.now()}] Vanta SDK initiated in ${Date.now() - start}ms`, LOG_CATEGORY);
    logEvent('VANTASDK_INITIATE', { payload });
    logEvent('VANTASDK_LOG', { ppEvent: 'initiate_called', payload }, ['CleverTap', 'VelkaRombu']);
  } catch (error) {
    // Goes no further than the log, so the app can start without the SDK.
    // `checkAndInitiatePayment` tries again before an order.
    logger.error('[VantaEvent] Error initializing Vanta SDK:', error);
  }
}

/** Makes sure that the payment page can take an order. Awaited right before one is handed to it. */
export async function checkAndInitiatePayment(readableAppName: string, customerId?: string) {
  const start = Date.now();
  logger.logInfo(`[${start}] VantaSdkReact.isInitialised started`, LOG_CATEGORY);
  logMetric('vanta_sdk_is_initialised_req', `personId:${customerId}`);
  // Outside the `try` below, so a rejection here reaches the caller, unlike a start that throws.
  const isInitialised = await VantaFragmentView.isInitialised(PAYMENT_PAGE);
  const latency = Date.now() - start;
  logger.logInfo(
    `[${Date.now()}] VantaSdkReact.isInitialised completed, result: ${isInitialised}, TimeTaken: ${latency}ms`,
    LOG_CATEGORY,
  );
  logMetric('vanta_sdk_is_initialised_resp', `isInitialised:${isInitialised}#latency:${latency}ms`);
  logEvent('VR_USER_PAYMENT_IS_INITIALISED', { isInitialised });
  // The usual way out when the early start worked. A second `initiate` would start an instance
  // that is already running.
  if (isInitialised) return;

  logEvent('VR_USER_NOT_INITIALISED', { isInitialised });
  logger.logDebug(`Payment re-initiate isInitialised: ${isInitialised}`, LOG_CATEGORY);
  logEvent('VR_USER_PAYMENT_RE_INITIALISED', { isInitialised });
  const envelope = createSdkPayload({
    purpose: 'initiate',
    readableAppName,
    service: PAYMENT_SERVICE,
    customerId: customerId ?? '',
  });
  // The promise resolves whether or not this start works, so its end doesn't prove that the page
  // is ready. A failure shows only in the `VR_PAYMENT_SDK_INIT_FAIL` event.
  try {
    VantaFragmentView.createVantaServices(PAYMENT_PAGE);
    const calledAt = Date.now();
    logger.logInfo(`[${calledAt}] VantaSdkReact.initiate started`, LOG_CATEGORY);
    const payload = JSON.stringify(envelope);
    logMetric('vanta_sdk_initiate_req', `sdkPayload:${payload}`);
    VantaFragmentView.initiate(payload, PAYMENT_PAGE);
    logger.logInfo(
      `[${Date.now()}] VantaSdkReact.initiate called, TimeTaken: ${Date.now() - calledAt}ms`,
      LOG_CATEGORY,
    );
  } catch (error) {
    logEvent('VR_PAYMENT_SDK_INIT_FAIL', { error: messageOf(error) });
  }
}
