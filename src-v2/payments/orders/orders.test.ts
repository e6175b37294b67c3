/*
 * Checks which orders outlive a restart, a logout and a change of rider on one device. A restart
 * loads the modules anew over a storage object that stays, so only what was saved can carry over.
 * The first test has to fill that storage before it restarts, because the slice takes over earlier
 * orders while it is being imported. Both tests read through ordersOf, so they see what the
 * present rider would.
 */
import { keyValueStore } from '@/platform/storage/key-value-store';

/** Starts the app anew on the same device. */
function restart() {
  jest.resetModules();
  jest.doMock('@/platform/storage/key-value-store', () => ({ keyValueStore }));
  // Required after the reset, not imported at the top, so that slice, store and session come from
  // the same new registry and dispatch reaches the store that the slice has joined.
  const orders: typeof import('./orders-slice') = require('./orders-slice');
  const { dispatch, store }: typeof import('@/app/store/store') = require('@/app/store/store');
  const {
    authValidation,
  }: typeof import('@/auth/session/auth-validation') = require('@/auth/session/auth-validation');
  const { loggingOutUser }: typeof import('@/auth/session/log-out') = require('@/auth/session/log-out');
  return {
    ...orders,
    dispatch,
    found: () => orders.ordersOf(store.getState()).map(({ orderId, stage }) => `${orderId} ${stage}`),
    order: (id: string) => orders.ordersOf(store.getState()).find(({ orderId }) => orderId === id),
    signIn: (id: string) =>
      authValidation({ token: `token-of-${id}`, isPersonBlocked: false, person: { id } }, { channel: 'otp' }),
    logOut: () => loggingOutUser(dispatch),
  };
}
const save = (slice: string, state: object) =>
  keyValueStore.set(`saved_state_${slice}`, JSON.stringify({ version: 1, state }));

beforeEach(() => {
  for (const key of keyValueStore.getAllKeys()) keyValueStore.remove(key);
  jest.spyOn(console, 'warn').mockImplementation();
});

test.each([
  [
    'tickets',
    () => {
      const open = [{ orderId: 'o1', tripKey: 'trip', amount: 20, openedAt: Date.now(), riderId: 'asha' }];
      save('ticketOrders', { open, unpaid: {}, awaited: {} });
      save('openOrders', { bySource: { journeyPayment: 'o1' }, riders: { o1: 'asha' } });
      return { source: 'journeyPayment', wish: 'trip', amount: 20 };
    },
  ],
  [
    'a pass',
    () => {
      const pass = { tripKey: 'pass:1', amount: 600, domainType: 'FRFSPassPurchase' };
      save('ticketOrders', { open: [{ orderId: 'o1', ...pass, openedAt: Date.now(), riderId: 'asha' }] });
      return { wish: 'pass:1', domainType: 'FRFSPassPurchase' };
    },
  ],
  [
    'event tickets',
    () => {
      save('eventOrders', {
        open: [{ orderId: 'o1', wish: 'concert', openedAt: Date.now(), riderId: 'asha' }],
      });
      return { source: 'eventTicket', wish: 'concert' };
    },
  ],
  [
    'a deposit',
    () => {
      // Only the flow and the rider are saved here, without a wish or an opening time, and the
      // whole key becomes the source.
      save('openOrders', { bySource: { 'bookingDeposit/b-1': 'o1' }, riders: { o1: 'asha' } });
      return { source: 'bookingDeposit/b-1' };
    },
  ],
])('an order for %s that an earlier release has left with the bank is found, once', (_, leave) => {
  const expected = leave();
  const app = restart();
  // Nobody is signed in yet, and an order that names a rider is hidden from everybody else.
  expect(app.found()).toEqual([]);
  app.signIn('asha');
  expect(app.order('o1')).toMatchObject({ ...expected, stage: 'withBank' });
  app.dispatch(app.forgetOrder('o1'));
  // The second start must not bring the forgotten order back from the old entries.
  const next = restart();
  next.signIn('asha');
  expect(next.found()).toEqual([]);
});

test('each rider finds their own orders again, whatever another one buys meanwhile', () => {
  const app = restart();
  for (const [id, orderId] of [
    ['asha', 'o1'],
    ['nila', 'o2'],
  ] as const) {
    app.signIn(id);
    // Flow and wish are the same for both riders, so only riderId keeps o2 from replacing o1.
    app.dispatch(app.orderOpened({ orderId, source: 'eventTicket', wish: 'concert' }));
    app.dispatch(app.orderReached(orderId, 'withBank'));
    expect(app.found()).toEqual([`${orderId} withBank`]);
    app.logOut();
  }
  app.signIn('asha');
  expect(app.found()).toEqual(['o1 withBank']);
});
