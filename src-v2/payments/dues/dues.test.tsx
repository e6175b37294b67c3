/*
 * Runs the paying of dues against the mock backend and checks that no ride is charged twice,
 * whatever gets lost on the way. Most tests load the dues first, then change what the backend
 * answers or how an order ends, press once or more, and compare the returned boolean, the toast
 * and the ledger of charges. Time is moved by hand, since many rules depend on how old a charge or
 * an answer is. Later tests cover the choice of card, the banner and the bill of a ride.
 */
import { BottomSheetModal } from '@gorhom/bottom-sheet';
import { act, screen } from '@testing-library/react-native';
import { Alert } from 'react-native';
import { changeRider } from '@/app/rider/change-rider';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, purge, store } from '@/app/store/store';
import { mockCharges } from '@/devtools/mock-backend/payments/ledger';
import { createMockOrder, settleMockOrder } from '@/devtools/mock-backend/payments/mock-orders';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import { amountText } from '@/i18n/formats/money';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { signInAnew } from '@/testing/sign-in-anew';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { rideBooked, selectDeclinedCards, storePaymentMethod } from '../cards/saved-cards';
import { ClearDuesModal } from './ClearDuesModal';
import { handleClearDues, promptForDues, refetchDueAmount } from './clear-dues';
import { DuesPrompt } from './DuesPrompt';
import { duesApi } from './dues-endpoints';
import { chargeSent, chargeTaken, selectOpenCharge } from './open-charge';
import { PendingPaymentBanner } from './PendingPaymentBanner';
import { useClearDues, useDueOfRide } from './use-clear-dues';

/**
 * Under these keys the tests set the backend's answers, delay them and count the calls sent.
 */
const DUES = 'GET /payment/getDueAmount';
const CLEAR = 'POST /payment/clearDues';

/**
 * The same 185 that the story starts with. Set as a fixed answer, it keeps the dues listed even
 * after they have been paid.
 */
const listed = { totalDueAmount: 185, currency: 'INR', rides: [{ rideId: 'mock-ride-unpaid', amount: 185 }] };
/**
 * Lacks a status, so each test adds its own, and an order id where the bank is to have one.
 */
const noCharge = { amountCleared: 0, currency: 'INR', ridesCleared: [] };

const toast = () => store.getState().session.toastProps.messageTextKey;
const clear = () => settled(handleClearDues('card-visa'));

/**
 * Mounts the hook, so that the query has a subscriber, and waits for the 185. Without it a test
 * could press before any dues are known.
 */
async function watchDues() {
  const { result } = renderHookInApp(useClearDues);
  await eventually(() => expect(result.current.dueAmount).toBe(185));
  return result;
}

beforeEach(() => startStory('payment-fails'));

// Each row takes away at most one of the two signs of success, the charge's own answer or a list
// without the dues. The other one has to be enough.
test.each([
  ['answers', () => {}],
  ['times out', () => turn('setSwitch', 'chargeGetsNoAnswer', true)],
  ['answers unreadably', () => turn('failNext', CLEAR, 'garbled')],
  ['answers, and then falls silent', () => backend.answer(DUES, noNetwork)],
  ['answers, and still lists the dues', () => backend.answer(DUES, listed)],
])('a charge is a success when the backend %s', async (_, arrange) => {
  const dues = await watchDues();
  arrange();
  // Two presses at once: both must resolve to true, while the ledger below may hold one charge
  // only.
  expect(await settled(Promise.all([handleClearDues('card-visa'), handleClearDues('card-visa')]))).toEqual([
    true,
    true,
  ]);
  await pass(100);
  expect(toast()).toBe('ThankYouForThePayment');
  // In the last row the backend still lists 185, so hasDues has to be false on the strength of the
  // charge alone.
  expect(dues.current).toMatchObject({ hasDues: false, clearDuesStatus: 'success' });
  expect(mockCharges()).toHaveLength(1);
});

test('dues that were paid on another phone are gone when the rider comes back to the app', async () => {
  renderInApp(<PendingPaymentBanner whileAsked={null} />);
  expect(await rider.sees(/185/, 5000)).toBe(true);
  backend.answer(DUES, { ...listed, totalDueAmount: 0, rides: [] });
  // The banner stays mounted, so it is the way to the background and back that has to bring the
  // new answer.
  await act(async () => void dispatch(sessionActions.setAppState('background')));
  await act(async () => void dispatch(sessionActions.setAppState('active')));
  await pass(1000);
  expect(await rider.sees(/185/)).toBe(false);
});

