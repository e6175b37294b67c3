/*
 * Checks which payment method a ride request goes out with, depending on when the rider's cards
 * become known. Each test sets up a fresh app with one chosen estimate, scripts the backend's
 * answer to the card list, calls confirmRide and then reads the recorded request bodies. Between
 * them the tests cover lists that are late, refused, empty or never answered, and the two cases
 * that go ahead without a list: ambulances and boosts. Time is moved on by pass and settled, so
 * the order of scripting, calling and passing matters.
 */
import { setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { dispatch, store } from '@/app/store/store';
import { addCard } from '@/payments/cards/add-card';
import { cardsApi } from '@/payments/cards/card-endpoints';
import {
  selectRidePaymentMethod,
  updatePaymentMethods,
  watchPaymentMethod,
} from '@/payments/cards/saved-cards';
import { cardSheet } from '@/platform/card-sheet/card-sheet';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { selectActivePreferences } from '../../search/preferences/active-preferences';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { selectIsAutoAssign } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { confirmRide } from './confirm-ride';

const SELECT = 'POST /estimate/:id/select2';
const CARDS = 'GET /payment/methods';
const CONFIRM = 'POST /rideSearch/quotes/:id/confirm';
const estimate = {
  id: 'estimate-1',
  tripMode: 'DynamicOffer',
  tripCategory: 'OneWay',
  serviceTierShortDesc: 'Auto',
  cost: 100,
  estimatedFareWithCurrency: { amount: 100, currency: 'INR' },
  fareBreakup: [],
  smartTipSuggestion: {},
} as unknown as PricingItem;

const visa = { cardId: 'card-visa', brand: 'visa', last4: '4242', expMonth: 1, expYear: 2030 };
const visaAlone = { list: [visa], defaultPaymentMethodId: visa.cardId };

/**
 * freshApp has to come first, since the switch, the backend answer and the store entries that
 * follow belong to the new app. The search id is set on the rider because confirmRide finds its
 * search through it. The card list is left unscripted for each test to decide.
 */
function chooseEstimate(changes: Partial<PricingItem> = {}) {
  freshApp();
  const item = { ...estimate, ...changes };
  turn('setSwitch', 'enableStripePayments', true);
  backend.answer(SELECT, {});
  dispatch(setToken('rider-1'));
  dispatch(userActions.setSearchId({ id: 'rider-1', payload: 'search-1' }));
  dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [item] }));
  dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [item] }));
}

test('where no card was chosen, a rider who books before their cards are known pays with the default card', async () => {
  chooseEstimate();
  // The held requests show up in this array once they are made, so it is read only after time has
  // passed. If confirmRide had asked for no cards, nothing would be answered here.
  const cards = backend.hold(CARDS);
  void confirmRide();
  await pass(1000);
  cards[0]?.answer(visaAlone);
  await pass(1000);
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentMethodId: 'card-visa' }]);
});

test('while the cards can’t be loaded no ride goes out in cash, unless the rider says so', async () => {
  chooseEstimate();
  backend.hold(CARDS);
  // Taken before the booking, so that it notices a change made by the failed attempt. In
  // ask-for-ride, payment throws "cards-unknown" before it starts its own watch or keeps a card.
  const isPaymentUntouched = watchPaymentMethod();
  expect(await settled(confirmRide())).toBe(false);
  expect([backend.calls(SELECT), toasts()]).toEqual([[], ['NotBookedWithoutCards']]);
  // Else a card that is just being added wouldn't become the ride's.
  expect(isPaymentUntouched()).toBe(true);
  // The list is still held, so only this press on the toast's first button can explain why the
  // second attempt goes out, and in cash.
  store.getState().session.toastProps.buttons?.[0]?.onPress();
  await settled(confirmRide());
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentInstrument: { instrumentType: 'Cash' } }]);
});

test.each([
  ['a card', visaAlone, visa],
  ['cash, as there is none', { list: [] }, null],
])(
  'once the cards are there, and the next try goes out with %s, nothing else is offered any more',
  async (_, cards, paid) => {
    chooseEstimate();
    backend.answer(CARDS, refusal(502));
    await settled(confirmRide());
    // The buttons are kept from the first toast, as the test presses one of them after the toast
    // has gone.
    const { visible, buttons } = store.getState().session.toastProps;
    expect(visible).toBe(true);
    backend.answer(CARDS, cards);
    await settled(confirmRide());
    expect(backend.bodies(SELECT)).toHaveLength(1);
    // For the rider without cards, paid is null, so this expects no payment method id at all.
    expect(backend.bodies(SELECT)[0].paymentMethodId).toBe(paid?.cardId);
    expect(store.getState().session.toastProps.visible).toBe(false);
    // It may be hit while it leaves.
    buttons?.[0]?.onPress();
    // A late press must not turn the ride by card into a cash one.
    expect(selectRidePaymentMethod(store.getState())).toEqual(paid);
  },
);

