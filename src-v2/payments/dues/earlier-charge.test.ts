/*
 * Checks that an open charge saved in either of two older shapes is taken over at the start, and
 * that it doesn't come back once it has ended.
 */
import { keyValueStore } from '@/platform/storage/key-value-store';

const since = Date.now();
const save = (slice: string, state: object) =>
  keyValueStore.set(`saved_state_${slice}`, JSON.stringify({ version: 1, state }));

/**
 * The old state is read while the slice module loads, so the modules must be loaded anew. The
 * storage is handed over as the same object, or the saved state would be lost.
 */
function restart() {
  jest.resetModules();
  jest.doMock('@/platform/storage/key-value-store', () => ({ keyValueStore }));
  const { store } = require('@/app/store/store') as typeof import('@/app/store/store');
  const { chargeEnded, selectOpenCharge } = require('./open-charge') as typeof import('./open-charge');
  return { open: () => selectOpenCharge(store.getState()), end: () => store.dispatch(chargeEnded()) };
}

test.each([
  ['names no order', () => save('dues', { namelessCharge: { since, rideIds: ['r-1'] } }), undefined],
  [
    'names an order',
    () => save('orders', { list: [{ orderId: 'o-1', source: 'dues', stage: 'withBank', openedAt: since }] }),
    'o-1',
  ],
])('a charge that %s and was with the bank before an update is still open, once', (_, leave, orderId) => {
  for (const key of keyValueStore.getAllKeys()) keyValueStore.remove(key);
  leave();
  const app = restart();
  expect(app.open()).toMatchObject({ since, isWithBank: true, ...(orderId && { orderId }) });
  app.end();
  expect(restart().open()).toBeUndefined();
});
