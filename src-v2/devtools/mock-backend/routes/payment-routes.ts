import { paymentCustomer } from '@/api/samples/account';
import { createRoute, type MockRequest } from '../mock-routes';
import { moneyOf } from '../ride/estimates';
import { mockTrip } from '../ride/mock-trip';
import { storedRecord } from '../stored-record';
import { currentBooking } from './booking-routes';

const wallet = storedRecord('saved_cards', {
  defaultPaymentMethodId: 'card-visa',
  list: [
    { cardId: 'card-visa', brand: 'visa', last4: '4242', expMonth: 8, expYear: 2030, country: 'IN' },
    { cardId: 'card-mastercard', brand: 'mastercard', last4: '5454', expMonth: 3, expYear: 2029 },
  ],
});

const done = { result: 'Success' };
const currency = () => moneyOf(mockTrip.get()).currency;

async function createOrder({ params }: MockRequest) {
  const { amount } = (await currentBooking()).estimatedFareWithCurrency;
  const orderId = `mock-order-${Date.now()}`;
  return { orderId, rideId: params.rideId, amount, currency: currency(), status: 'CREATED' };
}

export const getPaymentRoutes = () => [
  createRoute('GET', 'payment/methods', () => wallet.get()),
  createRoute('POST', 'payment/methods/:cardId/makeDefault', ({ params }) => {
    wallet.update({ defaultPaymentMethodId: params.cardId });
    return done;
  }),
  createRoute('DELETE', 'payment/methods/:cardId/delete', ({ params }) => {
    wallet.update({ list: wallet.get().list.filter(({ cardId }) => cardId !== params.cardId) });
    return done;
  }),
  createRoute('GET', 'payment/customer', paymentCustomer),
  createRoute('POST', 'payment/:rideId/createOrder', createOrder),
  createRoute('GET', 'payment/:orderId/status', ({ params }) => ({
    orderId: params.orderId,
    status: 'SUCCESS',
    transactionId: `mock-txn-${Date.now()}`,
  })),
  createRoute('POST', 'payment/:rideId/addTip', done),
  createRoute('GET', 'payment/getDueAmount', () => ({ totalDueAmount: 0, currency: currency(), rides: [] })),
  createRoute('POST', 'payment/clearDues', () => ({
    ...{ amountCleared: 0, currency: currency(), ridesCleared: [], status: 'SUCCESS' },
    ...{ errorMessage: null, orderId: null },
  })),
];
