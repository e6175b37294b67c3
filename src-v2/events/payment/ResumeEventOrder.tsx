import { useEffect } from 'react';
import { store } from '@/app/store/store';
import { selectOpenOrderId } from '@/payments/orders/open-orders-slice';

/** After a restart, goes on with event tickets whose payment was with the bank. It shows nothing itself. */
export function ResumeEventOrder() {
  useEffect(() => {
    const orderId = selectOpenOrderId(store.getState(), 'eventTicket');
    if (orderId) void import('./follow-left-order').then(({ followLeftOrder }) => followLeftOrder(orderId));
  }, []);
  return null;
}