test.each(['DynamicOffer', 'StaticOffer'] as const)(
  'an ambulance (%s) doesn’t wait for the cards',
  async tripMode => {
    chooseEstimate({ tripMode, serviceTierType: 'AMBULANCE_TAXI' });
    backend.hold(CARDS);
    void confirmRide();
    await pass(1000);
    // An estimate goes to one endpoint and a fixed fare to the other, so the calls of both are
    // added up: exactly one request, whichever way the ride is booked.
    expect([...backend.calls(SELECT), ...backend.calls(CONFIRM)]).toHaveLength(1);
  },
);

test('an ambulance comes without a choice among offers, which other rides leave to the rider', async () => {
  for (const serviceTierType of ['AMBULANCE_TAXI', 'SEDAN'] as const) {
    // This starts a fresh app in each round, so the ambulance's booking can't affect the sedan's.
    chooseEstimate({ serviceTierType });
    backend.answer(CARDS, { list: [] });
    dispatch(searchActions.setIsAutoAssign({ id: 'search-1', payload: false }));
    await settled(confirmRide());
    const isAssigned = serviceTierType !== 'SEDAN';
    expect(backend.bodies(SELECT)).toMatchObject([{ autoAssignEnabled: isAssigned }]);
    expect(selectIsAutoAssign(store.getState())).toBe(isAssigned);
    // The next ride is booked as the rider likes it.
    expect(selectActivePreferences(store.getState()).isAutoAssign).toBe(false);
  }
});

test.each([
  ['could not be fetched at first', [refusal(502), visaAlone], 1500],
  ['comes late', [visaAlone], 3000],
])('the first card of a rider pays, although the list with it %s', async (_, lists, answerMs) => {
  chooseEstimate();
  backend.answer(CARDS, { list: [] });
  // The app first learns that there are no cards. The booking below must not rely on that empty
  // list once a card has been added.
  await settled(updatePaymentMethods());
  backend.answer(CARDS, ...lists);
  backend.delay(CARDS, answerMs);
  const secrets = { customerId: 'customer', ephemeralKey: 'key', setupIntentClientSecret: 'secret' };
  backend.answer('GET /payment/intent/setup', secrets);
  void dispatch(cardsApi.endpoints.paymentIntentSetupGet.initiate());
  jest.spyOn(cardSheet, 'initPaymentSheet').mockResolvedValue({});
  jest.spyOn(cardSheet, 'presentPaymentSheet').mockResolvedValue({});
  void addCard({ primary: '#000000', onPrimary: '#FFFFFF' }, { failureText: '' });
  // With a delay of 3000 ms the list can't have arrived after these 2000 ms, so confirmRide has to
  // wait for it rather than book in cash.
  await pass(2000);
  await settled(confirmRide());
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentMethodId: 'card-visa' }]);
});

test.each([
  ['is asked for again', []],
  ['can’t be asked for again', [noNetwork]],
])('who has no card books in cash at once, also while the list of cards %s', async (_, failures) => {
  chooseEstimate();
  backend.answer(CARDS, { list: [] }, ...failures);
  // Runs once more than there are failures: the first round brings the empty list, and with one
  // failure a second round fails. The empty list that was learnt first must still count.
  for (let time = 0; time <= failures.length; time++) await settled(updatePaymentMethods());
  backend.hold(CARDS);
  // This refresh stays open, as the list is now held. The booking must go out within the next
  // second all the same.
  void updatePaymentMethods();
  void confirmRide();
  await pass(1000);
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentInstrument: { instrumentType: 'Cash' } }]);
});

test('a ride in cash can be boosted while the cards can’t be loaded', async () => {
  chooseEstimate();
  backend.answer(CARDS, noNetwork);
  // The argument makes this a boost, which payment treats as a search under way, so unknown cards
  // don't stop it. The same booking without a boost would be refused as "cards-unknown".
  await settled(confirmRide({ itemIds: [estimate.id], tip: 10 }));
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentInstrument: { instrumentType: 'Cash' } }]);
});
