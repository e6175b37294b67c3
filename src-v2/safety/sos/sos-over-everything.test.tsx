/*
 * Plays out what becomes of the page on screen, mostly a payment, when an SOS or a safety question
 * comes up over it. Every test starts a story before it renders anything, since the render shows
 * that story's state, and raises the SOS or the alert last. A payment that is covered this way is
 * hidden, not ended: depending on how the rider leaves the safety page, it comes back by itself or
 * waits behind a button.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { paymentPage } from '@/app/back-press/payment-page';
import { releaseFront } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';
import { SystemModal } from '@/design/modal/SystemModal';
import { shakePhone } from '@/devtools/mock-backend/safety/mock-phone';
import { OverlayPage } from '@/payments/sdk/OverlayPage';
import { showOverlay } from '@/payments/sdk/PaymentOverlays';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { backend, noNetwork } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { RescheduleStatusScreen } from '@/transit/single-tickets/reschedule/RescheduleStatusScreen';
import { activateSos, cancelSos } from './countdown';

// The pure entry of the testing library registers no cleanup of its own. Without this line, what
// one test has rendered would stay mounted during the next.
afterEach(cleanupAsync);

function openPaymentPage() {
  const page = (
    <OverlayPage testID="payment-page" titleKey="Cancel" onBack={jest.fn()}>
      {null}
    </OverlayPage>
  );
  // With void, the callback returns nothing, so act stays synchronous. If it returned a promise,
  // act would have to be awaited.
  act(() => void showOverlay(page));
}

test('an SOS lies over a payment, which waits for it, and over a code in full screen, which closes', async () => {
  fakeLocationService();
  await startStory('safety');
  const closeCode = jest.fn();
  // The payment's view would accept a press on back if it were asked. The empty list of calls
  // below therefore shows that the SOS hides the payment without sending it one.
  const leavePayment = jest.spyOn(VantaFragmentView, 'onBackPressed').mockReturnValue(true);
  renderInApp(<SystemModal onRequestClose={closeCode} />);
  openPaymentPage();
  expect(await rider.sees('payment-page')).toBe(true);

  act(() => activateSos('shake', { isRideEnded: false, passenger: 'rider' }));
  await pass(500);
  expect([await rider.sees('payment-page'), closeCode.mock.calls.length]).toEqual([false, 1]);
  // While the payment is hidden, back belongs to what lies over it. A payment that still took the
  // press could be left without the rider seeing it.
  expect([paymentPage.takesBackPress(), leavePayment.mock.calls]).toEqual([false, []]);

  cancelSos();
  act(releaseFront);
  await pass(500);
  // Nobody has pressed anything: cancelling the SOS and releasing the front is enough to bring the
  // payment back.
  expect(await rider.sees('payment-page')).toBe(true);
});

test('who goes back from an SOS that goes on to a payment has the way to it there', async () => {
  fakeLocationService();
  await startStory('safety');
  await renderApp();
  openPaymentPage();
  act(() => activateSos('shake', { isRideEnded: false, passenger: 'rider' }));
  // The awaits in the array run in order, so the payment is looked for after the SOS has come up,
  // not while it is still on its way.
  expect([await rider.sees('sos-active', 30_000), await rider.sees('payment-page')]).toEqual([true, false]);
  await rider.press('safety_back');
  expect(await rider.sees('payment-page', 5000)).toBe(true);
  await rider.press('at-hand-sos');
  expect([await rider.sees('sos-active', 5000), await rider.sees('payment-page')]).toEqual([true, false]);
});

test('a shaken phone raises an SOS also where its settings got lost, and the rider has gone elsewhere since', async () => {
  fakeLocationService();
  await startStory('safety');
  // The failing answer has to be set before the app renders, so that it is in force while the app
  // starts. It is replaced after the rider has moved to another page, and the phone is shaken a
  // minute later.
  backend.answer('GET /profile/getEmergencySettings', noNetwork);
  await renderApp();
  await pass(5000);
  act(() => navigate('profileTab_homeScreen'));
  backend.answer('GET /profile/getEmergencySettings');
  await pass(60_000);
  await settled(shakePhone());
  expect(await rider.sees('sos-active', 30_000)).toBe(true);
});

test('a ticket that is being moved covers no SOS, and shows again after it', async () => {
  fakeLocationService();
  await startStory('safety');
  renderInApp(<RescheduleStatusScreen status="loading" onExit={jest.fn()} />);
  expect(await rider.sees('reschedule-loading')).toBe(true);
  act(() => activateSos('shake', { isRideEnded: false, passenger: 'rider' }));
  await pass(500);
  expect(await rider.sees('reschedule-loading')).toBe(false);
  cancelSos();
  act(releaseFront);
  expect(await rider.sees('reschedule-loading')).toBe(true);
});

// The third column is there for the test's title alone. In the first row, shown and leave are the
// same button: seeing it proves that the followed ride is open, and pressing it leaves that page.
test.each([
  [
    'follow',
    /^Nila Menon has shared/,
    'a friend who needs help',
    () => turn('friend', 'raisesSos'),
    'follow-ride-back',
    'follow-ride-back',
  ],
  [
    'riding',
    'ride_confirmed_safety',
    'the question whether the rider is safe',
    () => turn('rideAlert', 'DEVIATION'),
    'safety-alert',
    'safety_modal_primary_action',
  ],
])(
  'in the story %s, with %s, %s is opened over a payment, which waits until the rider wants it back',
  async (story, open, _, tell, shown, leave) => {
    await startStory(story);
    turn('setDriving', false);
    await renderApp();
    // The app leads to a ride by itself once it knows of it.
    expect(await rider.sees(open, 20_000)).toBe(true);
    // Back on the home tab, the payment doesn't lie over the ride's own page, and the rider gets
    // to the news through the toast.
    await rider.press('tab-HomeTab');
    openPaymentPage();
    await act(async () => tell());
    // A toast takes touches once it has come in.
    await pass(1000);
    await rider.press('toast-button');
    expect([await rider.sees(shown, 20_000), await rider.sees('payment-page')]).toEqual([true, false]);
    // The button for the payment is missing as long as the safety page is open. After the rider
    // leaves that page, the button is there but the payment still isn't: it takes a press to bring
    // it back.
    expect(await rider.sees('at-hand-payment')).toBe(false);
    await rider.press(leave);
    expect([await rider.sees('at-hand-payment', 5000), await rider.sees('payment-page')]).toEqual([
      true,
      false,
    ]);
    await rider.press('at-hand-payment');
    expect(await rider.sees('payment-page')).toBe(true);
  },
);

// Here the rider is still on the ride's page, so the question opens without a toast. Asking for
// help by sharing keeps the payment away, while the primary action lets it return.
test.each([
  ['safety_help_share', false],
  ['safety_modal_primary_action', true],
])(
  'after the answer %s to “Is everything all right?”, a payment comes back by itself: %s',
  async (answer, comesBack) => {
    await startStory('riding');
    turn('setDriving', false);
    await renderApp();
    expect(await rider.sees('ride_confirmed_safety', 20_000)).toBe(true);
    openPaymentPage();
    await act(async () => turn('rideAlert', 'DEVIATION'));
    expect([await rider.sees('safety-alert', 20_000), await rider.sees('payment-page')]).toEqual([
      true,
      false,
    ]);
    await rider.press(answer);
    await pass(1000);
    expect(await rider.sees('payment-page')).toBe(comesBack);
    // Page and button exclude each other: with comesBack false, the page is gone and the button is
    // there, so the payment is never out of reach.
    expect(await rider.sees('at-hand-payment')).toBe(!comesBack);
  },
);
