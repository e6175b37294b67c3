import { dispatch } from '@/app/store/store';
import { sosActions } from '@/safety/sos/sos-slice';
import { startStory } from '@/testing/fresh-app';
import { eventually } from '@/testing/time';
import { createMockOrder, orderIdOfLink, settleMockOrder } from './mock-backend/payments/mock-orders';
import { mockAlarms } from './mock-backend/safety/mock-alarms';
import { unbalanced } from './unbalanced';

test('the books tell of a ride, an SOS and an order that the app knows nothing of', async () => {
  await startStory('riding');
  // No screen is mounted, so nobody has asked for the ride.
  await eventually(() => expect(unbalanced()).toEqual([expect.stringContaining("doesn't know the ride")]));
  const { id } = mockAlarms.add({});
  const orderId = orderIdOfLink(createMockOrder(10).payment_links.web);
  settleMockOrder(orderId, 'pending');
  expect(unbalanced().slice(1)).toEqual([
    `the open SOS ${id} isn't shown`,
    `the bank has the order ${orderId}, and nobody follows it`,
  ]);
  dispatch(sosActions.setSosId(id));
  settleMockOrder(orderId, 'paid');
  expect(unbalanced()).toHaveLength(1);
  settleMockOrder(orderId, 'paid');
  expect(unbalanced().at(-1)).toBe(`${orderId} was paid more than once`);
});
