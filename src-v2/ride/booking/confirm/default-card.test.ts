import { setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { dispatch, store } from '@/app/store/store';
import { backend, noNetwork } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { searchActions } from '../../search/record/search-slice';
import { confirmRide } from './confirm-ride';

const SELECT = 'POST /estimate/:id/select2';
const estimate = {
  ...{ id: 'estimate-1', tripMode: 'DynamicOffer', tripCategory: 'OneWay', serviceTierShortDesc: 'Auto' },
  ...{ cost: 100, estimatedFareWithCurrency: { amount: 100, currency: 'INR' } },
  ...{ fareBreakup: [], smartTipSuggestion: {} },
} as unknown as PricingItem;

function chooseEstimate() {
  freshApp();
  turn('setSwitch', 'enableStripePayments', true);
  backend.answer(SELECT, {});
  dispatch(setToken('rider-1'));
  dispatch(userActions.setSearchId({ id: 'rider-1', payload: 'search-1' }));
  dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [estimate] }));
  dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [estimate] }));
}

test('a rider who books before their cards are known pays with the default card', async () => {
  chooseEstimate();
  const cards = backend.hold('GET /payment/methods');
  void confirmRide();
  await pass(1000);
  const card = { cardId: 'card-visa', brand: 'visa', last4: '4242', expMonth: 1, expYear: 2030 };
  cards[0]?.answer({ list: [card], defaultPaymentMethodId: 'card-visa' });
  await pass(1000);
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentMethodId: 'card-visa' }]);
});

test('while the cards can’t be loaded no ride goes out in cash, unless the rider says so', async () => {
  chooseEstimate();
  backend.hold('GET /payment/methods');
  expect(await settled(confirmRide())).toBe(false);
  expect([backend.calls(SELECT), toasts()]).toEqual([[], ['NotBookedWithoutCards']]);
  store.getState().session.toastProps.buttons?.[0]?.onPress();
  await settled(confirmRide());
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentInstrument: { instrumentType: 'Cash' } }]);
});

test('a ride in cash can be boosted while the cards can’t be loaded', async () => {
  chooseEstimate();
  backend.answer('GET /payment/methods', noNetwork);
  await settled(confirmRide({ itemIds: [estimate.id], tip: 10 }));
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentInstrument: { instrumentType: 'Cash' } }]);
});
