/*
 * Runs the payment methods screen and the card store against a mock backend, and checks what pays
 * the next ride after choices, new defaults, deletions, added cards and failed calls. Each test
 * but the key table at the end starts with `openScreen`, then acts through `rider` and reads the
 * screen or the store. Order matters: an answer set in `arrange` is there for the screen's first
 * calls, while one set after `openScreen` affects later calls only.
 */
import { screen } from '@testing-library/react-native';
import { Alert } from 'react-native';
import { appMonitor } from '@/app/log/app-monitor';
import { selectSelectedPaymentMethod } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { loggingOutUser } from '@/auth/session/log-out';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import * as settingsOfBuild from '@/platform/settings/build-settings';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { addCard } from './add-card';
import { PaymentMethodsScreen } from './PaymentMethodsScreen';
import { getStripePublishableKeyFromEnv } from './publishable-key';
import {
  choosePaymentMethod,
  deleteCard,
  idOfMethod,
  keepRideCard,
  selectRidePaymentMethod,
} from './saved-cards';

const MAKE_DEFAULT = 'POST /payment/methods/:id/makeDefault';
const INTENT = 'GET /payment/intent/setup';

const toast = () => store.getState().session.toastProps.messageTextKey;
/**
 * Follows the same rule as a booking, so it gives the default card when nothing is chosen.
 */
const rideMethod = () => idOfMethod(selectRidePaymentMethod(store.getState()));
/**
 * `addCard` ignores a call while another card is being saved, so tests wait here until the tile is
 * enabled again.
 */
const canAdd = () => eventually(() => expect(screen.getByTestId('add_payment_card')).toBeEnabled());

/**
 * The switch has to be on before rendering, or the screen shows only its notice. Any list set by
 * `arrange` must hold a card ending in 4242, because the last line waits for it.
 */
async function openScreen(arrange?: () => unknown) {
  await signedInRider();
  turn('setSwitch', 'enableStripePayments', true);
  arrange?.();
  renderInApp(<PaymentMethodsScreen />);
  expect(await rider.sees('payment-card-4242', 5000)).toBe(true);
}

/**
 * Waits at both ends, so that calls in a row don't overlap.
 */
async function add(cardId: string) {
  await canAdd();
  await rider.press('add_payment_card');
  await rider.press(`stand-in-${cardId}`);
  await canAdd();
}

afterEach(() => jest.restoreAllMocks());

test('the default card pays until the rider chooses; a chosen card becomes the default, cash does not', async () => {
  await openScreen();
  expect(rideMethod()).toBe('card-visa');
  await rider.press('cash_payment_option');
  expect(rideMethod()).toBe('cash');
  // `choosePaymentMethod` returns early for cash, before it reaches the backend.
  expect(backend.calls(MAKE_DEFAULT)).toEqual([]);
  await rider.press('payment-card-5454');
  expect(rideMethod()).toBe('card-mastercard');
  await eventually(() => expect(screen.getByTestId('payment-card-5454')).toHaveTextContent(/Default/));
});

test('a card whose last month is over is marked, and pays all the same, since its bank may have renewed it', async () => {
  // Month 11 of 2026 runs out at `Date.UTC(2026, 11, 1, 12)`, noon on 1 December, as months count
  // from 0 there. The test's clock has to be past that. The copy with `expYear` 2040 is still
  // valid.
  const card = { brand: 'visa', last4: '4242', expMonth: 11, expYear: 2026, cardId: 'old' };
  const list = [card, { ...card, last4: '5454', cardId: 'good', expYear: 2040 }];
  await openScreen(() => backend.answer('GET /payment/methods', { list, defaultPaymentMethodId: 'old' }));
  expect(rideMethod()).toBe('old');
  expect(screen.getByTestId('payment-card-4242')).toHaveTextContent(/Expired 11\/26/);
  await rider.press('payment-card-5454');
  expect(rideMethod()).toBe('good');
  await rider.press('payment-card-4242');
  expect(rideMethod()).toBe('old');
});

test('a new default card pays the next ride, although the earlier one has paid the last', async () => {
  await openScreen();
  // Books with the default card. Since nothing was chosen, `keepRideCard` also notes card-visa as
  // `unchosenId`, which lets `payWithDefaultCard` clear it later.
  keepRideCard({ cardId: 'card-visa', brand: 'visa', last4: '4242' });
  await rider.press(/^Manage$/);
  await rider.press('card-default-5454');
  await eventually(() => expect(rideMethod()).toBe('card-mastercard'));
});

