import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { getJsonItem } from '@/app/storage/storage';

/**
 * After a restart or a new sign-in, goes on with event tickets that the bank or the place had, and loads those that the
 * device lacks. It shows nothing itself.
 */
export function ResumeEventOrder() {
  useEffect(() => {
    void quietly('The event orders are not followed:', async () =>
      (await import('./follow-left-orders')).followLeftOrders(),
    );
    // There is no list yet right after signing in.
    if (!getJsonItem<unknown>('EVENT_TICKETS', undefined))
      void quietly('The event tickets were not brought:', async () =>
        (await import('../tickets/bring-tickets')).bringTickets(),
      );
  }, []);
  return null;
}
