/*
 * Runs payOrder and followOrder against the mock backend, with the payment page rendered in the
 * app. Each test begins with a signed-in rider and an empty view. A test that goes through the
 * page starts payOrder, acts on the page while the promise is pending, and then looks at the
 * result, since payOrder resolves only once the page has closed. The store and the one running
 * order inside payOrder are shared state, so a page that stays open would get in the way of the
 * next order.
 */
import { screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { appMonitor } from '@/app/log/app-monitor';
import { holdFront, releaseFront } from '@/app/routes/hold-front';
import { getStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { loggingOutUser } from '@/auth/session/log-out';
import { APP_CONFIG } from '@/config/running-edition';
import { mockCharges } from '@/devtools/mock-backend/payments/ledger';
import { createMockOrder, onOrderPaid, settleMockOrder } from '@/devtools/mock-backend/payments/mock-orders';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { paymentProvider } from '../page/payment-provider';
import { setMetricDispatcher, setPaymentLatencyLogsEnabled } from '../sdk/latency-metrics';
import { followOrder } from './follow-order';
import { orderOpened, orderReached, selectOpenOrderId } from './orders-slice';
import { type PayOrderOptions, payOrder } from './pay-order';
import { type CreateOrderResp, decodeCreateOrderResp } from './payment-order';

const STATUS = 'GET /payment/:orderId/status';
const source = 'test';

/**
 * Sends the mock order through the real decoder, so that payOrder gets what it would get in the
 * app. The changes are laid over the decoded value and are not checked by the decoder.
 */
function newOrder(changes: Partial<CreateOrderResp> = {}, ...more: [ReturnType<typeof onOrderPaid>?]) {
  const order = decodeCreateOrderResp(createMockOrder(45.5, ...more));
  if (!order.ok) throw new Error(order.reason);
  return { ...order.value, ...changes };
}

/**
 * The button can be missing or disabled until the page knows that the order is payable. Both make
 * the expectation throw, so it is tried again.
 */
async function pressPay() {
  await eventually(() => expect(screen.getByTestId('payment_page_pay')).toBeEnabled());
  await rider.press('payment_page_pay');
}

/**
 * The page comes up only after an import and the SDK check, so a back press right after payOrder
 * would come too early.
 */
async function leavePage() {
  expect(await rider.sees('payment-page', 5000)).toBe(true);
  VantaFragmentView.onBackPressed('paymentPage');
}

/**
 * Finds an order only in the stages "withBank" and "left". One that was merely opened is "toPay"
 * and gives undefined.
 */
const openOrderId = () => selectOpenOrderId(store.getState(), source);

beforeEach(async () => {
  await signedInRider();
  renderInApp(<View />);
});
// Some tests end with their page still up, and payOrder turns down another order while one is
// running. The page is closed here, and the wait of zero lets the pending steps finish.
afterEach(async () => {
  VantaFragmentView.terminate('paymentPage');
  await pass(0);
  jest.restoreAllMocks();
});

describe('the envelope', () => {
  const accounts = { allowedAccountTypes: ['SAVINGS', 'CURRENT', 'SAVINGS||LITE', 'CURRENT||LITE'] };
  // The decoder knows no pageOnly, so its presence in an envelope shows that the payload was taken
  // from this text. udf1 is filled so that a flow which adds it can be seen to empty it.
  const text = JSON.stringify({ service: 's', payload: { pageOnly: 1, udf1: 'sent' } });
  const passMembers = { lastName: 'test1', features: { paymentWidget: { enable: true } } };
  const ticket = { summary: 'Ticket', adds: ['allowedAccountTypes', 'action', 'udf1', 'udf2'] } as const;
  const ticketMembers = { productSummary: 'Ticket', action: 'paymentPage', udf1: '', udf2: '' };

  // Name, sdk_payload_json, options, and the expected envelope. The last is a function because
  // some envelopes repeat parts of an order that is created only inside the test.
  type Case = [string, string, Omit<PayOrderOptions, 'source'>, (order: CreateOrderResp) => object];
  // An empty text falls back to the decoded sdk_payload, while an unreadable one leaves just what
  // the flow adds. With payloadFrom set to "record", the decoded payload is used although a text
  // is there.
  test.each<Case>([
    [
      'a ticket',
      text,
      ticket,
      () => ({ service: 's', ...accounts, payload: { pageOnly: 1, ...ticketMembers } }),
    ],
    [
      'a ticket without the text',
      '',
      ticket,
      ({ sdk_payload: sent }) => ({ ...sent, ...accounts, payload: { ...sent.payload, ...ticketMembers } }),
    ],
    ['a ticket with an unreadable text', '{"pay', ticket, () => ({ ...accounts, payload: ticketMembers })],
    [
      'a journey',
      text,
      { summary: '[]', adds: ['allowedAccountTypes', 'udf1', 'udf2'] },
      () => ({
        service: 's',
        ...accounts,
        payload: { pageOnly: 1, productSummary: '[]', udf1: '', udf2: '' },
      }),
    ],
    [
      'a pass',
      text,
      { summary: '[]', adds: [passMembers, 'action', 'udf1'], payloadFrom: 'text' },
      () => ({
        service: 's',
        payload: { pageOnly: 1, ...passMembers, productSummary: '[]', action: 'paymentPage', udf1: '' },
      }),
    ],
    [
      'a tourist pass',
      text,
      { adds: ['allowedAccountTypes', 'action', 'udf1'], payloadFrom: 'text' },
      () => ({ service: 's', ...accounts, payload: { pageOnly: 1, action: 'paymentPage', udf1: '' } }),
    ],
    ['a deposit', text, {}, () => JSON.parse(text)],
    [
      'an event',
      text,
      { adds: ['gatewayReferenceId'], payloadFrom: 'record' },
      ({ sdk_payload: sent }) => ({
        ...sent,
        payload: {
          ...sent.payload,
          gatewayReferenceId: APP_CONFIG.value.merchantData.paymentGatewayReferenceId,
        },
      }),
    ],
  ])('of %s holds what that flow adds and nothing else', async (_, sdk_payload_json, options, expected) => {
    // The spy only records; the real process still runs and opens the page.
    const process = jest.spyOn(VantaFragmentView, 'process');
    const order = newOrder({ sdk_payload_json });
    const result = payOrder(order, { source, ...options });
    await leavePage();
    expect(await settled(result)).toEqual({ outcome: 'cancelled', status: 'backpressed' });
    // The first argument of process is the envelope as JSON. toEqual fails on any additional
    // member, but lets pass the undefined ones that JSON has dropped from the decoded payload.
    expect(JSON.parse(process.mock.calls[0]?.[0] ?? '')).toEqual(expected(order));
    // The order was opened but left by a back press, so it is still "toPay" and doesn't count as
    // one that may be paid.
    expect(openOrderId()).toBeUndefined();
  });
});

test('an order is paid once, however often it is asked for, and its token goes nowhere else', async () => {
  const metrics = jest.fn();
  setMetricDispatcher(metrics);
  setPaymentLatencyLogsEnabled(true);
  const deliver = jest.fn();
  const order = newOrder({}, onOrderPaid('test', deliver));
  const result = payOrder(order, { source });
  // The very same promise comes back, so a second press joins the first. A different order is
  // refused at once instead of waiting.
  expect(payOrder(order, { source })).toBe(result);
  expect(await payOrder(newOrder(), { source })).toMatchObject({ outcome: 'unavailable' });
  expect(store.getState().session).toMatchObject({ paymentSdkActive: true, hideLoader: true });

  await pressPay();
  expect(screen.getByText('₹45.50')).toBeTruthy();
  await rider.press('stand-in-paid');
  // Any status other than "backpressed" counts as returned if the page reports no error. The order
  // then moves to "withBank", which is why it is found below.
  expect(await settled(result)).toEqual({ outcome: 'returned', status: 'pending_vbv' });
  expect(store.getState().session).toMatchObject({ paymentSdkActive: false, hideLoader: false });
  expect(openOrderId()).toBe(order.order_id);

  // The first run is over, so this opens the page again. Nobody presses anything: the page learns
  // that the order is settled and closes, and the ledger still holds one charge.
  expect(await settled(payOrder(order, { source }))).toEqual({ outcome: 'returned', status: 'settled' });
  expect(mockCharges()).toHaveLength(1);
  expect(deliver).toHaveBeenCalledTimes(1);

  const traces = JSON.stringify([
    metrics.mock.calls,
    appMonitor.history(),
    getStringItem('PAYMENT_PAGE_PAYLOAD'),
  ]);
  // Shows that something was recorded at all; without this, the next expectation would also hold
  // for empty traces.
  expect(traces).toContain(`source:test#orderId:${order.order_id}`);
  expect(traces).not.toContain(order.sdk_payload.payload.clientAuthToken);
});

test('a declined order can be paid again, and the page closes by itself once the status is settled', async () => {
  const order = newOrder();
  settleMockOrder(order.order_id, 'failed');
  const result = payOrder(order, { source });
  await pressPay();
  // The decline from before the press is still the status during these ten seconds, and it must
  // not close the bank's window.
  await pass(10_000);
  expect(await rider.sees('stand-in')).toBe(true);
  settleMockOrder(order.order_id, 'paid');
  expect(await settled(result)).toEqual({ outcome: 'returned', status: 'settled' });
  expect(await rider.sees('stand-in')).toBe(false);
});

test('a new order is payable without a status; one that may be paid is not', async () => {
  backend.answer(STATUS, refusal(400));
  const order = newOrder();
  const first = payOrder(order, { source });
  await pressPay();
  await rider.press('stand-in-paid');
  await settled(first);

  // The first run left the order "withBank", so it is now a repeat. The same refusal that didn't
  // matter for a new order now keeps the pay button away.
  const second = payOrder(order, { source });
  expect(await rider.sees(/can’t reach the payment service/, 5000)).toBe(true);
  expect(await rider.sees('payment_page_pay')).toBe(false);
  await leavePage();
  await settled(second);
  // Opening an order again keeps its stage, so a back press on the second page doesn't turn
  // "withBank" into "toPay".
  expect(openOrderId()).toBe(order.order_id);
});

test('a page that was opened in a gap of seconds can be paid without another press', async () => {
  // Unlike a refusal, a missing network brings up the message even for a new order.
  backend.answer(STATUS, noNetwork);
  const result = payOrder(newOrder(), { source });
  expect(await rider.sees(/can’t reach the payment service/, 5000)).toBe(true);
  // Without a second argument the mock backend answers for itself again, and the page has to
  // notice that on its own.
  backend.answer(STATUS);
  await pressPay();
  await leavePage();
  await settled(result);
});

test.each([undefined, 'http://pay.example/1', 'javascript:alert(1)//https://x'])(
  'the link %s is never offered',
  async web => {
    const result = payOrder(newOrder({ payment_links: { web } }), { source });
    expect(await rider.sees(/can’t be paid here/, 5000)).toBe(true);
    await leavePage();
    // The page is left by a back press here too, yet the outcome is not "cancelled", because the
    // order could never have been paid on it.
    expect(await settled(result)).toMatchObject({ outcome: 'unavailable' });
  },
);

test('an order whose only link is the one for phones can be paid', async () => {
  void payOrder(newOrder({ payment_links: { mobile: 'https://pay.example/1' } }), { source });
  expect(await rider.sees('payment_page_pay', 5000)).toBe(true);
  await leavePage();
});

test('a blocked window can be tried again', async () => {
  // Only the first call gives no window; the second press reaches the real open.
  jest.spyOn(paymentProvider, 'open').mockReturnValueOnce(undefined);
  void payOrder(newOrder(), { source });
  await pressPay();
  expect(await rider.sees(/Allow pop-ups/)).toBe(true);
  await pressPay();
  expect(await rider.sees('stand-in', 1000)).toBe(true);
});

// The first case fails before the order is opened in the store, the last one while the page is up.
// payOrder never rejects, so each has to end as "unavailable" with the session flags reset.
test.each<[string, () => Promise<unknown>]>([
  [
    'without the text it needs',
    () => payOrder(newOrder({ sdk_payload_json: '' }), { source, payloadFrom: 'text' }),
  ],
  [
    'when the SDK fails',
    () => {
      jest.spyOn(VantaFragmentView, 'isInitialised').mockRejectedValue(new Error('No memory'));
      return payOrder(newOrder(), { source });
    },
  ],
  [
    'when the rider is logged out',
    async () => {
      const result = payOrder(newOrder(), { source });
      await pressPay();
      loggingOutUser(dispatch);
      return result;
    },
  ],
])('%s nothing is left open', async (_, pay) => {
  expect(await pay()).toMatchObject({ outcome: 'unavailable' });
  await pass(0);
  expect(await rider.sees('payment-page')).toBe(false);
  expect(store.getState().session).toMatchObject({ paymentSdkActive: false, hideLoader: false });
  expect(openOrderId()).toBeUndefined();
});

test('an order is followed through failed polls and a refund, and no further', async () => {
  const { order_id: orderId } = newOrder();
  // A set drops the repeats of successive polls and keeps the order of first appearance, so the
  // list below also checks the sequence.
  const seen = new Set<string>();
  backend.answer(STATUS, noNetwork);
  const following = followOrder(orderId, { onStatus: payment => seen.add(payment.paymentFulfillmentStatus) });
  await pass(8000);
  backend.answer(STATUS);
  await pass(4000);
  settleMockOrder(orderId, 'refunded');
  expect(await settled(following)).toMatchObject({ refunds: [{ status: 'SUCCESS' }] });
  expect([...seen]).toEqual(['FulfillmentPending', 'FulfillmentRefundInitiated', 'FulfillmentRefunded']);
  // Clears the calls made so far, so that any poll in the next ten seconds would show that
  // following didn't stop at the refund.
  backend.forgetSent();
  await pass(10_000);
  expect(backend.calls(STATUS)).toEqual([]);
});

test('a payment that ends behind an SOS goes on once the rider has left that', async () => {
  const ended = jest.fn();
  void payOrder(newOrder(), { source }).then(ended);
  await rider.sees('payment-page', 5000);
  // Held only once the page is up. The back press then closes the page, but payOrder waits for the
  // front to be free before it resolves.
  holdFront();
  VantaFragmentView.onBackPressed('paymentPage');
  await pass(2000);
  expect(ended).not.toHaveBeenCalled();
  releaseFront();
  await eventually(() => expect(ended).toHaveBeenCalledTimes(1));
});

test('a page that was left open closes when the same goes to the bank in another tab', async () => {
  const wish = 'a month of buses';
  const result = payOrder(newOrder(), { source, wish });
  await eventually(() => expect(screen.getByTestId('payment_page_pay')).toBeEnabled());
  // selectIsPaidElsewhere wants the other order's stageSince to be strictly later than this one's
  // openedAt, so the clock has to move on.
  await pass(1000);
  // The differing begunBy keeps this from replacing the first order. Both stay in the list with
  // the same wish, and merely opening the second must not close the page.
  dispatch(orderOpened({ orderId: 'of another tab', source, wish, begunBy: 'its screen' }));
  await pass(1000);
  expect(screen.getByTestId('payment_page_pay')).toBeEnabled();
  dispatch(orderReached('of another tab', 'withBank'));
  expect(await settled(result)).toMatchObject({ outcome: 'cancelled' });
});
