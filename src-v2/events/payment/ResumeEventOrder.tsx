import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { useAskOnReturn } from '@/app/session/use-ask-on-return';

/**
 * After a restart or a new sign-in, goes on with event tickets that the bank or the place had. It also brings
 * those that were bought on another device, and shows nothing itself.
 */
export function ResumeEventOrder() {
  useEffect(() => {
    void quietly('The event orders are not followed:', async () =>
      (await import('./follow-left-orders')).followLeftOrders(),
    );
  }, []);
  useAskOnReturn(async () => (await import('../tickets/bring-tickets')).bringTickets());
  return null;
}
