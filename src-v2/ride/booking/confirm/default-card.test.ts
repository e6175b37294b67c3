import { setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { dispatch } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { searchActions } from '../../search/record/search-slice';
import { confirmRide } from './confirm-ride';

const SELECT = 'POST /estimate/:id/select2';
const estimate = {
  ...{ id: 'estimate-1', tripMode: 'DynamicOffer', tripCategory: 'OneWay', serviceTierShortDesc: 'Auto' },
  ...{ cost: 100, estimatedFareWithCurrency: { amount: 100, currency: 'INR' } },
  ...{ fareBreakup: [], smartTipSuggestion: {} },
} as unknown as PricingItem;

test('a rider who books before their cards are known pays with the default card', async () => {
  freshApp();
  turn('setSwitch', 'enableStripePayments', true);
  backend.answer(SELECT, {});
  const cards = backend.hold('GET /payment/methods');
  dispatch(setToken('rider-1'));
  dispatch(userActions.setSearchId({ id: 'rider-1', payload: 'search-1' }));
  dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [estimate] }));
  dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [estimate] }));
  void confirmRide();
  await pass(1000);
  const card = { cardId: 'card-visa', brand: 'visa', last4: '4242', expMonth: 1, expYear: 2030 };
  cards[0]?.answer({ list: [card], defaultPaymentMethodId: 'card-visa' });
  await pass(1000);
  expect(backend.bodies(SELECT)).toMatchObject([{ paymentMethodId: 'card-visa' }]);
});
