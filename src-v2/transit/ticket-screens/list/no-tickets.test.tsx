/*
 * Checks the empty ticket list while an order is with the bank: the words about an open payment
 * may appear only if the order's source brings a ticket.
 */
import { dispatch } from '@/app/store/store';
import { orderOpened, orderReached } from '@/payments/orders/orders-slice';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { NoTickets } from './NoTickets';

// The last column tells whether the text is expected. A pass is the counterexample.
test.each([
  ['ticket', 'frfsPayment', true],
  ['journey', 'journeyPayment', true],
  ['pass', 'passPayment', false],
])(
  'while the bank has the payment for a %s, a ticket is promised only if one was bought',
  async (_, source, isPromised) => {
    await signedInRider();
    dispatch(orderOpened({ orderId: 'ORD-1', source }));
    dispatch(orderReached('ORD-1', 'withBank'));
    renderInApp(<NoTickets />);
    expect(await rider.sees(/still checking a payment/)).toBe(isPromised);
  },
);
