/*
 * Runs the whole app against a mock backend and checks where a tapped message, a link or a toast
 * leads the rider when something else is already in front. The first tests put an open payment or
 * chat in the way. The later ones delay the backend, so that the rider or the app can move on
 * before the answer comes, and then expect the page either to open or only to be offered in a
 * toast. The steps depend on elapsed time, so their order and the lengths passed to pass() belong
 * together.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { paymentPage } from '@/app/back-press/payment-page';
import { changeRider } from '@/app/rider/change-rider';
import { clearFront } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { createMockOrder } from '@/devtools/mock-backend/payments/mock-orders';
import { pushDataOf } from '@/devtools/mock-backend/pushes/send-push';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { friend } from '@/devtools/mock-backend/safety/mock-friend';
import { shakePhone } from '@/devtools/mock-backend/safety/mock-phone';
import { payOrder } from '@/payments/orders/pay-order';
import { decodeCreateOrderResp } from '@/payments/orders/payment-order';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { backend } from '@/testing/backend';
import { beginPurchase } from '@/testing/begin-purchase';
import { phonePushes } from '@/testing/fake-notifications';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { tellBought } from '@/transit/booking/result/follow-left-order';
import { followLink } from '../incoming-links/follow-link';

// The pure entry of the testing library registers no cleanup of its own, so without this line a
// rendered app would live on into the next test.
afterEach(cleanupAsync);

/**
 * An empty string for entityIds stays empty, since the default stands in for undefined only.
 */
const tapMessage = async (type: string, title: string, entityIds = 'mock-contact-001') =>
  phonePushes.tap(pushDataOf({ type, title, entityIds }));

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

/**
 * Takes whatever makes a toast appear and then follows its button. The result of tell is dropped,
 * so act doesn't wait for a promise that it may return.
 */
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
  // Not awaited here: the promise settles when the payment ends, and the test has to act in
  // between.
  const paying = payOrder(order.value, { source: 'test' });
  expect(await sees('payment-page')).toBe(true);

  await press(() => turn('driverWrites'));
  // The entries are evaluated in order, so the payment's absence is checked only after the chat
  // has come up.
  expect([await sees('close-chat-button'), await rider.sees('payment-page')]).toEqual([true, false]);
  // With the payment set aside, a back press must reach the chat and not cancel the order.
  expect(paymentPage.takesBackPress()).toBe(false);
  await rider.press('close-chat-button');
  await rider.press('at-hand-payment');
  expect([await sees('payment-page'), await rider.sees('at-hand-payment')]).toEqual([true, false]);
  act(clearFront);
  expect(await rider.sees('payment-page')).toBe(false);
  // Another purchase would wait for this one without an end.
  await act(async () => beginPurchase()());
  // The page belongs to the first order again, as the cancelled outcome of paying shows below.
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
  // Closing the chat doesn't bring the payment back by itself; it stays at hand behind its button.
  await rider.press('close-chat-button');

  await act(async () => void turn('setPhase', 'DRIVER_CANCELLED'));
  // The payment must outlast the change of ride: the new search is in front, and the button that
  // resumes the order is still there.
  expect([await sees('search-again'), await rider.sees('at-hand-payment')]).toEqual([true, true]);
  await rider.press('at-hand-payment');
  expect(await sees('payment-page')).toBe(true);
  VantaFragmentView.onBackPressed('paymentPage');
  await pass(1000);
  expect(await paying).toMatchObject({ outcome: 'cancelled' });
});

// The ticket arrives as a toast whose button has to be pressed, while the link is followed
// directly. Both must replace the chat.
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

