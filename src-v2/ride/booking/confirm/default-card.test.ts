import { setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { dispatch, store } from '@/app/store/store';
import {
  selectRidePaymentMethod,
  updatePaymentMethods,
  watchPaymentMethod,
} from '@/payments/cards/saved-cards';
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
  const cards = backend.hold('GET /payment/methods');
  void confirmRide();
  await pass(1000);
  cards[0]?.answer({ list: [visa], defaultPaymentMethodId: visa.cardId });
  await pass(1000);
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentMethodId: 'card-visa' }]);
});

test('while the cards can’t be loaded no ride goes out in cash, unless the rider says so', async () => {
  chooseEstimate();
  backend.hold('GET /payment/methods');
  const isPaymentUntouched = watchPaymentMethod();
  expect(await settled(confirmRide())).toBe(false);
  expect([backend.calls(SELECT), toasts()]).toEqual([[], ['NotBookedWithoutCards']]);
  // Else a card that is just being added wouldn't become the ride's.
  expect(isPaymentUntouched()).toBe(true);
  store.getState().session.toastProps.buttons?.[0]?.onPress();
  await settled(confirmRide());
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentInstrument: { instrumentType: 'Cash' } }]);
});

test.each([
  ['a card', { list: [visa], defaultPaymentMethodId: visa.cardId }, visa],
  ['cash, as there is none', { list: [] }, null],
])(
  'once the cards are there, and the next try goes out with %s, nothing else is offered any more',
  async (_, cards, paid) => {
    chooseEstimate();
    backend.answer('GET /payment/methods', refusal(502));
    await settled(confirmRide());
    const { visible, buttons } = store.getState().session.toastProps;
    expect(visible).toBe(true);
    backend.answer('GET /payment/methods', cards);
    await settled(confirmRide());
    expect(backend.bodies(SELECT)).toHaveLength(1);
    expect(backend.bodies(SELECT)[0].paymentMethodId).toBe(paid?.cardId);
    expect(store.getState().session.toastProps.visible).toBe(false);
    // It may be hit while it leaves.
    buttons?.[0]?.onPress();
    expect(selectRidePaymentMethod(store.getState())).toEqual(paid);
  },
);

test.each(['DynamicOffer', 'StaticOffer'] as const)(
  'an ambulance (%s) doesn’t wait for the cards',
  async tripMode => {
    chooseEstimate({ tripMode, serviceTierType: 'AMBULANCE_TAXI' });
    backend.hold('GET /payment/methods');
    void confirmRide();
    await pass(1000);
    expect([...backend.calls(SELECT), ...backend.calls(CONFIRM)]).toHaveLength(1);
  },
);

test('an ambulance comes without a choice among offers, which other rides leave to the rider', async () => {
  for (const serviceTierType of ['AMBULANCE_TAXI', 'SEDAN'] as const) {
    chooseEstimate({ serviceTierType });
    backend.answer('GET /payment/methods', { list: [] });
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
  ['could not be fetched when it was saved', refusal(502), async () => {}],
  ['is only being fetched again', refusal(502), updatePaymentMethods],
  ['is only being fetched', { list: [] }, updatePaymentMethods],
])('the first card of a rider pays, although the list %s', async (_, last, begin) => {
  chooseEstimate();
  for (const answer of [{ list: [] }, last]) {
    backend.answer('GET /payment/methods', answer);
    await settled(updatePaymentMethods());
  }
  const asked = backend.hold('GET /payment/methods');
  void begin();
  await pass(100);
  const booking = confirmRide();
  await pass(1000);
  asked[0]?.answer({ list: [visa], defaultPaymentMethodId: visa.cardId });
  await settled(booking);
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentMethodId: 'card-visa' }]);
});

test('a ride in cash can be boosted while the cards can’t be loaded', async () => {
  chooseEstimate();
  backend.answer('GET /payment/methods', noNetwork);
  await settled(confirmRide({ itemIds: [estimate.id], tip: 10 }));
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentInstrument: { instrumentType: 'Cash' } }]);
});