test('dues that were paid on another phone while this one shows them are not charged again', async () => {
  const dues = await watchDues();
  // The screen still shows 185 at the press. The dues must therefore be asked for anew before a
  // charge is sent, and finding none counts as paid.
  backend.answer(DUES, { ...listed, totalDueAmount: 0, rides: [] });
  expect([await clear(), toast()]).toEqual([true, 'ThankYouForThePayment']);
  expect([backend.sent(CLEAR), dues.current.hasDues]).toEqual([[], false]);
});

// A decline and a 400 are a clear no, so the rider reads that the payment failed. Without a
// network the charge may or may not have arrived, so the text claims neither.
test.each([
  ['is declined', { ...noCharge, status: 'FAILED' }, 'PaymentFailedPleaseTryAgain'],
  ['is refused', refusal(400), 'PaymentFailedPleaseTryAgain'],
  ['never arrives', noNetwork, 'ClearDuesUnconfirmed'],
])('a charge that %s can be tried again', async (_, answer, told) => {
  await watchDues();
  backend.answer(CLEAR, answer);
  expect(await clear()).toBe(false);
  expect(toast()).toBe(told);
  // Without a second argument the mock backend gives its own answers again, so the next press can
  // succeed.
  backend.answer(CLEAR);
  expect(await clear()).toBe(true);
  expect(mockCharges()).toHaveLength(1);
});

test('a charge that the bank leaves open is asked about, and only once that is declined another card is charged', async () => {
  await watchDues();
  const { order_id: orderId } = createMockOrder(185);
  settleMockOrder(orderId, 'pending');
  backend.answer(CLEAR, { ...noCharge, status: 'PENDING', orderId });
  expect([await clear(), toast()]).toEqual([false, 'ClearDuesUnconfirmed']);
  // From here a charge would go through. That the ledger is still empty after the next press shows
  // that none was sent while the order was pending.
  backend.answer(CLEAR);
  await pass(15 * 60_000);
  expect([await clear(), toast()]).toEqual([false, 'ClearDuesUnconfirmed']);
  expect(mockCharges()).toEqual([]);
  // Only this end frees the dues: the next press finds the order failed and makes the one charge.
  settleMockOrder(orderId, 'failed');
  expect(await clear()).toBe(true);
  expect(mockCharges()).toHaveLength(1);
});

test('who has closed the app before the bank answered reads at the next start that their dues are paid', async () => {
  await watchDues();
  const { order_id: orderId } = createMockOrder(185);
  settleMockOrder(orderId, 'pending');
  // Puts the store in the state that an earlier run would have left. The order matters, as
  // chargeTaken does nothing unless chargeSent has opened a charge.
  dispatch(chargeSent(['mock-ride-unpaid']));
  dispatch(chargeTaken(orderId));
  renderInApp(<DuesPrompt />);
  await pass(5000);
  expect(selectOpenCharge(store.getState())).toBeTruthy();
  settleMockOrder(orderId, 'paid');
  // Nobody presses here: within these 11 seconds the mounted prompt has to find the order paid,
  // thank the rider once and end the open charge.
  await pass(11_000);
  expect([toasts(), selectOpenCharge(store.getState())]).toEqual([['ThankYouForThePayment'], undefined]);
});

test.each([
  ['paid', 5, 'ThankYouForThePayment', false],
  // By then, what is still listed isn't charged again.
  ['paid', 12, 'ThankYouForThePayment', false],
  ['failed', 5, 'PaymentFailedPleaseTryAgain', true],
] as const)(
  'who has waited in vain for a slow bank reads that their dues were %s after %d minutes, without another press',
  async (end, minutes, told, hasDues) => {
    const dues = await watchDues();
    const { order_id: orderId } = createMockOrder(185);
    settleMockOrder(orderId, 'pending');
    backend.answer(CLEAR, { ...noCharge, status: 'PENDING', orderId });
    expect([await clear(), toast()]).toEqual([false, 'ClearDuesUnconfirmed']);
    await pass(minutes * 60_000);
    // As long as the bank hasn't decided, the dues stay on show, after 5 minutes as after 12.
    expect(dues.current.hasDues).toBe(true);
    settleMockOrder(orderId, end);
    await pass(11_000);
    expect([toasts().at(-1), dues.current.hasDues]).toEqual([told, hasDues]);
    // Either end closes the open charge. Only a failed one marks card-visa as declined, and only
    // then is there still something to pay.
    expect([selectOpenCharge(store.getState()), selectDeclinedCards(store.getState())]).toEqual([
      undefined,
      hasDues ? ['card-visa'] : [],
    ]);
  },
);

