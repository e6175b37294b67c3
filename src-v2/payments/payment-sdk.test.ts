/*
 * Checks the way of a payment from the backend's order to the native SDK: decoding, what may be
 * logged, the envelopes, the start of the SDK and the latency metrics. The SDK is replaced by
 * mocks on the shared `nativeHost`, and the log's history is read to see what was reported. Host,
 * stored user and metrics switch outlive a test, so each has to be put back.
 */
import { appMonitor } from '@/app/log/app-monitor';
import { deleteItem, setStringItem } from '@/app/storage/storage';
import { nativeHost } from '@/platform/host/native-host';
import { checkAndInitiatePayment, initializeVantaSDK } from './initiate-payment-sdk';
import { logMetric, setMetricDispatcher, setPaymentLatencyLogsEnabled } from './latency-metrics';
import { decodeCreateOrderResp, loggableText } from './payment-order';
import { createProcessEnvelope } from './process-envelope';
import { createSdkPayload } from './sdk-envelope';

/**
 * `createMandate` has a value that the decoder drops, and `pageOnly` is a member that it doesn't
 * know. Both are there to show what decoding loses and what the text keeps.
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

test('an order keeps for the page what the app itself does not know', () => {
  const decoded = decodeCreateOrderResp({ ...order, payment_links: null });
  if (!decoded.ok) throw new Error(decoded.reason);
  expect(decoded.value.payment_links).toBeUndefined();
  expect(decoded.value.sdk_payload.payload.createMandate).toBeUndefined();
  expect(decoded.value.sdk_payload_json).toContain('pageOnly');
  // The token has to be hidden both in the payload alone and in the whole order, while harmless
  // members such as the amount stay readable.
  expect(loggableText(decoded.value.sdk_payload)).not.toContain('tkn_secret');
  expect(loggableText(decoded.value.sdk_payload)).toContain('120.50');
  expect(loggableText(decoded.value)).not.toContain('tkn_secret');
});

test('the payment page gets what the backend sent, with the edition’s wishes in it', () => {
  const decoded = decodeCreateOrderResp(order);
  if (!decoded.ok) throw new Error(decoded.reason);
  const envelope = createProcessEnvelope(decoded.value, 'Day pass');
  expect(envelope.allowedAccountTypes).toContain('SAVINGS||LITE');
  expect(envelope.payload).toMatchObject({
    ...payload,
    action: 'paymentPage',
    productSummary: 'Day pass',
    udf1: '',
    udf2: '',
  });
  const unreadable = createProcessEnvelope({ ...decoded.value, sdk_payload_json: '{"pay' }, 'Day pass');
  expect(unreadable.payload).toMatchObject({ action: 'paymentPage' });
});

// Each case overwrites one member of a good order with undefined. The reasons are compared word
// for word, so rewording one in the decoder breaks its case.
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
  // An empty token that was passed in stays an empty text; only a missing one becomes the empty
  // object.
  expect(createSdkPayload({ appToken: '' }).payload.appToken).toBe('');
  expect(first.lifecycleId).toHaveLength(80);
});

/**
 * Only `isInitialised` answers something; the other members just record their calls.
 */
const sdkOf = (isInitialised: boolean) => ({
  isInitialised: jest.fn(async () => isInitialised),
  createVantaServices: jest.fn(),
  initiate: jest.fn(),
  process: jest.fn(),
  terminate: jest.fn(),
  isNull: jest.fn(),
  onBackPressed: jest.fn(),
});
// Runs even when a test fails, so that no mock SDK is left for the next one.
afterEach(() => {
  nativeHost.VantaFragmentView = undefined;
});

test('the payment page is started once, and a host without it is left alone', async () => {
  // No SDK is set yet, so these two calls pass simply by not throwing.
  initializeVantaSDK();
  await checkAndInitiatePayment('Velka', 'c-1');

  nativeHost.VantaFragmentView = sdkOf(true);
  await checkAndInitiatePayment('Velka', 'c-1');
  expect(nativeHost.VantaFragmentView.initiate).not.toHaveBeenCalled();

  nativeHost.VantaFragmentView = sdkOf(false);
  await checkAndInitiatePayment('Velka', 'c-1');
  // The default keeps the destructuring from throwing if `initiate` was never called; the check of
  // the key fails instead, with a clearer message.
  const [[envelope, key] = []] = (nativeHost.VantaFragmentView.initiate as jest.Mock).mock.calls;
  expect(key).toBe('paymentPage');
  expect(JSON.parse(envelope)).toMatchObject({ payload: { action: 'initiate', customerId: 'c-1' } });

  // An error thrown by the SDK must end up in the log and not reach the caller, or the awaited
  // call would fail the test.
  const broken = sdkOf(false);
  broken.initiate.mockImplementation(() => {
    throw new Error('No memory');
  });
  nativeHost.VantaFragmentView = broken;
  await checkAndInitiatePayment('Velka');
  expect(appMonitor.history().at(-1)).toMatchObject({
    text: 'VR_PAYMENT_SDK_INIT_FAIL',
    payload: { error: 'No memory' },
  });
});

test('metrics are sent while they are on, with the rider when there is one', () => {
  const send = jest.fn();
  setMetricDispatcher(send);
  // Sent while metrics are off, so it is dropped, not kept for later: the dispatcher gets exactly
  // the two calls listed at the end.
  logMetric('a', 'off');
  setPaymentLatencyLogsEnabled(true);
  logMetric('b', 'nobody');
  // The rider is looked up when a metric is logged, so "c" carries the id and the earlier "b" does
  // not.
  setStringItem('USER_ID', 'u-1');
  logMetric('c', 'somebody');
  deleteItem('USER_ID');
  setPaymentLatencyLogsEnabled(false);
  expect(send.mock.calls).toEqual([
    ['b', expect.stringMatching(/^nobody#ts:\d+$/)],
    ['c', expect.stringMatching(/^personId:u-1#somebody#ts:\d+$/)],
  ]);
});