test('a new default card leaves the next ride to the card that the rider has chosen for it', async () => {
  await openScreen();
  // Pressing the card sets `unchosenId` to null, so this counts as the rider's own choice,
  // although it is the same card as in the test before.
  await rider.press('payment-card-4242');
  await rider.press(/^Manage$/);
  await rider.press('card-default-5454');
  // Waits until the new default is confirmed; checked earlier, the ride's card would prove
  // nothing.
  await eventually(() => expect(toast()).toBe('PaymentMethodSetAsDefaultSuccessfully'));
  expect(rideMethod()).toBe('card-visa');
});

test('a card that was made the default pays, even when the list cannot be fetched afterwards', async () => {
  await openScreen();
  await rider.press(/^Manage$/);
  // Set after the list has loaded. The new default can then come only from the patch that
  // `handleSetDefaultPaymentMethod` makes to the cached list.
  backend.answer('GET /payment/methods', noNetwork);
  await rider.press('card-default-5454');
  await eventually(() => expect(toast()).toBe('PaymentMethodSetAsDefaultSuccessfully'));
  expect(rideMethod()).toBe('card-mastercard');
});

test('a deleted card is no choice any more, even when the list cannot be fetched', async () => {
  await openScreen();
  await rider.press('payment-card-5454');
  // Gives the choice time to become the default and the list to be fetched again before the
  // network goes.
  await pass(3000);
  backend.answer('GET /payment/methods', noNetwork);
  await settled(deleteCard('card-mastercard'));
  await pass(100);
  // Reads the stored choice itself. `rideMethod` would fall back to the default card and hide a
  // leftover.
  expect(selectSelectedPaymentMethod(store.getState())).toBeNull();
  expect(await rider.sees('payment-card-5454')).toBe(false);
});

// In both cases the card is really deleted and only the answer is spoilt, so `deleteCard` has to
// find out from the list that it is gone.
test.each(['answerLost', 'garbled'] as const)(
  'a card that is gone was deleted, although its answer was %s',
  async fault => {
    await openScreen();
    callFaults.failNext('DELETE /payment/methods/:cardId/delete', fault);
    await settled(deleteCard('card-mastercard'));
    await pass(100);
    expect(await rider.sees('payment-card-5454')).toBe(false);
  },
);

// In the first row the list still comes and holds the card, so the failure is certain. In the
// second the list fails too, `selectIsListKnown` is false, and the rider is told that the outcome
// is unknown.
test.each([
  ['still listed wasn’t deleted', undefined, 'CardNotDeleted'],
  ['not to be found out about may be gone', refusal(500), 'NotKnownWhetherItWentThrough'],
] as const)('a card that the backend fails to delete and that is %s', async (_, list, told) => {
  // Presses the second button of the confirmation, once, as a rider who agrees to the deletion
  // would.
  jest.spyOn(Alert, 'alert').mockImplementationOnce((_title, _text, buttons) => buttons?.[1]?.onPress?.());
  await openScreen(() => backend.answer('DELETE /payment/methods/:id/delete', refusal(500)));
  await rider.press(/^Manage$/);
  if (list) backend.answer('GET /payment/methods', list);
  await rider.press('card-delete-5454');
  await eventually(() => expect(toast()).toBe(told));
  expect(await rider.sees('payment-card-5454')).toBe(true);
});

test('a default that the backend refuses is told in an alert', async () => {
  const alert = jest.spyOn(Alert, 'alert');
  await openScreen(() => backend.answer(MAKE_DEFAULT, refusal()));
  await rider.press(/^Manage$/);
  await rider.press('card-default-5454');
  // The second argument of `Alert.alert` is its message. A refusal is a definite answer, so
  // `tellNotDefault` shows an alert and no toast.
  await eventually(() => expect(alert.mock.calls[0]?.[1]).toMatch(/couldn’t make this card your default/));
  expect(toast()).toBeUndefined();
});

test('each new card gets a setup intent of its own, and a closed sheet changes nothing', async () => {
  await openScreen();
  await rider.press('add_payment_card');
  expect(await rider.sees('stand-in', 5000)).toBe(true);
  await rider.press('header-back');
  await canAdd();
  // A closed sheet gives `Canceled`, which shows no toast and leaves the intent unused, so one
  // call is still the total.
  expect([toast(), backend.calls(INTENT).length]).toEqual([undefined, 1]);

  await add('card-amex');
  await add('card-declined');
  expect([await rider.sees('payment-card-0005'), await rider.sees('payment-card-0341')]).toEqual([
    true,
    true,
  ]);
});