test('the prompt to pay dues goes when a slow bank has taken them after all', async () => {
  await watchDues();
  renderInApp(<DuesPrompt />);
  const { order_id: orderId } = createMockOrder(185);
  settleMockOrder(orderId, 'pending');
  backend.answer(CLEAR, { ...noCharge, status: 'PENDING', orderId });
  await clear();
  await settled(promptForDues());
  expect(await rider.sees('outstanding_payment_overlay', 5000)).toBe(true);
  // The test reports the opening of the sheet itself: -1 is the index of a closed sheet and 0 that
  // of its first position. The prompt must go also from this opened state.
  for (const { props } of screen.UNSAFE_getAllByType(BottomSheetModal))
    act(() => props.onAnimate?.(-1, 0, 0, 0));
  settleMockOrder(orderId, 'paid');
  await pass(15_000);
  expect(await rider.sees('outstanding_payment_overlay')).toBe(false);
});

test('dues that a bank takes ten minutes for aren’t charged again by a press, but later ones are', async () => {
  await watchDues();
  const { order_id: orderId } = createMockOrder(185);
  settleMockOrder(orderId, 'pending');
  backend.answer(CLEAR, { ...noCharge, status: 'PENDING', orderId });
  await clear();
  backend.answer(CLEAR);
  await pass(12 * 60_000);
  settleMockOrder(orderId, 'paid');
  // The count includes the first press, so 1 means that this one sent nothing: it found the order
  // paid and returned true.
  expect([await clear(), backend.sent(CLEAR).length]).toEqual([true, 1]);
  // The amount is again 185 but the ride is another one. Paid dues must be told by their rides,
  // since by the amount alone this ride would pass for paid.
  backend.answer(DUES, { ...listed, rides: [{ rideId: 'a-later-ride', amount: 185 }] });
  expect([await clear(), backend.sent(CLEAR).length]).toEqual([true, 2]);
});

test('a phone that is locked while an earlier charge is looked up charges no card when it is taken up again', async () => {
  const STATUS = 'GET /payment/:id/status';
  await watchDues();
  const { order_id: orderId } = createMockOrder(185);
  settleMockOrder(orderId, 'pending');
  backend.answer(CLEAR, { ...noCharge, status: 'PENDING', orderId });
  await clear();
  backend.answer(CLEAR);
  // With the order failed, the next press would be free to charge once it has looked this up. The
  // delay below holds it at that point.
  settleMockOrder(orderId, 'failed');
  // Forgets the calls so far, so that the wait for one status call can only be met by the new
  // press.
  backend.forgetSent();
  backend.delay(STATUS, 1000);
  const paying = handleClearDues('card-visa');
  await eventually(() => expect(backend.sent(STATUS)).toHaveLength(1));
  // Moves the clock without running any timers, as if the phone had been asleep. When the status
  // arrives the press is 20 minutes old, and so must not charge any more.
  jest.setSystemTime(Date.now() + 20 * 60_000);
  expect([await settled(paying), mockCharges(), toast()]).toEqual([false, [], 'ClearDuesNotSent']);
  // Only that one press was given up. A fresh one charges as usual.
  expect([await clear(), mockCharges().length]).toEqual([true, 1]);
});

