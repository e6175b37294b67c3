/*
 * Plays the payment service: a stored wallet of cards, an order for the ride's fare, its status,
 * tips and dues. Card changes go through the stored record, so the next list of methods shows
 * them. Orders aren't kept anywhere: the status is made up from the id in the request.
 */
import { paymentCustomer } from '@/api/samples/account';
import type { MockFeature } from '../mock-feature';
import { createRoute, type MockRequest } from '../mock-routes';
import { later, moneyOf } from '../ride/estimates';
import { mockTrip } from '../ride/mock-trip';
import { currentBooking } from '../ride/routes/booking-routes';
import { storedRecord } from '../stored-record';

const wallet = storedRecord('saved_cards', {
  defaultPaymentMethodId: 'card-visa',
  list: [
    { cardId: 'card-visa', brand: 'visa', last4: '4242', expMonth: 8, expYear: 2030, country: 'IN' },
    { cardId: 'card-mastercard', brand: 'mastercard', last4: '5454', expMonth: 3, expYear: 2029 },
  ],
});

const TOKEN_MS = 15 * 60_000;
const done = { result: 'Success' };
/**
 * A function and not a constant, because the routes are built once on loading while the trip, and
 * with it the currency, can change later.
 */
const currency = () => moneyOf(mockTrip.get()).currency;

/** What the payment page needs to ask for the ride's fare. */
async function createOrder({ params }: MockRequest) {
  // The fare comes from the current booking, whatever ride the path names; `params.rideId` only
  // reaches the description.
  const { amount } = (await currentBooking()).estimatedFareWithCurrency;
  const orderId = `mock-order-${Date.now()}`;
  const { clientAuthToken, customerId } = paymentCustomer;
  // The amount goes out as text with two decimals, 120 as "120.00", and the token expires 15
  // minutes from now.
  const payload = {
    ...{ orderId, clientAuthToken, customerId, currency: currency() },
    amount: amount.toFixed(2),
    clientAuthTokenExpiry: later(TOKEN_MS),
    description: `Ride ${params.rideId}`,
  };
  const order = { id: orderId, order_id: orderId, status: 'NEW' };
  // The same payload goes out under both keys.
  return { ...order, sdk_payload: { payload }, sdk_payload_json: { payload } };
}

/**
 * Any order id counts as paid at once, even one that was never created.
 */
const paidOrder = ({ params }: MockRequest) => ({
  tag: 'PaymentStatus',
  domainEntityId: params.orderId,
  paymentFulfillmentStatus: 'FulfillmentSucceeded',
  refunds: [],
  status: 'SUCCESS',
  txnUUID: `mock-txn-${params.orderId}`,
});

export const getPaymentRoutes = () => [
  createRoute('GET', 'payment/methods', () => wallet.get()),
  createRoute('POST', 'payment/methods/:cardId/makeDefault', ({ params }) => {
    // The id isn't checked against the list.
    wallet.update({ defaultPaymentMethodId: params.cardId });
    return done;
  }),
  createRoute('DELETE', 'payment/methods/:cardId/delete', ({ params }) => {
    // An unknown id removes nothing and still gets the same answer.
    wallet.update({ list: wallet.get().list.filter(({ cardId }) => cardId !== params.cardId) });
    return done;
  }),
  createRoute('GET', 'payment/customer', paymentCustomer),
  createRoute('POST', 'payment/:rideId/createOrder', createOrder),
  createRoute('GET', 'payment/:orderId/status', paidOrder),
  createRoute('POST', 'payment/:rideId/addTip', done),
  createRoute('GET', 'payment/getDueAmount', () => ({ totalDueAmount: 0, currency: currency(), rides: [] })),
  createRoute('POST', 'payment/clearDues', () => ({
    ...{ amountCleared: 0, currency: currency(), ridesCleared: [], status: 'SUCCESS' },
    ...{ errorMessage: null, orderId: null },
  })),
];

export const paymentsMock: MockFeature = { routes: getPaymentRoutes() };
