import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { paymentPage } from '@/app/back-press/payment-page';
import { clearFront } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';
import { createMockOrder } from '@/devtools/mock-backend/payments/mock-orders';
import { payOrder } from '@/payments/orders/pay-order';
import { decodeCreateOrderResp } from '@/payments/orders/payment-order';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { beginPurchase } from '@/testing/begin-purchase';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { tellBought } from '@/transit/booking/result/follow-left-order';
import { followLink } from '../incoming-links/follow-link';

afterEach(cleanupAsync);

const sees = (sign: string) => rider.sees(sign, 20_000);

/** At home, while the driver waits. */
async function beAtHome() {
  await startStory('driver-arrived');
  turn('setDriving', false);
  await renderApp();
  expect(await sees('ride_confirmed_safety')).toBe(true);
  await pass(5000);
  await rider.press('tab-HomeTab');
}

async function press(tell: () => unknown) {
  await act(async () => void tell());
  // A toast takes touches once it has come in.
  await pass(1000);
  await rider.press('toast-button');
}

test('who follows their driver’s message while paying reads it, and goes back to the payment afterwards', async () => {
  await beAtHome();
  const order = decodeCreateOrderResp(createMockOrder(45.5));
  if (!order.ok) throw new Error(order.reason);
  const paying = payOrder(order.value, { source: 'test' });
  expect(await sees('payment-page')).toBe(true);

  await press(() => turn('driverWrites'));
  expect([await sees('close-chat-button'), await rider.sees('payment-page')]).toEqual([true, false]);
  expect(paymentPage.takesBackPress()).toBe(false);
  await rider.press('close-chat-button');
  await rider.press('at-hand-payment');
  expect([await sees('payment-page'), await rider.sees('at-hand-payment')]).toEqual([true, false]);
  act(clearFront);
  expect(await rider.sees('payment-page')).toBe(false);
  // Another purchase would wait for this one without an end.
  await act(async () => beginPurchase()());
  expect(await sees('payment-page')).toBe(true);
  VantaFragmentView.onBackPressed('paymentPage');
  await pass(1000);
  expect(await paying).toMatchObject({ outcome: 'cancelled' });
});

test('who has set their payment aside is led to another ride when the driver cancels', async () => {
  await beAtHome();
  const order = decodeCreateOrderResp(createMockOrder(45.5));
  if (!order.ok) throw new Error(order.reason);
  const paying = payOrder(order.value, { source: 'test' });
  expect(await sees('payment-page')).toBe(true);
  await press(() => turn('driverWrites'));
  await rider.press('close-chat-button');

  await act(async () => void turn('setPhase', 'DRIVER_CANCELLED'));
  expect([await sees('search-again'), await rider.sees('at-hand-payment')]).toEqual([true, true]);
  await rider.press('at-hand-payment');
  expect(await sees('payment-page')).toBe(true);
  VantaFragmentView.onBackPressed('paymentPage');
  await pass(1000);
  expect(await paying).toMatchObject({ outcome: 'cancelled' });
});

test.each([
  [
    'the ticket that has come',
    () => press(() => tellBought('ticket', () => navigate('ticketsTab_homeScreen'))),
  ],
  ['a link', () => act(async () => void followLink('https://www.rombu.example/u?travelMode=Metro'))],
])('%s opens in front of an open chat', async (_, follow) => {
  await beAtHome();
  await press(() => turn('driverWrites'));
  expect(await sees('close-chat-button')).toBe(true);
  await follow();
  await pass(3000);
  expect(await rider.sees('close-chat-button')).toBe(false);
});