test('while a charge without an order may be open no other one is made, with no card, until the dues change', async () => {
  await watchDues();
  // Without an order id there is nothing to look up, so only a change in the listed dues can tell
  // that this charge went through.
  backend.answer(CLEAR, { ...noCharge, status: 'PENDING' });
  expect([await clear(), toast()]).toEqual([false, 'ClearDuesUnconfirmed']);
  backend.answer(CLEAR);
  await pass(5 * 60_000);
  // Another card doesn't help: what blocks is the open charge for the ride, not the card it was
  // made with.
  expect([await settled(handleClearDues('another-card')), toast()]).toEqual([false, 'ClearDuesUnconfirmed']);
  expect([backend.sent(CLEAR).length, mockCharges()]).toEqual([1, []]);
  // The open charge outlives the logout and is found again by its rider, so this press is held
  // back as well.
  await signInAnew();
  expect([await clear(), backend.sent(CLEAR).length]).toEqual([false, 1]);
  // The ride that the open charge was for is no longer listed, which settles it as paid. This
  // press ends with that and sends nothing for the later ride's 20, hence still one call in all.
  backend.answer(DUES, { ...listed, totalDueAmount: 20, rides: [{ rideId: 'a-later-ride', amount: 20 }] });
  expect([await clear(), toast()]).toEqual([true, 'ThankYouForThePayment']);
  expect(backend.sent(CLEAR)).toHaveLength(1);
});

test('minutes after a charge that nobody can tell about, the rider decides whether to pay again', async () => {
  await watchDues();
  backend.answer(CLEAR, { ...noCharge, status: 'A_WORD_OF_LATER_BACKENDS' });
  await clear();
  backend.answer(CLEAR);
  await pass(15 * 60_000);
  // Answers the next alert at once by pressing the button at this index: 0 leaves it, 1 pays
  // again. It serves a single alert.
  const choose = (at: number) =>
    jest.spyOn(Alert, 'alert').mockImplementationOnce((_, __, buttons) => buttons?.[at]?.onPress?.());
  const asked = choose(0);
  // While the dues can't be looked up, the rider isn't even asked, as the list might show that the
  // charge went through.
  backend.answer(DUES, noNetwork);
  expect([await clear(), asked.mock.calls.length, toast()]).toEqual([false, 0, 'ClearDuesUnconfirmed']);
  backend.answer(DUES);
  // The alert answer prepared above is still unused, so it is now that the rider is asked and
  // declines.
  expect([await clear(), mockCharges().length]).toEqual([false, 0]);
  choose(1);
  expect([await clear(), mockCharges().length]).toEqual([true, 1]);
});

test('a charge of nobody known isn’t taken for the next rider’s', () => {
  // With an empty profile the charge is stored without a rider id. The open charge is otherwise
  // kept by a logout, so purge has to drop one that has no owner.
  changeRider.setProfile({} as never);
  dispatch(chargeSent(['another-riders']));
  dispatch(chargeTaken());
  dispatch(purge());
  expect(selectOpenCharge(store.getState())).toBeUndefined();
});

test('dues that an open charge has paid in the end are gone, also while they are still listed', async () => {
  const dues = await watchDues();
  const { order_id: orderId } = createMockOrder(185);
  settleMockOrder(orderId, 'pending');
  backend.answer(CLEAR, { ...noCharge, status: 'PENDING', orderId });
  expect(await clear()).toBe(false);
  // The charge call would still answer PENDING, so the true below can only come from the order.
  settleMockOrder(orderId, 'paid');
  expect(await clear()).toBe(true);
  await pass(100);
  expect(dues.current.hasDues).toBe(false);
});

test('pressing again while the outcome is unknown charges once, also while the dues are still listed', async () => {
  await watchDues();
  backend.answer(DUES, listed);
  // The charge gets through but its answer doesn't, so the ledger may already hold it while the
  // app can't know.
  turn('setSwitch', 'chargeGetsNoAnswer', true);
  const first = handleClearDues('card-visa');
  await pass(900);
  // Set after 900 ms, when the first call is out. Whatever asks again from now on fails, which
  // leaves the outcome unknown for both presses.
  backend.answer(CLEAR, noNetwork);
  expect([await settled(first), await clear()]).toEqual([false, false]);
  expect(toast()).toBe('ClearDuesUnconfirmed');
  backend.answer(CLEAR);
  // This press asks for the same charge again instead of making a new one, so the ledger stays at
  // one.
  expect(await clear()).toBe(true);
  expect(mockCharges()).toHaveLength(1);
});

