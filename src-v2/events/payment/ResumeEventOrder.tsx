import { useEffect } from 'react';
import { getJsonItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { mayBePaid, ordersOf } from '@/payments/orders/orders-slice';

/**
 * After a restart or a new sign-in, goes on with event tickets whose payment was with the bank, and loads those that the
 * device lacks. It shows nothing itself.
 */
export function ResumeEventOrder() {
  useEffect(() => {
    for (const { orderId } of ordersOf(store.getState(), ['eventTicket']).filter(mayBePaid))
      void import('./follow-left-order').then(({ followLeftOrder }) => followLeftOrder(orderId));
    // There is no list yet right after signing in.
    if (!getJsonItem<unknown>('EVENT_TICKETS', undefined))
      void import('../tickets/bring-tickets').then(({ bringTickets }) => bringTickets());
  }, []);
  return null;
}
