import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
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
      void quietly('The event order is not followed:', async () =>
        (await import('./follow-left-order')).followLeftOrder(orderId),
      );
    // There is no list yet right after signing in.
    if (!getJsonItem<unknown>('EVENT_TICKETS', undefined))
      void quietly('The event tickets were not brought:', async () =>
        (await import('../tickets/bring-tickets')).bringTickets(),
      );
  }, []);
  return null;
}
