/*
 * Runs a whole purchase with a mocked payment page, to see that an order arriving long after the
 * loader's limit is not paid.
 */
import { payOrder } from '@/payments/orders/pay-order';
import { freshApp } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { type Road, runPurchase } from './run-purchase';
import type { Booking } from './step';

jest.mock('@/payments/orders/pay-order');

test('no payment page opens by itself when a phone is taken up that was locked before the order came', async () => {
  freshApp();
  const answers = [{ is: 'waiting' }, { is: 'payable', order: {} }] as Booking[];
  const road = {
    subject: 'Home to work',
    amount: 30,
    authorize: async () => true,
    confirmBooking: async () => ({ is: 'waiting' }),
    poll: async () => answers.shift(),
  } as unknown as Road;
  const end = runPurchase(road, { id: 'screen', isOpen: () => true, askAbout: async () => undefined });
  // The first poll comes at once and the second after 500 ms, so at 300 ms one answer is left.
  await pass(300);
  expect(answers).toHaveLength(1);
  // The clock jumps but the timers don't, as behind a locked phone.
  jest.setSystemTime(Date.now() + 9 * 60 * 60_000);
  expect(await settled(end)).toEqual({ is: 'noOrder' });
  expect(payOrder).not.toHaveBeenCalled();
});