test('nobody is told that nothing was charged while the answer to their first try is lost', async () => {
  await watchDues();
  backend.answer(DUES, listed);
  backend.answer(CLEAR, noNetwork);
  await clear();
  backend.forgetSent();
  backend.delay(DUES, 1000);
  const paying = handleClearDues('card-visa');
  await eventually(() => expect(backend.sent(DUES)).toHaveLength(1));
  // The press has grown too old to charge, but unlike after a failed order the first try may have
  // been taken. So the toast must not say that nothing was charged.
  jest.setSystemTime(Date.now() + 5 * 60_000);
  expect([await settled(paying), toast()]).toEqual([false, 'ClearDuesUnconfirmed']);
});

test('the card that couldn’t be charged for a ride is marked, and dues begin with it all the same', async () => {
  storePaymentMethod({ cardId: 'card-visa', brand: 'visa' });
  // Notes the card that the ride was booked with. Together with the unpaid dues, this makes it the
  // declined one.
  dispatch(rideBooked('card-visa'));
  await watchDues();
  renderInApp(<ClearDuesModal visible onClose={() => {}} />);
  await eventually(() =>
    expect(screen.getByTestId('payment-card-4242')).toHaveTextContent(/Declined last time/),
  );
  await eventually(() => expect(screen.getByTestId('clear_dues_button')).toBeEnabled());
  await rider.press('clear_dues_button');
  await eventually(() => expect(backend.bodies(CLEAR)).toEqual([{ paymentMethodId: 'card-visa' }]));
  // Booking with the card once more takes the mark away, though the dues haven't been paid in this
  // test's ledger check.
  dispatch(rideBooked('card-visa'));
  expect(selectDeclinedCards(store.getState())).toEqual([]);
});

test('a card that has paid the dues after all isn’t marked, also while they are still listed', async () => {
  storePaymentMethod({ cardId: 'card-visa', brand: 'visa' });
  dispatch(rideBooked('card-visa'));
  await watchDues();
  expect([await clear(), selectDeclinedCards(store.getState())]).toEqual([true, []]);
  // Brings the paid ride back into the list. The mark must not return with it, as the card did
  // pay.
  backend.answer(DUES, listed);
  await settled(refetchDueAmount());
  expect(selectDeclinedCards(store.getState())).toEqual([]);
});

test('a stored card that is no longer listed is not charged', async () => {
  storePaymentMethod({ cardId: 'card-gone', brand: 'visa' });
  const onPaymentSuccess = jest.fn();
  renderInApp(<ClearDuesModal visible onClose={() => {}} onPaymentSuccess={onPaymentSuccess} />);
  await eventually(() => expect(screen.getByTestId('clear_dues_button')).toBeEnabled());
  await rider.press('clear_dues_button');
  await eventually(() => expect(onPaymentSuccess).toHaveBeenCalled());
  // The stored card isn't among the listed ones, so a listed card is charged in its place.
  expect(backend.bodies(CLEAR)).toEqual([{ paymentMethodId: 'card-visa' }]);
});

describe('a card that the rider adds to pay their dues', () => {
  const METHODS = 'GET /payment/methods';
  const open = () => renderInApp(<ClearDuesModal visible onClose={() => {}} />);
  const isPayable = () => !screen.getByTestId('clear_dues_button').props.accessibilityState?.disabled;
  async function openCardSheet() {
    await rider.press('add_payment_card');
    expect(await rider.sees('stand-in', 5000)).toBe(true);
  }
  // Doesn't tap any card itself, so a charge to card-amex shows that it was already picked when
  // the button became enabled.
  async function paysWithNewCard() {
    await eventually(() => expect(isPayable()).toBe(true), 20_000);
    await rider.press('clear_dues_button');
    await eventually(() => expect(backend.bodies(CLEAR)).toEqual([{ paymentMethodId: 'card-amex' }]));
  }

  test.each([
    ['no line', noNetwork],
    ['a backend in trouble', refusal(503)],
  ])(
    'is charged however late it is listed, with %s, also in a sheet that was opened anew',
    async (_, answer) => {
      const first = open();
      await eventually(() => expect(isPayable()).toBe(true));
      await openCardSheet();
      // The list fails before the card is added, so the app knows of the addition but can't see
      // the new card yet.
      backend.answer(METHODS, answer);
      await rider.press('stand-in-card-amex');
      await pass(60_000);
      // The button stays disabled for as long as the new card isn't listed. Otherwise a press
      // would charge one of the earlier cards.
      expect([toasts(), isPayable()]).toEqual([['CardAdded'], false]);
      // A newly opened sheet has no state of its own, so the wait for the new card has to be kept
      // outside it.
      first.unmount();
      open();
      await pass(30_000);
      expect(isPayable()).toBe(false);
      backend.answer(METHODS);
      // After a lost network the open sheet has to get the list by itself. After a 503 the test
      // opens it once more.
      if (answer !== noNetwork) {
        screen.unmount();
        open();
      }
      await paysWithNewCard();
    },
  );

  test('is charged also if they look at the card sheet once more', async () => {
    open();
    await openCardSheet();
    await rider.press('stand-in-card-amex');
    await pass(5000);
    // Nothing is added on this second visit. If it noted the listed cards afresh, the new one
    // would count as an earlier card and no longer be picked.
    await openCardSheet();
    await rider.press('header-back');
    await pass(3000);
    await paysWithNewCard();
  });

  test('is picked by them where it can’t be told from those that were never listed', async () => {
    // The cards were never listed before the addition, so there are no earlier ids to compare
    // with. No card may then be picked for the rider, and the button waits for a tap.
    backend.answer(METHODS, refusal(503));
    open();
    await pass(10_000);
    await openCardSheet();
    backend.answer(METHODS);
    await rider.press('stand-in-card-amex');
    expect([await rider.sees('payment-card-0005', 5000), isPayable()]).toEqual([true, false]);
    await rider.press('payment-card-0005');
    await paysWithNewCard();
  });
});

