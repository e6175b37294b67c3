/*
 * Runs the pass purchase hook inside the app against a mock backend, with the payment step mocked,
 * and checks when a press makes a new order and what the rider is told. Each test starts the
 * 'buy-pass' story, renders the hook, calls buy for a product from the mock shop, and lets time
 * pass before it looks at backend calls, navigation or toasts. Where an earlier order matters, the
 * test puts it in the store itself, since the mocked payment records nothing on its own and later
 * presses find that order there.
 */
import { act } from '@testing-library/react-native';
import * as navigation from '@/app/routes/navigate';
import { deleteItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { loggingOutUser } from '@/auth/session/log-out';
import { productOf } from '@/devtools/mock-backend/passes/passes-on-sale';
import { settleMockOrder } from '@/devtools/mock-backend/payments/mock-orders';
import { orderOpened, orderReached } from '@/payments/orders/orders-slice';
import { payOrder } from '@/payments/orders/pay-order';
import { selectIsBuying } from '@/payments/orders/purchase';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { riderId, startStory } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { lastMidnightInIndia } from '../../passes/pass-dates';
import { useBuyPass } from './buy-pass';

// Automocked, so no payment page opens: payOrder gives undefined until a test sets an
// implementation.
jest.mock('@/payments/orders/pay-order');

const HOUR_MS = 3_600_000;

test('a pass that is with the bank is not ordered again after midnight, when it would start on another day', async () => {
  const isBuying = () => selectIsBuying(store.getState());
  // Notes at each opening of the result screen whether the purchase still counts as running. The
  // last expectation needs both entries to be true, and the state to be false afterwards.
  const wasBuying: boolean[] = [];
  const shown = jest.spyOn(navigation, 'navigate').mockImplementation((...[screen]) => {
    if (screen === 'paymentStatus') wasBuying.push(isBuying());
  });
  // Does what a payment left with the bank leaves behind: an open order in the store with the wish
  // it was given, and a pending order at the backend. The outcome 'returned' makes the purchase go
  // on to its result screen.
  jest.mocked(payOrder).mockImplementation(async ({ order_id: orderId }, options) => {
    dispatch(orderOpened({ ...options, orderId }));
    dispatch(orderReached(orderId, 'withBank'));
    settleMockOrder(orderId, 'pending');
    return { outcome: 'returned', status: 'pending_vbv' };
  });
  await startStory('buy-pass');
  const { result } = renderHookInApp(useBuyPass);
  const buyFromToday = async () => {
    // The promise is dropped on purpose, so act ends at once and the purchase goes on during the
    // three seconds that follow.
    act(() => void result.current.buy(productOf('GOLD'), lastMidnightInIndia()));
    await pass(3000);
  };
  await buyFromToday();
  // Moves the clock past midnight, so the second press asks for the next day as its start. Its
  // days still overlap those of the first order, so no second selection may reach the backend.
  jest.setSystemTime(Date.now() + 5 * HOUR_MS);
  await buyFromToday();
  expect(backend.bodies('POST /multimodal/pass/v2/:id/select')).toMatchObject([{ startDate: '2026-12-26' }]);
  const [first, second] = shown.mock.calls.filter(([screen]) => screen === 'paymentStatus');
  expect(first?.[1]).toMatchObject({ orderId: expect.any(String) });
  // Both presses must end on the result of one and the same order.
  expect(second?.[1]).toMatchObject({ orderId: Reflect.get(Object(first?.[1]), 'orderId') });
  // The purchase lasts until its result is on screen.
  expect([wasBuying, isBuying()]).toEqual([[true, true], false]);
});

test('a pass for another day is bought beside today’s whose payment the bank still has', async () => {
  const shown = jest.spyOn(navigation, 'navigate').mockReset();
  jest.mocked(payOrder).mockImplementation(async ({ order_id: orderId }, options) => {
    dispatch(orderOpened({ ...options, orderId }));
    dispatch(orderReached(orderId, 'withBank'));
    settleMockOrder(orderId, 'pending');
    return { outcome: 'returned', status: 'pending_vbv' };
  });
  await startStory('buy-pass');
  const { result } = renderHookInApp(useBuyPass);
  // Today, the day after tomorrow, and today again. The second press overlaps no earlier order and
  // makes its own, while the third finds the first order, so three presses give two selections.
  for (const day of [0, 2, 0]) {
    act(() => void result.current.buy(productOf('TOURIST'), lastMidnightInIndia() + day * 24 * HOUR_MS));
    await pass(3000);
  }
  expect(backend.bodies('POST /multimodal/pass/v2/:id/select')).toMatchObject([
    { startDate: '2026-12-26' },
    { startDate: '2026-12-28' },
  ]);
  const orders = shown.mock.calls
    .filter(([screen]) => screen === 'paymentStatus')
    .map(([, params]) => Reflect.get(Object(params), 'orderId'));
  // Three result screens for two different orders, the third showing the first order again.
  expect([orders.length, new Set(orders).size, orders[2]]).toEqual([3, 2, orders[0]]);
});

test('a pass isn’t ordered anew while its bank’s page may have been paid, as after a restart, until its rider has read that no money came', async () => {
  const shown = jest.spyOn(navigation, 'navigate').mockReset();
  // The page was closed, yet the order stays at 'withBank', so the money may still have moved.
  // Nothing is settled at the mock backend here, unlike in the tests above.
  jest.mocked(payOrder).mockImplementation(async ({ order_id: orderId }, options) => {
    dispatch(orderOpened({ ...options, orderId }));
    dispatch(orderReached(orderId, 'withBank'));
    return { outcome: 'cancelled', status: 'closed' };
  });
  await startStory('buy-pass');
  const { result } = renderHookInApp(useBuyPass);
  // Returns the number of selections made so far, not those of this press: a count that stays the
  // same means that nothing new was ordered.
  const buy = async () => {
    act(() => void result.current.buy(productOf('GOLD'), lastMidnightInIndia()));
    await pass(3000);
    return backend.calls('POST /multimodal/pass/v2/:id/select').length;
  };
  expect([await buy(), await buy()]).toEqual([1, 1]);
  const { orderId } = Object(shown.mock.calls.find(([screen]) => screen === 'paymentStatus')?.[1]);
  // Once the order is at 'left', it no longer stands in the way, and the third press makes the
  // second selection.
  dispatch(orderReached(orderId, 'left'));
  expect(await buy()).toBe(2);
});

test('who has paid for a pass, and presses again once the line is gone, doesn’t read that nothing was charged', async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await startStory('buy-pass');
  // This wish names the pass without any days, so it matches a purchase of that pass whatever its
  // dates.
  dispatch(orderOpened({ orderId: 'o1', source: 'passPayment', wish: `pass:${productOf('GOLD').id}` }));
  dispatch(orderReached('o1', 'left'));
  backend.answer('*', noNetwork);
  const { result } = renderHookInApp(useBuyPass);
  act(() => void result.current.buy(productOf('GOLD'), lastMidnightInIndia()));
  await pass(30_000);
  // With no network and an open pass order in the store, the failure must be told as unknown, not
  // as a pass that wasn't ordered.
  expect(toasts()).toEqual(['NotKnownWhetherItWentThrough']);
});

