/*
 * Checks the way of a payment from the order to the SDK's answer: decoding an order, building the
 * envelope, starting an instance, sending it requests, waiting for results and sending metrics.
 * The SDK's instances, the storage and the metric switches are shared by all tests here, so each
 * test must leave them as it found them.
 */
import { appMonitor } from '@/app/log/app-monitor';
import { deleteItem, setStringItem } from '@/app/storage/storage';
import { hostEvents } from '@/platform/host/host-events';
import { serveSdkAction, VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { decodeCreateOrderResp, loggableText } from '../orders/payment-order';
import { checkAndInitiatePayment, initializeVantaSDK } from './initiate-payment-sdk';
import { logMetric, setMetricDispatcher, setPaymentLatencyLogsEnabled } from './latency-metrics';
import { createSdkPayload } from './sdk-envelope';
import { nextResult } from './sdk-event';

/**
 * `createMandate` has a value that the app doesn't know, and `pageOnly` is a field that it doesn't
 * know. The first test follows both.
 */
const payload = {
  amount: '120.50',
  clientAuthToken: 'tkn_secret',
  clientAuthTokenExpiry: '2026-01-01T00:00:00Z',
  currency: 'INR',
  createMandate: 'PERHAPS',
  pageOnly: true,
};
const order = {
  id: '1',
  order_id: 'o-1',
  sdk_payload: { payload },
  sdk_payload_json: { payload },
  status: 'NEW',
};

// The same payload comes twice. The decoded one loses the unknown value, while `sdk_payload_json`
// stays a text in which the unknown field survives for the page.
test('an order keeps for the page what the app itself does not know', () => {
  const decoded = decodeCreateOrderResp({ ...order, payment_links: null });
  if (!decoded.ok) throw new Error(decoded.reason);
  expect(decoded.value.payment_links).toBeUndefined();
  expect(decoded.value.sdk_payload.payload.createMandate).toBeUndefined();
  expect(decoded.value.sdk_payload_json).toContain('pageOnly');
  // The token must be hidden both in the payload alone and in the whole order, yet the amount must
  // stay readable in the log.
  expect(loggableText(decoded.value.sdk_payload)).not.toContain('tkn_secret');
  expect(loggableText(decoded.value.sdk_payload)).toContain('120.50');
  expect(loggableText(decoded.value)).not.toContain('tkn_secret');
});

// Each row takes one required field away. A payload that lacks only the token's expiry is refused
// as a whole, under the payload's own name.
test.each([
  [{ id: undefined }, 'id not found'],
  [{ sdk_payload: undefined }, 'sdk_payload is not found'],
  [
    { sdk_payload: { payload: { ...payload, clientAuthTokenExpiry: undefined } } },
    'sdk_payload is coming as undefined',
  ],
  [{ sdk_payload_json: undefined }, 'sdk_payload_json not found'],
  [{ status: undefined }, 'status is coming as undefined'],
])('an order with %j is refused: %s', (more, reason) => {
  expect(decodeCreateOrderResp({ ...order, ...more })).toEqual({ ok: false, reason });
});

test('an envelope says "no token" with an empty object', () => {
  const first = createSdkPayload({ customerId: 'c' });
  expect(first.payload).toMatchObject({
    appToken: {},
    viewParam: '',
    view_param: '',
    environment: 'production',
  });
  // Only a missing token becomes `{}`; an empty text is passed on as it is.
  expect(createSdkPayload({ appToken: '' }).payload.appToken).toBe('');
  // "sdk:" and "/os:" are 4 characters each and the two ids 36 each: 4 + 36 + 4 + 36 = 80.
  expect(first.lifecycleId).toHaveLength(80);
});

// Instances outlive a test, so one left running would make the next start look needless.
afterEach(() => {
  jest.restoreAllMocks();
  VantaFragmentView.terminate('paymentPage');
  VantaFragmentView.terminate('inapp');
});

test('the payment page is started once, and a start that fails is reported', async () => {
  const initiate = jest.spyOn(VantaFragmentView, 'initiate');
  initializeVantaSDK();
  // Finds the instance running and starts nothing, so the count stays at 1.
  await checkAndInitiatePayment('Velka', 'c-1');
  expect(initiate).toHaveBeenCalledTimes(1);

  VantaFragmentView.terminate('paymentPage');
  await checkAndInitiatePayment('Velka', 'c-1');
  // The spy still holds the first start, so the restart after `terminate` is call number 1,
  // counted from 0.
  const [envelope = '', key] = initiate.mock.calls[1] ?? [];
  expect(key).toBe('paymentPage');
  expect(JSON.parse(envelope)).toMatchObject({ payload: { action: 'initiate', customerId: 'c-1' } });

  VantaFragmentView.terminate('paymentPage');
  initiate.mockImplementation(() => {
    throw new Error('No memory');
  });
  // Must resolve even though `initiate` throws. The failure is then the newest entry of the
  // monitor's history.
  await checkAndInitiatePayment('Velka');
  expect(appMonitor.history().at(-1)).toMatchObject({
    text: 'VR_PAYMENT_SDK_INIT_FAIL',
    payload: { error: 'No memory' },
  });
});

test('a request waits for its instance, and its result reaches only who waits for that instance', async () => {
  const action = 'onboarding';
  // Both wait for the same action and differ only in the instance, so only the key can tell them
  // apart.
  const [own, other] = [nextResult({ key: 'inapp', action }), nextResult({ key: 'paymentPage', action })];
  const serve = jest.fn(() => undefined);
  serveSdkAction(action, serve);
  VantaFragmentView.createVantaServices('inapp');
  // Sent before the instance is started, so it is held back; `initiate` then serves it exactly
  // once.
  VantaFragmentView.process(JSON.stringify({ payload: { action } }), 'inapp');
  expect(serve).not.toHaveBeenCalled();
  VantaFragmentView.initiate('{}', 'inapp');
  expect(serve).toHaveBeenCalledTimes(1);

  // `serve` gave no result, so the wait is still open and ending the instance answers it with an
  // error. `other` is cancelled only after that: had the event reached it, its result would be
  // that error and not `undefined`.
  VantaFragmentView.terminate('inapp');
  other.cancel();
  expect(await own.result).toMatchObject({ error: true, errorCode: 'TERMINATED' });
  expect(await other.result).toBeUndefined();
});

// The event has no `key`, which `nextResult` takes as a match for any instance.
test('a result that names no instance counts for whoever waits for it', async () => {
  const { result } = nextResult({ key: 'paymentPage', action: 'quickPay' });
  const data = { event: 'process_result', payload: { action: 'quickPay', status: 'charged' } };
  hostEvents.emit('VantaEvent', JSON.stringify({ data }));
  expect(await result).toMatchObject({ payload: { status: 'charged' } });
});

test.each(['upiGetSessionToken', 'paymentManagement'])(
  'without a stand-in, %s fails at once',
  async action => {
    // Started first, because a request to an instance that isn't running would be held and not
    // answered.
    initializeVantaSDK();
    const { result } = nextResult({ key: 'paymentPage', action });
    VantaFragmentView.process(JSON.stringify({ payload: { action } }), 'paymentPage');
    expect(await result).toMatchObject({ error: true, errorCode: 'NOT_AVAILABLE' });
  },
);

test('metrics are sent while they are on, with the rider when there is one', () => {
  const send = jest.fn();
  setMetricDispatcher(send);
  // Dropped, since the metrics are off until the next line, although the dispatcher is already
  // set.
  logMetric('a', 'off');
  setPaymentLatencyLogsEnabled(true);
  logMetric('b', 'nobody');
  setStringItem('USER_ID', 'u-1');
  logMetric('c', 'somebody');
  // Put back before the check, so that a failed check can't leave the rider or the switch on for
  // later tests.
  deleteItem('USER_ID');
  setPaymentLatencyLogsEnabled(false);
  expect(send.mock.calls).toEqual([
    ['b', expect.stringMatching(/^nobody#ts:\d+$/)],
    ['c', expect.stringMatching(/^personId:u-1#somebody#ts:\d+$/)],
  ]);
});