test('dues that couldn’t be asked for when home opened are shown once calls get through', async () => {
  // Drops whatever the query already holds, so that the banner starts with nothing to show.
  dispatch(duesApi.util.resetApiState());
  backend.answer(DUES, noNetwork);
  renderInApp(<PendingPaymentBanner whileAsked={null} />);
  await pass(60_000);
  expect(await rider.sees(/185/)).toBe(false);
  backend.answer(DUES);
  expect(await rider.sees(/185/, 15_000)).toBe(true);
});

test('a ride whose payment fails adds its fare to the dues, once', async () => {
  startMockRide('RIDE_COMPLETED');
  expect(await settled(refetchDueAmount())).toBe(185);
  // The same ride fails twice. The list must end with 2 entries, the one from the start and this
  // ride, not 3.
  scenarioEngine.setState('PAYMENT_FAILED');
  scenarioEngine.setState('RIDE_COMPLETED');
  scenarioEngine.setState('PAYMENT_FAILED');
  await settled(refetchDueAmount());
  expect(duesApi.endpoints.paymentGetDueAmountGet.select()(store.getState()).data?.rides).toHaveLength(2);
});

test('the bill of a ride that has just ended knows that its charge has failed', async () => {
  startMockRide('RIDE_COMPLETED');
  await watchDues();
  const rideId = scenarioEngine.getState().rideId ?? '';
  scenarioEngine.setState('PAYMENT_FAILED');
  // Ten seconds is more than the 5 for which useDueOfRide accepts an earlier answer, so mounting
  // it asks again. Sooner, it could read a list from before the failure.
  await pass(10_000);
  const { result } = renderHookInApp(() => useDueOfRide(rideId));
  await eventually(() => expect(result.current).toBeGreaterThan(0));
});

test('while cards are off, nothing is due and nothing is requested', async () => {
  turn('setSwitch', 'enableStripePayments', false);
  renderInApp(<ClearDuesModal visible onClose={() => {}} />);
  expect(await rider.sees('clear-dues', 2000)).toBe(true);
  await pass(5000);
  // Checks every payment path, not just the dues, since an open sheet would otherwise ask for the
  // cards too.
  expect(backend.calls().filter(call => call.includes('/payment/'))).toEqual([]);
});

// A given currency wins over the edition: velkaRombu shows euros for EUR. Without one the edition
// decides, so 12.5 reads €12.50 in corvane and ₹12.50 in velkaRombu. Whole amounts have no
// decimals.
test.each([
  ['velkaRombu', 12.5, 'EUR', '€12.50'],
  ['corvane', 12.5, undefined, '€12.50'],
  ['corvane', 185, 'INR', '₹185'],
  ['velkaRombu', 12.5, undefined, '₹12.50'],
] as const)('in %s, %d %s reads %s', (edition, amount, currency, text) => {
  dispatch(sessionActions.setAppName(edition));
  expect(amountText(amount, currency)).toBe(text);
});