// Each row holds a name, the reason that the backend sends and the toast that the rider should
// read.
test.each([
  ['in the backend’s words', 'This pass is for riders over 60', 'This pass is for riders over 60'],
  ['in the app’s where it gives none', '', 'PassNotOrdered'],
])('a pass that is refused is so %s', async (_, reason, told) => {
  jest.spyOn(console, 'error').mockImplementation();
  await startStory('buy-pass');
  backend.answer('POST /multimodal/pass/v2/:id/select', refusal(400, 'NOT_ELIGIBLE', reason));
  const { result } = renderHookInApp(useBuyPass);
  act(() => void result.current.buy(productOf('GOLD'), lastMidnightInIndia()));
  await pass(5000);
  expect(toasts()).toEqual([told]);
});

test('a pass isn’t sold while nobody knows whether the rider holds it, as on a new phone', async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await startStory('buy-pass');
  // With the stored passes gone and the list request failing, neither source can tell what the
  // rider holds. The purchase must then stop before the selection.
  deleteItem('PURCHASED_PASSES');
  backend.answer('GET /multimodal/pass/list', refusal(500));
  const { result } = renderHookInApp(useBuyPass);
  act(() => void result.current.buy(productOf('GOLD'), lastMidnightInIndia()));
  await pass(30_000);
  expect(backend.calls('POST /multimodal/pass/v2/:id/select')).toEqual([]);
  expect(toasts()).toEqual(['PassNotOrdered']);
});

test('a pass that was ordered right before the phone was locked isn’t paid for on the next day', async () => {
  // The mock is shared by the whole file, so calls from earlier tests would otherwise be counted
  // in the last expectation.
  jest.mocked(payOrder).mockClear();
  await startStory('buy-pass');
  const { result } = renderHookInApp(useBuyPass);
  // Keeps the selection under way for a second, which leaves time to move the clock before its
  // answer comes.
  backend.delay('POST /multimodal/pass/v2/:id/select', 1000);
  act(() => void result.current.buy(productOf('GOLD'), lastMidnightInIndia()));
  await eventually(() => expect(backend.calls('POST /multimodal/pass/v2/:id/select')).toHaveLength(1));
  // Nine hours later the press no longer counts as meant, so the answered selection must not lead
  // to payOrder.
  jest.setSystemTime(Date.now() + 9 * HOUR_MS);
  await pass(5000);
  expect([jest.mocked(payOrder).mock.calls, result.current.isBuying]).toEqual([[], false]);
});

test('a pass whose session ends on the payment page isn’t called refused: the bank may have the payment', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  // Ends the session while the payment is open and then reports a failure. The purchase throws,
  // but as the rider is no longer the same, no toast may appear.
  jest.mocked(payOrder).mockImplementation(async () => {
    loggingOutUser(dispatch);
    return { outcome: 'unavailable', status: 'FAILURE' };
  });
  await startStory('buy-pass');
  const { result } = renderHookInApp(useBuyPass);
  act(() => void result.current.buy(productOf('GOLD'), lastMidnightInIndia()));
  await pass(5000);
  expect([riderId(), toasts()]).toEqual(['', []]);
});
