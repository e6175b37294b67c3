import { paymentCustomer } from '@/api/samples/account';
import { quietly } from '@/app/async/quietly';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { deepNestedMerge } from '@/config/remote/deep-merge';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { selectNewFeatureFlags } from '@/config/selectors';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import type { MockFeature } from '../mock-feature';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { button, opener, readout, switchFor } from '../panel-controls';
import { currentBooking } from '../ride/routes/booking-routes';
import { scenarioEngine } from '../scenario-engine';
import { mockCharges } from './ledger';
import { cardRoutes, setupIntentFails } from './mock-cards';
import { addDue, chargeGetsNoAnswer, duesRoutes } from './mock-dues';
import { createMockOrder, mockOrder, mockOrders, orderStatusAnswer, settleMockOrder } from './mock-orders';
import { installPaymentStandIns, realProviders, upiStatusNeverComes } from './stand-ins';
import { payTestOrder, resumeTestPurchase, testPurchaseReport } from './test-purchase';

const FLAGS = 'new_feature_flags_by_app';

const cardsSwitch = switchFor({
  name: 'enableStripePayments',
  label: 'Cards and dues',
  hint: 'For the running edition',
  // Reads the flag as the app sees it, through the store, while the setter writes it to the remote
  // config.
  get: () => selectNewFeatureFlags(store.getState()).enableStripePayments,
  set(enableStripePayments) {
    // Flags are nested under the edition's name, so the new value is merged into the whole text.
    // Writing this object alone would drop the flags of the other editions.
    const flags = { [store.getState().session.appName]: { enableStripePayments } };
    setRemoteValue(
      FLAGS,
      JSON.stringify(deepNestedMerge(safeJsonParse(remoteConfig.getText(FLAGS), {}), flags)),
    );
  },
});

async function createRideOrder({ params }: MockRequest) {
  // Amount and currency are those of the current booking, whichever ride the path names. The ride
  // id from the path only labels the order.
  const { amount, currency } = (await currentBooking()).estimatedFareWithCurrency;
  return createMockOrder(amount, undefined, {
    currency,
    description: `Ride ${params.rideId}`,
    entityId: params.rideId,
  });
}

function orderStatus({ params }: MockRequest) {
  // A missing id is looked up as an empty one. An order that isn't found gets a 400 answer instead
  // of an exception.
  const order = mockOrder(params.orderId ?? '');
  return order ? orderStatusAnswer(order) : refused(400, 'PAYMENT_ORDER_NOT_FOUND', 'No such order');
}

/**
 * Goes through every order but touches pending ones only, so an order that was already settled
 * keeps its outcome.
 */
function settlePendingOrders(state: 'paid' | 'failed') {
  for (const order of mockOrders()) if (order.state === 'pending') settleMockOrder(order.id, state);
}

/** A ride whose payment fails leaves its fare due, where there are cards to clear it with. */
async function noteFailedPayment() {
  const { name, currentPhase, rideId } = scenarioEngine.getState();
  // The phase PAYMENT_FAILED counts in any scenario, while RIDE_COMPLETED counts only in the one
  // named paymentFailed. An ordinary completed ride therefore leaves no due.
  const hasFailed =
    currentPhase === 'PAYMENT_FAILED' || (name === 'paymentFailed' && currentPhase === 'RIDE_COMPLETED');
  // This runs on each change the engine tells of, so one ride can reach addDue more than once,
  // with the same id.
  if (hasFailed && rideId && cardsSwitch.get())
    addDue(rideId, (await currentBooking()).estimatedFareWithCurrency.amount);
}

/**
 * Ends the subscription of the latest install.
 */
let stopWatchingRides: (() => void) | undefined;

/**
 * Gives back a function, so that nothing is switched on or owed until the story is prepared. The
 * amount has no currency of its own: 185 and 12.5 are passed on as they are.
 */
const withDues = (amount: number) => () => {
  cardsSwitch.set(true);
  addDue('mock-ride-unpaid', amount);
};

const getPaymentRoutes = () => [
  ...cardRoutes,
  ...duesRoutes,
  createRoute('GET', '/payment/customer', paymentCustomer),
  createRoute('POST', '/payment/:rideId/createOrder', createRideOrder),
  createRoute('GET', '/payment/:orderId/status', orderStatus),
];

export const paymentsMock: MockFeature = {
  routes: getPaymentRoutes(),
  install() {
    installPaymentStandIns();
    // Drops the listener of an earlier install. Otherwise each further install would add one more,
    // and every failed payment would be noted by all of them.
    stopWatchingRides?.();
    stopWatchingRides = scenarioEngine.subscribe(
      () => void quietly('The failed payment was not noted:', noteFailedPayment),
    );
    // Does nothing when no test order is open or when one is already being followed.
    resumeTestPurchase();
  },
  panel: {
    subject: 'Payments',
    sections: {
      'Pay an order': [
        opener('With a fare', () => payTestOrder('fare')),
        opener('With a route', () => payTestOrder('route')),
        opener('With a plain text', () => payTestOrder('text')),
        opener('Without a summary', () => payTestOrder('none')),
        opener('Without a link', () => payTestOrder('noLink')),
        readout(() => Object.values(testPurchaseReport())),
      ],
      'Pending orders': [
        button('The bank confirms', () => settlePendingOrders('paid')),
        button('The bank declines', () => settlePendingOrders('failed')),
      ],
      Cards: [
        cardsSwitch,
        setupIntentFails,
        chargeGetsNoAnswer,
        opener('Payment methods', () => navigate('showPaymentScreen')),
      ],
      'UPI and hosted sections': [
        upiStatusNeverComes,
        opener('Bus tickets section', () => navigate('baseHybridFlow', { viewParam: 'bt' })),
      ],
      Providers: [realProviders],
      Ledger: [
        readout(() =>
          mockCharges().map(({ paidFor, amount, method }) => `${amount} for ${paidFor}, ${method}`),
        ),
      ],
    },
  },
  stories: [
    { id: 'hosted-section', title: 'A section of the payment SDK', open: () => navigate('favouritesScreen') },
    {
      id: 'pay-order',
      title: 'Pay an order',
      hint: 'Each test method ends in its own way',
      // Called without a form, so the order gets the default summary, the one with a fare.
      open: () => payTestOrder(),
    },
    {
      id: 'saved-cards',
      title: 'Cash and saved cards',
      // Cards must be on before the screen opens, so this belongs to the preparation.
      prepare: () => cardsSwitch.set(true),
      open: () => navigate('showPaymentScreen'),
    },
    {
      id: 'payment-fails',
      title: 'Payment fails',
      hint: 'Clear the dues, or try to book first',
      prepare: withDues(185),
    },
    {
      id: 'payment-fails-euro',
      title: 'Payment fails in Amsterdam',
      edition: 'corvane',
      city: 'amsterdam',
      prepare: withDues(12.5),
    },
  ],
  controls: { payTestOrder, testPurchaseReport, settlePendingOrders, charges: mockCharges },
};