// The columns are the test's name, how the list fails, what the rider does meanwhile, and the id
// that `addCard` gives in the end.
test.each([
  ['on a bad line pays once it is back', noNetwork, () => {}, 'card-amex'],
  ['while the backend is in trouble pays once that is over', refusal(502), () => {}, 'card-amex'],
  [
    'on a bad line doesn’t pay if the rider has chosen cash meanwhile, as before',
    noNetwork,
    () => choosePaymentMethod('cash'),
    undefined,
  ],
])('a card that was saved %s', async (_, trouble, choose, given) => {
  await openScreen();
  // Cash is chosen before the sheet opens, so it doesn't count as a choice made meanwhile. In the
  // third row the same value is chosen again, and that does count, because `watchPaymentMethod`
  // notes the act and not the value.
  choosePaymentMethod('cash');
  const adding = addCard({ primary: '#000000', onPrimary: '#FFFFFF' }, { failureText: '' });
  expect(await rider.sees('stand-in', 5000)).toBe(true);
  backend.answer('GET /payment/methods', trouble);
  await rider.press('stand-in-card-amex');
  // The card is saved by now but can't be listed, so `adding` is still waiting when the choice is
  // made.
  await pass(3000);
  choose();
  backend.answer('GET /payment/methods');
  expect((await settled(adding))?.cardId).toBe(given);
  expect(await rider.sees('payment-card-0005', 1000)).toBe(true);
});

// `saveCard` enables the tile again before `addCard` starts to wait for the list, so the second
// card can be saved while the first call is still pending.
test('while the backend can’t list the cards, another one can be added; all are listed once it can', async () => {
  await openScreen();
  backend.answer('GET /payment/methods', refusal(502));
  await add('card-amex');
  await add('card-declined');
  backend.answer('GET /payment/methods');
  expect([await rider.sees('payment-card-0341', 10_000), await rider.sees('payment-card-0005')]).toEqual([
    true,
    true,
  ]);
});

test('without a setup intent the rider is told and can try again; its secrets are never logged', async () => {
  // The JSON lacks its closing brace, so it can't be parsed, yet its text holds both secrets.
  const cutShort = new Response('{"ephemeralKey":"ek_live_1","setupIntentClientSecret":"seti_1_secret_2"');
  await openScreen(() => backend.answer(INTENT, cutShort));
  await rider.press('add_payment_card');
  await eventually(() => expect(toast()).toBe('CardSheetUnavailable'));
  // Shows that the failure did reach the log; without this, the next check would also pass on an
  // empty history.
  expect(JSON.stringify(appMonitor.history())).toContain('Failed to fetch setup intent data');
  expect(JSON.stringify(appMonitor.history())).not.toMatch(/ek_live|_secret_2/);

  backend.answer(INTENT);
  await add('card-amex');
  expect(toast()).toBe('CardAdded');
});

test('no card is left after a logout', async () => {
  await openScreen();
  await rider.press('payment-card-5454');
  // Lets the calls that the choice started finish before the logout.
  await pass(3000);
  screen.unmount();
  loggingOutUser(dispatch);
  const appKeys = keyValueStore.getAllKeys().filter(key => !key.startsWith('mock_'));
  // Looks through the whole store and the stored values, as a card's id may stay in either. Keys
  // that begin with `mock_` are left out.
  expect(JSON.stringify([store.getState(), appKeys.map(key => keyValueStore.getString(key))])).not.toMatch(
    /card-(visa|master)/,
  );
});

// The first row has no sign of testing and gives the live key. Each of the next four adds a single
// sign, and one is enough for the test key.
test.each([
  [{}, true, {}, 'live'],
  [{}, false, {}, 'test'],
  [{ paymentMode: 'TEST' }, true, {}, 'test'],
  [{ customerTags: { StripeSandboxAccount: 'PROD_SANDBOX_USER' } }, true, {}, 'test'],
  [{}, true, { SDK_ENV: 'sandbox' }, 'test'],
  [{}, false, { STRIPE_PUBLISHABLE_KEY_TEST: '' }, 'live'],
])('profile %j, live switch %s and settings %j give the %s key', (profile, isLive, more, key) => {
  // `SDK_ENV` starts as production, since any other value would by itself select the test key and
  // hide what the other columns do.
  const settings = {
    SDK_ENV: 'production',
    STRIPE_PUBLISHABLE_KEY: 'live',
    STRIPE_PUBLISHABLE_KEY_TEST: 'test',
    ...more,
  };
  jest.spyOn(settingsOfBuild, 'buildSetting').mockImplementation(name => Reflect.get(settings, name) ?? '');
  expect(getStripePublishableKeyFromEnv(profile, isLive)).toBe(key);
});