// Each row gives a name, what sets the opening off and the route expected in the end. With the
// three tests below, the four rows make twelve cases.
describe.each([
  ['a friend’s ride that a message tells of', () => tapMessage('SHARE_RIDE', 'Nila shares'), 'followRide'],
  [
    'the bus of a ticket that this phone doesn’t know',
    () => tapMessage('BUS_APPROACHING', 'Your bus is near', 'j-unknown'),
    'liveTab_homeScreen',
  ],
  [
    'a friend’s ride behind a link',
    async () => void followLink('https://www.rombu.example/u?vp=shareRide&rideId=mock-friend-ride'),
    'followRide',
  ],
  [
    'a place that another app shares',
    async () => void followLink('https://www.rombu.example/share?text=12.9352,77.6245'),
    'homeTab_homeScreen',
  ],
])('%s', (_, press, opened) => {
  const front = () => navigationRef.getCurrentRoute()?.name;
  const showTickets = () => act(async () => navigate('ticketsTab_homeScreen'));
  beforeEach(async () => {
    await startStory('home');
    await renderApp();
    friend.sharesRide();
    await pass(5000);
    // Empties the list of followers that the app has loaded by now, so that it has to ask the
    // backend for the friend's ride and the delays below take effect.
    changeRider.setFollowers([]);
  });

  test('opens from anywhere where it comes at once', async () => {
    await showTickets();
    await act(press);
    await pass(3000);
    expect(front()).toBe(opened);
  });

  test('comes late too for who has pressed nothing since, though the app has led them elsewhere', async () => {
    backend.delay('*', 5000);
    await act(press);
    await pass(2000);
    // Moves the app without a press by the rider, so the late page may still take the front.
    await act(async () => navigate('profileTab_homeScreen'));
    // With the 2 s before, 14 s have passed since the tap. Two answers of 5 s, one after the
    // other, still fit in.
    await pass(12_000);
    expect(front()).toBe(opened);
  });

  test('is only offered where it comes late, and the rider has their tickets in front by then', async () => {
    backend.delay('*', 5000);
    await act(press);
    await pass(2000);
    await showTickets();
    await pass(12_000);
    // The late page must not push the tickets away; it opens only through the toast's button.
    expect(front()).toBe('ticketsTab_homeScreen');
    await rider.press('toast-button');
    await pass(1000);
    expect(front()).toBe(opened);
  });
});

test('the bus of a ticket that this phone doesn’t know leaves a search that was begun since', async () => {
  await startStory('home');
  await renderApp();
  await pass(5000);
  backend.delay('*', 5000);
  await act(() => tapMessage('BUS_APPROACHING', 'Your bus is near', 'j-unknown'));
  await pass(2000);
  await rider.press('home_where_are_you_going');
  await pass(12_000);
  // The search field is still there, and the toast offers the bus beside it.
  expect([await rider.sees('stop-input-0'), await rider.sees('toast-button')]).toEqual([true, true]);
});

test('the question about a ride that this phone doesn’t know yet waits until the rider has put their tickets away', async () => {
  await startStory('home');
  await renderApp();
  await pass(5000);
  // Begins after the app has loaded, so that the phone doesn't know of this ride when the message
  // is tapped.
  startMockRide('RIDE_IN_PROGRESS');
  backend.delay('*', 5000);
  await act(() => tapMessage('SAFETY_ALERT_DEVIATION', 'Is your ride safe?', ''));
  await pass(2000);
  await act(async () => navigate('ticketsTab_homeScreen'));
  await pass(12_000);
  expect(navigationRef.getCurrentRoute()?.name).toBe('ticketsTab_homeScreen');
  await rider.press('toast-button');
  expect(await sees('safety-alert')).toBe(true);
});

test('what comes late isn’t offered over the button that cancels an SOS', async () => {
  await startStory('safety');
  await renderApp();
  friend.sharesRide();
  await pass(5000);
  backend.delay('*', 5000);
  await act(() => tapMessage('SHARE_RIDE', 'Nila shares'));
  // The SOS begins while the answer about the friend's ride is still 5 s away.
  shakePhone();
  await pass(4000);
  expect([await rider.sees('safety_cancel_sos'), await rider.sees('toast-button')]).toEqual([true, false]);
});

test('who follows a friend and taps her message is in the chat also where the answer takes long', async () => {
  await startStory('home');
  await renderApp();
  friend.sharesRide();
  await pass(5000);
  await act(() => tapMessage('SHARE_RIDE', 'Nila shares'));
  await pass(5000);
  // Set only now, when the friend's page is open, so that it slows what the second tap asks for
  // and not the first.
  backend.delay('*', 1500);
  const entity = { source: 'USER', personId: 'mock-contact-001' };
  await act(async () => phonePushes.tap(pushDataOf({ type: 'CHAT_MESSAGE', title: 'Nila', entity })));
  // follow() opens the chat of a friend who is already in front without asking for the list of
  // rides first.
  expect(await rider.sees('close-chat-button', 5000)).toBe(true);
});
